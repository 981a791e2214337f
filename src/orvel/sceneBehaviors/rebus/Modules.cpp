/*
 * Enters RebusBehavior in the module table under the name of the rebus scene.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/rebus/RebusBehavior.h"

namespace orvel::rebus {

void declareModules(ModuleTable& table) {
    table.add<RebusBehavior>(SceneModuleNamesConst::REBUS);
}

}  // namespace orvel::rebus
