/*
 * Enters the chant page in the module table under the name of its icon.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsChant/LetUsChantBehavior.h"

namespace orvel::letUsChant {

void declareModules(ModuleTable& table) {
    table.add<LetUsChantBehavior>(SceneModuleNamesConst::LETS_CHANT_ICON);
}

}  // namespace orvel::letUsChant
