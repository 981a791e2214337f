/*
 * Enters LBReportPageBehavior in the module table under the LB_REPORT_PAGE name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/libraryReport/LBReportPageBehavior.h"

namespace orvel::libraryReport {

void declareModules(ModuleTable& table) {
    table.add<LBReportPageBehavior>(SceneModuleNamesConst::LB_REPORT_PAGE);
}

}  // namespace orvel::libraryReport
