#pragma once

#include "runtime/display/DisplayObject.h"

namespace rt {

/// Stretches and turns an object so that it reaches from one point of its parent to another: the
/// line between two things that were matched. It is drawn from its pivot to the right or downwards,
/// and keeps its thickness.
void layBar(DisplayObject& bar, QPointF from, QPointF to, Qt::Orientation drawn = Qt::Horizontal);

}  // namespace rt
