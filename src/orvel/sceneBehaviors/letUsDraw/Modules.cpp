/*
 * Ties the names of the three drawing modules to the behaviour classes that run them, in the table
 * that the caller passes in.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsDraw/LetUsDraw2Behavior.h"
#include "orvel/sceneBehaviors/letUsDraw/LetUsDraw3Behavior.h"
#include "orvel/sceneBehaviors/letUsDraw/LetUsDrawBehavior.h"

namespace orvel::letUsDraw {

void declareModules(ModuleTable& table) {
    table.add<LetUsDrawBehavior>(SceneModuleNamesConst::LET_US_DRAW);
    table.add<LetUsDraw2Behavior>(SceneModuleNamesConst::LET_US_DRAW2);
    table.add<LetUsDraw3Behavior>(SceneModuleNamesConst::LET_US_DRAW3);
}

}  // namespace orvel::letUsDraw
