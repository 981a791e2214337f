/*
 * Registers PhonicsBehavior in the module table under the scene name PHONICS.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/phonics/PhonicsBehavior.h"

namespace orvel::phonics {

void declareModules(ModuleTable& table) {
    table.add<PhonicsBehavior>(SceneModuleNamesConst::PHONICS);
}

}  // namespace orvel::phonics
