/*
 * Enters the true-or-false behavior in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/trueOrFalse/TrueOrFalseBehavior.h"

namespace orvel::trueOrFalse {

void declareModules(ModuleTable& table) {
    table.add<TrueOrFalseBehavior>(SceneModuleNamesConst::TRUE_OR_FALSE);
}

}  // namespace orvel::trueOrFalse
