/*
 * Registers NonfictionBehavior in the module table under the scene name NONFICTION.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/nonfiction/NonfictionBehavior.h"

namespace orvel::nonfiction {

void declareModules(ModuleTable& table) {
    table.add<NonfictionBehavior>(SceneModuleNamesConst::NONFICTION);
}

}  // namespace orvel::nonfiction
