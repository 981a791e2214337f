/*
 * Registers the word list page in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/wordList/WordListBehavior.h"

namespace orvel::wordList {

void declareModules(ModuleTable& table) {
    table.add<WordListBehavior>(SceneModuleNamesConst::WORD_LIST);
}

}  // namespace orvel::wordList
