/*
 * Enters the two dialogue pages in the module table under their names. The entry of the display
 * page also names the example module, while that of the example page has no second name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/languageStructure/display/LanguageStructureDisplayBehavior.h"
#include "orvel/sceneBehaviors/languageStructure/example/LanguageStructureExampleBehavior.h"

namespace orvel::languageStructure {

void declareModules(ModuleTable& table) {
    table.add<LanguageStructureDisplayBehavior>(SceneModuleNamesConst::LANGUAGE_STRUCTURES_DISPLAY,
                                                SceneModuleNamesConst::LANGUAGE_STRUCTURE_EXAMPLE);
    table.add<LanguageStructureExampleBehavior>(SceneModuleNamesConst::LANGUAGE_STRUCTURE_EXAMPLE);
}

}  // namespace orvel::languageStructure
