/*
 * Registers the bubble exercise in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/phonicspop/PhonicsPopBehavior.h"

namespace orvel::phonicspop {

void declareModules(ModuleTable& table) {
    table.add<PhonicsPopBehavior>(SceneModuleNamesConst::PHONICS_POP);
}

}  // namespace orvel::phonicspop
