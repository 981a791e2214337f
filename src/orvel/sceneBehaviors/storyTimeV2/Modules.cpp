/*
 * Enters the two story pages in the module table, the story itself and its recording page, each
 * under its own name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/storyTimeV2/StoryTimeRecordBehavior.h"
#include "orvel/sceneBehaviors/storyTimeV2/SuperStoryTimeBehavior.h"

namespace orvel::storyTimeV2 {

void declareModules(ModuleTable& table) {
    table.add<SuperStoryTimeBehavior>(SceneModuleNamesConst::STORY_TIME_V2);
    table.add<StoryTimeRecordBehavior>(SceneModuleNamesConst::STORY_TIME_RECORD);
}

}  // namespace orvel::storyTimeV2
