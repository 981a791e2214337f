/*
 * Registers the word-segmenting behaviour in the module table under its scene name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/segmentTheWord/SegmentTheWordBehavior.h"

namespace orvel::segmentTheWord {

void declareModules(ModuleTable& table) {
    table.add<SegmentTheWordBehavior>(SceneModuleNamesConst::SEGMENT_THE_WORD);
}

}  // namespace orvel::segmentTheWord
