#pragma once

#include "tools/artc/Work.h"

#include <QByteArray>
#include <QImage>

namespace artc {

/// Draws an SVG with that many pixels for each of its units. Throws rt::Error when it is broken or
/// has no size of whole units.
QImage draw(const QByteArray& svg, double scale);

/// What the drawing says of itself. Throws rt::Error when it does not.
QSize sizeOf(const QByteArray& svg);

QByteArray toPng(const QImage& picture);

/// The drawing as a PNG file.
Work pictureWork(const QByteArray& svg, double scale);

}  // namespace artc
