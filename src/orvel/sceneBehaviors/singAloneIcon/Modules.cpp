/*
 * Enters the sing-along page in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/singAloneIcon/SingAlongIconBehavior.h"

namespace orvel::singAloneIcon {

void declareModules(ModuleTable& table) {
    table.add<SingAlongIconBehavior>(SceneModuleNamesConst::SING_ALONG_ICON);
}

}  // namespace orvel::singAloneIcon
