#pragma once

#include "orvel/core/OrvelPlugin.h"

namespace orvel {

/// Tells on the bus of its entity when that is initialised, activated and deactivated, and when
/// plugins come and go.
class EventWatchDogPlugin : public OrvelPlugin {
protected:
    void onInit() override;
};

}  // namespace orvel
