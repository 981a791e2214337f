#pragma once

#include <QColor>
#include <QImage>
#include <QString>

namespace school {

/// An SVG file at its own size times the scale.
QImage drawPicture(const QString& svg, int scale);

/// A book in the given colour with a picture on its front.
QImage drawCover(const QString& svg, const QColor& color, QSize size);

/// A page of a word video: the picture with its word below.
QImage drawWordPage(const QString& svg, const QString& word, QSize size);

/// A round emblem with the school's name beside it.
QImage drawLogo(const QString& name, const QColor& color, QSize size);

}  // namespace school
