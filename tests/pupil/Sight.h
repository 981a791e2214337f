#pragma once

#include "pupil/Thing.h"

#include <QStringList>

#include <optional>
#include <vector>

/// The screen as a pupil sees it now. Points and areas are in the units of the app's stage, also
/// those of alerts and whatever else stands on the native stage.
namespace scripted::sight {

/// What is visible and at least partly on the screen, from the back to the front. Something else
/// may lie over it.
std::vector<rt::DisplayObject::Ptr> all(const Thing& thing);

/// The part of the object that no clip and no edge of the screen cuts off.
std::optional<QRectF> areaOf(const rt::DisplayObject& object);
QRectF wholeScreen();
QPointF pixelAt(QPointF point);

/// In an area: {0, 0} is its middle, {-1, -1} its upper left corner.
QPointF pointIn(const QRectF& area, QPointF place);
/// Where a finger reaches the object, as near to that place as can be; nothing while it is covered,
/// locked or disabled. A text that takes no touches itself stands for what it is written on.
std::optional<QPointF> touchPoint(const rt::DisplayObject& object, QPointF place = {});

/// What a tap there would be meant for: a button rather than its picture, a keyboard rather than a
/// key. Null where nothing answers it.
rt::DisplayObject::Ptr answererAt(QPointF point);

/// Nothing for an object that is no text.
std::optional<QString> ownText(const rt::DisplayObject& object);
QStringList textsIn(const rt::DisplayObject& object);

/// A skeleton, whose parts have names that mean nothing to her.
bool isFigure(const rt::DisplayObject& object);
/// Its name and those above it.
QString pathOf(const rt::DisplayObject& object);
/// Names and texts of all that shows, for a person to read.
QString describeScreen();

}  // namespace scripted::sight
