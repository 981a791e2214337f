#pragma once

#include "orvel/sceneBehaviors/listenAndDrag/DragBaseBehavior.h"

namespace orvel::listenAndDrag {

/// Each slot has a speaker of its own.
class ListenAndDragBehavior : public DragBaseBehavior {};

}  // namespace orvel::listenAndDrag
