/*
 * Enters the behaviour of this page in the module table under its module name.
 */
#include "orvel/sceneBehaviors/aboutYou/AboutYouBehavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel::aboutYou {

void declareModules(ModuleTable& table) {
    table.add<AboutYouBehavior>(SceneModuleNamesConst::ABOUT_YOU);
}

}  // namespace orvel::aboutYou
