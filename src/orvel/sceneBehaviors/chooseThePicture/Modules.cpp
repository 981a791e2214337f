/*
 * Registers the behavior under its module name with NO_LAYOUT; its onReady() adds the views in
 * code.
 */
#include "orvel/sceneBehaviors/chooseThePicture/ChooseThePictureBeHavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel::chooseThePicture {

void declareModules(ModuleTable& table) {
    table.add<ChooseThePictureBeHavior>(SceneModuleNamesConst::CHOOSE_THE_PICTURE,
                                        ModuleTable::NO_LAYOUT);
}

}  // namespace orvel::chooseThePicture
