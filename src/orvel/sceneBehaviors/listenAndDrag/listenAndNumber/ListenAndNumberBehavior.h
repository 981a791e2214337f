#pragma once

#include "orvel/sceneBehaviors/listenAndDrag/DragBaseBehavior.h"

namespace orvel::listenAndDrag {

/// The slots have numbers, and one speaker names the pictures in their order.
class ListenAndNumberBehavior : public DragBaseBehavior {};

}  // namespace orvel::listenAndDrag
