#pragma once

#include <QByteArray>
#include <QImage>
#include <QString>

namespace artc {

/// Draws an SVG with that many pixels for each of its units. Throws rt::Error when it is broken or
/// has no size of whole units.
QImage draw(const QByteArray& svg, int scale);

/// Both throw rt::Error when the file cannot be written; a file of that name is kept then.
void save(const QString& file, const QByteArray& content);
void save(const QString& file, const QImage& picture);

QByteArray toPng(const QImage& picture);

}  // namespace artc
