#pragma once

#include "runtime/controls/Button.h"
#include "runtime/display/Shape.h"
#include "runtime/text/TextField.h"

#include <QSizeF>
#include <QString>

/// What the system's dialogs are built of. All numbers but units() are pixels.
namespace rt::dialogs {

/// So many design units in the pixels of the screen; dialogs look the same on every screen.
double units(double count);

/// A cream box with a soft shadow around it.
Shape::Ptr makePanel(QSizeF size);
/// A dark pill for a short notice.
Shape::Ptr makePill(QSizeF size);

/// Wraps at the width and is as high as its lines.
TextField::Ptr makeText(const QString& text, double width, double size, bool isBold, quint32 rgb);
TextField::Ptr makeTitle(const QString& text, double width);
TextField::Ptr makeBody(const QString& text, double width);

enum class ButtonKind { Main, Other };
Button::Ptr makeButton(const QString& caption, QSizeF size, ButtonKind kind);
double captionWidth(const QString& caption);

}  // namespace rt::dialogs
