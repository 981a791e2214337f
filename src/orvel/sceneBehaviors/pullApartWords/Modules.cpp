/*
 * Enters PullApartWordsBehavior in the given table under the name PULL_APART_WORDS.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/pullApartWords/PullApartWordsBehavior.h"

namespace orvel::pullApartWords {

void declareModules(ModuleTable& table) {
    table.add<PullApartWordsBehavior>(SceneModuleNamesConst::PULL_APART_WORDS);
}

}  // namespace orvel::pullApartWords
