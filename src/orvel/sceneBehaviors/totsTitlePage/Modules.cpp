/*
 * Enters the title page's behavior in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/totsTitlePage/TotsTitlePageBehavior.h"

namespace orvel::totsTitlePage {

void declareModules(ModuleTable& table) {
    table.add<TotsTitlePageBehavior>(SceneModuleNamesConst::TOTS_TITLE_PAGE);
}

}  // namespace orvel::totsTitlePage
