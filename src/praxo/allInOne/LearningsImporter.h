#pragma once

#include "clientlib/subapp/BaseApp.h"

namespace praxo {

/// All that a host needs to know of the exercise player.
class LearningsImporter {
public:
    /// As configs/subapp.xml names it.
    static inline const QString MAIN_CLASS = "com.vantu.praxo.allInOne.AllInOneApp";

    /// A new player, for one run.
    static std::shared_ptr<BaseApp> create();
    /// Makes the controllers of all exercise types known; create() does so itself.
    static void declareControllers();
};

}  // namespace praxo
