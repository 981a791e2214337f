#pragma once

#include "orvel/data/SceneModuleData.h"

namespace orvel {

/// The module table: the rows of all families.
struct DefaultSceneModuleMapping {
    /// A new map each time, of rows that last as long as the process.
    static SceneModuleMap map();
};

}  // namespace orvel
