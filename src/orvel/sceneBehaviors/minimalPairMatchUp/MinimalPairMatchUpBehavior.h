#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel::minimalPairMatchUp {

/// A page to look at: its background and its title are all that it shows.
class MinimalPairMatchUpBehavior : public PageBehavior {};

}  // namespace orvel::minimalPairMatchUp
