/*
 * Enters LBHomeBehavior in the module table under the HOME name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/libraryBookHome/LBHomeBehavior.h"

namespace orvel::libraryBookHome {

void declareModules(ModuleTable& table) {
    table.add<LBHomeBehavior>(SceneModuleNamesConst::HOME);
}

}  // namespace orvel::libraryBookHome
