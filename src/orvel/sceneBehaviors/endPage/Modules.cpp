/*
 * Registers the end page's behavior in the table under its module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/endPage/EndPageBehavior.h"

namespace orvel::endPage {

void declareModules(ModuleTable& table) {
    table.add<EndPageBehavior>(SceneModuleNamesConst::ENE_PAGE);
}

}  // namespace orvel::endPage
