#include "tools/artc/Picture.h"

#include "runtime/base/Error.h"

#include <QBuffer>
#include <QFontDatabase>
#include <QPainter>
#include <QRegularExpression>
#include <QStringList>
#include <QSvgRenderer>
#include <QXmlStreamReader>

#include <mutex>

namespace artc {

namespace {

/// Qt only warns of what it cannot draw; a picture with a part missing is not wanted.
class Warnings {
public:
    Warnings() {
        // One handler serves all threads. What Qt says outside of a drawing does not matter here.
        [[maybe_unused]] static const QtMessageHandler previous = qInstallMessageHandler(collect);
        collected().clear();
    }

    void check() const {
        if (!collected().isEmpty()) throw rt::Error(collected().join("; "));
    }

private:
    static QStringList& collected() {
        thread_local QStringList messages;
        return messages;
    }
    static void collect(QtMsgType type, const QMessageLogContext&, const QString& message) {
        if (type != QtDebugMsg && type != QtInfoMsg) collected() += message;
    }
};

/// Qt quietly takes another face for one that is missing, and Japanese letter forms for the Chinese
/// that a face lacks.
void prepareFonts(const QByteArray& svg) {
    static std::once_flag isPrepared;
    std::call_once(isPrepared, [] { QFont::insertSubstitution("Quicksand", "Noto Sans CJK SC"); });

    static const QRegularExpression family("font-family=\"([^\"]*)\"");
    for (const QRegularExpressionMatch& match : family.globalMatch(QString::fromUtf8(svg)))
        if (!QFontDatabase::hasFamily(match.captured(1)))
            throw rt::Error("there is no font \"" + match.captured(1) + '"');
}

}  // namespace

QImage draw(const QByteArray& svg, double scale) {
    prepareFonts(svg);
    const Warnings warnings;
    QSvgRenderer renderer;
    if (!renderer.load(svg)) throw rt::Error("the drawing is no valid SVG");
    const QSize size = renderer.defaultSize();
    if (size.isEmpty()) throw rt::Error("the drawing needs a width and a height");

    QImage picture(size * scale, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    renderer.setViewBox(QRect({0, 0}, size));
    renderer.render(&painter);
    warnings.check();
    return picture;
}

QSize sizeOf(const QByteArray& svg) {
    QXmlStreamReader xml(svg);
    xml.readNextStartElement();
    const QSize size(xml.attributes().value("width").toInt(),
                     xml.attributes().value("height").toInt());
    if (size.isEmpty()) throw rt::Error("the drawing needs a width and a height");
    return size;
}

QByteArray toPng(const QImage& picture) {
    QByteArray content;
    QBuffer buffer(&content);
    buffer.open(QIODevice::WriteOnly);
    picture.save(&buffer, "PNG");
    return content;
}

Work pictureWork(const QByteArray& svg, double scale) {
    return cached(Craft::Pictures, {"picture", svg, QByteArray::number(scale)},
                  [=] { return toPng(draw(svg, scale)); });
}

}  // namespace artc
