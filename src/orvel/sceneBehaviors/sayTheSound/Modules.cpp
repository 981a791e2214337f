/*
 * Enters the page behavior of this namespace in the module table under its scene name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/sayTheSound/SayTheSoundBehavior.h"

namespace orvel::sayTheSound {

void declareModules(ModuleTable& table) {
    table.add<SayTheSoundBehavior>(SceneModuleNamesConst::SAY_THE_SOUND);
}

}  // namespace orvel::sayTheSound
