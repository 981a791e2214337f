/*
 * Draws the parts that dialogs and toasts are put together from, at the size of the current
 * screen. Buttons are painted into two pictures, panels and pills are shapes, and texts are fields
 * that share two fonts. Measures written as plain numbers here are design units and pass through
 * units(), so a screen must exist before any part is made.
 */
#include "runtime/app/DialogParts.h"

#include "runtime/display/Screen.h"
#include "runtime/text/NativeText.h"

#include <QPainter>

namespace rt::dialogs {

namespace {

constexpr quint32 ink = 0x3D3560;
constexpr quint32 cream = 0xFFF9EC;
constexpr quint32 paper = 0xFFFFFF;

struct ButtonColors {
    QColor face, edge;
};
const ButtonColors mainColors{QColor(0x8F, 0xD6, 0xF5), QColor(0x4F, 0xB3, 0xE3)};
const ButtonColors otherColors{QColor(0xF3, 0xDD, 0xB3), QColor(0xD9, 0xB4, 0x7C)};

const char* const titleFont = "Quicksand";
const char* const bodyFont = "Andika";  // Quicksand is too thin when it is not bold
constexpr double captionSize = 26;

// Both the drawing and captionWidth() use this, so a button measured for a caption has the letters
// that are later painted on it. Without word wrap the width does not break the line, which lets
// captionWidth() pass 0.
NativeText captionText(const QString& caption, double width) {
    TextFormat format;
    format.font = titleFont;
    format.size = units(captionSize);
    format.color = ink;
    format.bold = true;
    format.align = "center";
    NativeText text;
    text.wordWrap = false;
    text.setDefaultFormat(format);
    text.setText(caption);
    text.setWidth(width);
    return text;
}

/// A box that stands on an edge of its darker colour, or is pressed down onto it.
Texture::Ptr buttonPicture(const QString& caption, QSizeF size, const ButtonColors& colors,
                           bool isDown) {
    const double radius = units(20);
    // Lowering and depth add up to 6 units in both states, so the lower rim stays where it is. At
    // a height of 66 the face spans 0 to 60 and the edge 6 to 66; pressed, the face spans 4 to 64
    // and the edge still 6 to 66.
    const double depth = units(isDown ? 2 : 6);
    const double lowered = units(isDown ? 4 : 0);
    const QRectF face(0, lowered, size.width(), size.height() - units(6));
    QImage picture = drawnImage(size.width(), size.height(), [&](QPainter& painter) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(colors.edge);
        painter.drawRoundedRect(face.translated(0, depth), radius, radius);
        painter.setBrush(isDown ? colors.face.darker(105) : colors.face);
        painter.drawRoundedRect(face, radius, radius);
        painter.setBrush(colorOf(paper, 0.45));
        const double inset = units(14);
        const double shine = units(4);
        painter.drawRoundedRect(
            QRectF(inset, face.top() + units(5), face.width() - 2 * inset, shine), shine / 2,
            shine / 2);
    });
    const NativeText text = captionText(caption, size.width());
    // Centred on the face and not on the picture, so the caption goes down with a pressed button.
    text.drawInto(picture, {0, face.center().y() - text.textHeight() / 2 - NativeText::gutter});
    return Texture::fromImage(picture);
}

}  // namespace

double units(double count) {
    const QSize pixels = Screen::current().pixels();
    // The shorter side counts as 768 units, whichever way the screen is held: at 2048 x 1536
    // pixels, units(10) is 20.
    return count * std::min(pixels.width(), pixels.height()) / 768;
}

Shape::Ptr makePanel(QSizeF size) {
    const double radius = units(24);
    const QRectF box({0, 0}, size);
    auto panel = std::make_shared<Shape>();
    constexpr int layers = 8;
    // From the widest layer to the narrowest, 20 to 2.5 units beyond the box. Each is almost
    // clear, but they overlap: close to the box all eight add up to about a quarter of full ink,
    // which fades outwards. The corners grow with the reach to keep the rims parallel.
    for (int i = layers; i > 0; --i) {
        const double reach = units(2.5 * i);
        const double corner = radius + reach;
        panel->drawRoundRect(box.translated(0, units(8)).adjusted(-reach, -reach, reach, reach),
                             {corner, corner, corner, corner}, colorOf(ink, 0.035));
    }
    panel->drawRoundRect(box, {radius, radius, radius, radius}, colorOf(cream));
    return panel;
}

Shape::Ptr makePill(QSizeF size) {
    // Half the height makes round ends; a pill higher than 64 units, as with several lines, keeps
    // corners of 32.
    const double radius = std::min(size.height() / 2, units(32));
    auto pill = std::make_shared<Shape>();
    pill->drawRoundRect(QRectF({0, 0}, size), {radius, radius, radius, radius}, colorOf(ink, 0.92));
    return pill;
}

// The width is in pixels, but the size of the letters is in design units.
TextField::Ptr makeText(const QString& text, double width, double size, bool isBold, quint32 rgb) {
    auto field = std::make_shared<TextField>(width, 0, text, isBold ? titleFont : bodyFont,
                                             units(size), rgb, isBold);
    TextFormat format;
    format.leading = units(6);
    field->setFormat(format);
    field->setAutoSize("vertical");
    return field;
}

TextField::Ptr makeTitle(const QString& text, double width) {
    return makeText(text, width, 32, true, ink);
}

TextField::Ptr makeBody(const QString& text, double width) {
    return makeText(text, width, 26, false, ink);
}

Button::Ptr makeButton(const QString& caption, QSizeF size, ButtonKind kind) {
    const ButtonColors& colors = kind == ButtonKind::Main ? mainColors : otherColors;
    return std::make_shared<Button>(buttonPicture(caption, size, colors, false), QString(),
                                    buttonPicture(caption, size, colors, true));
}

double captionWidth(const QString& caption) {
    return captionText(caption, 0).textWidth();
}

}  // namespace rt::dialogs
