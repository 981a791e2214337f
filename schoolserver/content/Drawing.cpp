/*
 * Paints the school's pictures with QPainter: a plain SVG, a book cover, a page with a word, and a
 * logo. SVG files go through one helper, which throws when a file cannot be loaded. Cover, word
 * page and logo take their measures from the height of the image, so they keep their look at any
 * size.
 */
#include "schoolserver/content/Drawing.h"

#include "runtime/base/Error.h"

#include <QFont>
#include <QFontMetricsF>
#include <QPainter>
#include <QSvgRenderer>

namespace school {

namespace {

const QColor ink(0x3D3560);
const QColor cream(0xFFF9EC);

QImage emptyImage(QSize size) {
    // The memory of a new QImage is not initialised, so without the fill old bytes would show
    // through.
    QImage image(size, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    return image;
}

/// As large as fits into the area and centred in it.
void drawSvg(QPainter& painter, const QString& svg, const QRectF& area) {
    QSvgRenderer renderer(svg);
    // Without this the renderer would stretch the drawing to the shape of the area.
    renderer.setAspectRatioMode(Qt::KeepAspectRatio);
    if (!renderer.isValid()) throw rt::Error("cannot draw " + svg);
    renderer.render(&painter, area);
}

QFont font(const QString& family, double pixels) {
    QFont font(family);
    font.setBold(true);
    // Pixels rather than points, so that the text does not depend on the screen's resolution.
    // Fractions are cut off: 25.6 becomes 25.
    font.setPixelSize(int(pixels));
    return font;
}

}  // namespace

QImage drawPicture(const QString& svg, int scale) {
    // The drawing itself is scaled, not its pixels, so edges stay sharp: 64x64 at scale 3 gives
    // 192x192. A file that cannot be loaded gives no usable size, but drawSvg then throws.
    QImage image = emptyImage(QSvgRenderer(svg).defaultSize() * scale);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    drawSvg(painter, svg, image.rect());
    return image;
}

QImage drawCover(const QString& svg, const QColor& color, QSize size) {
    QImage image = emptyImage(size);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);

    const QRectF book(QPointF(), size);
    // All measures below are for a cover 185 high; at 370 a unit is 2 pixels.
    const double unit = book.height() / 185;
    const double corner = 14 * unit;
    QLinearGradient front(book.topLeft(), book.bottomLeft());
    front.setColorAt(0, color.lighter(108));
    front.setColorAt(1, color);
    painter.setBrush(color.darker(125));
    painter.drawRoundedRect(book, corner, corner);
    painter.setBrush(front);
    // Ends 6 units above the bottom, where the darker shape beneath stays visible as an edge.
    painter.drawRoundedRect(book.adjusted(0, 0, 0, -6 * unit), corner, corner);
    painter.setBrush(color.darker(112));
    painter.drawRect(QRectF(12 * unit, 0, 4 * unit, book.height() - 6 * unit));

    const double diameter = std::min(book.width() - 28 * unit, book.height() - 30 * unit);
    QRectF circle(0, 0, diameter, diameter);
    // The strip ends 16 units from the left and the front 6 above the bottom, so the middle of
    // what is left lies 8 to the right and 3 up. On a cover of 140x185 units the circle is 112
    // wide and spans 22 to 134, with 6 free on either side.
    circle.moveCenter(book.center() + QPointF(8 * unit, -3 * unit));
    painter.setBrush(cream);
    painter.drawEllipse(circle);
    // A square fits into a circle from a margin of about 0.147 of the diameter, so at 0.17 even
    // the corners of a square picture stay inside.
    const double margin = diameter * 0.17;
    drawSvg(painter, svg, circle.adjusted(margin, margin, -margin, -margin));
    return image;
}

QImage drawWordPage(const QString& svg, const QString& word, QSize size) {
    QImage image(size, QImage::Format_RGB32);
    image.fill(cream);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    const QRectF page(QPointF(), size);
    // The picture gets the height from 8% to 70%, and the word starts at 74%, so they do not
    // overlap.
    drawSvg(painter, svg, page.adjusted(0, page.height() * 0.08, 0, -page.height() * 0.3));
    painter.setPen(ink);
    painter.setFont(font("Quicksand", page.height() * 0.14));
    painter.drawText(page.adjusted(0, page.height() * 0.74, 0, 0), Qt::AlignHCenter, word);
    return image;
}

QImage drawLogo(const QString& name, const QColor& color, QSize size) {
    QImage image = emptyImage(size);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    const double height = size.height();
    const QFont nameFont = font("Noto Sans CJK SC", height * 0.4);
    const double nameWidth = QFontMetricsF(nameFont).horizontalAdvance(name);
    const double rim = height * 0.07;

    // A sign that can be read on any background.
    QRectF sign(0, 0, nameWidth + height * 1.45, height);
    sign.moveCenter(QRectF(QPointF(), size).center());
    painter.setPen(QPen(ink, rim));
    painter.setBrush(cream);
    // A pen paints half its width to either side of the outline; moving that in by half the rim
    // keeps the whole rim within the image.
    painter.drawRoundedRect(sign.adjusted(rim / 2, rim / 2, -rim / 2, -rim / 2), height / 2,
                            height / 2);

    const double margin = height * 0.16;
    const QRectF emblem(sign.x() + margin, margin, height - 2 * margin, height - 2 * margin);
    painter.setPen(Qt::NoPen);
    painter.setBrush(color);
    painter.drawEllipse(emblem);
    painter.setPen(Qt::white);
    painter.setFont(font("Noto Sans CJK SC", height * 0.38));
    painter.drawText(emblem, Qt::AlignCenter, name.left(1));
    painter.setPen(ink);
    painter.setFont(nameFont);
    painter.drawText(sign.adjusted(height, 0, 0, 0), Qt::AlignVCenter | Qt::AlignLeft, name);
    return image;
}

}  // namespace school
