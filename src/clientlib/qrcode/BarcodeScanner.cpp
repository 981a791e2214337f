#include "clientlib/qrcode/BarcodeScanner.h"

#include "runtime/base/Error.h"

#include <QPainter>
#include <QStringDecoder>

#include <zbar.h>

namespace {

/// One byte for each pixel, without gaps between the lines. What is transparent counts as paper.
QByteArray brightnessOf(const QImage& picture) {
    QImage opaque(picture.size(), QImage::Format_RGB32);
    opaque.fill(Qt::white);
    QPainter(&opaque).drawImage(opaque.rect(), picture);
    const QImage grey = opaque.convertToFormat(QImage::Format_Grayscale8);
    QByteArray pixels;
    for (int y = 0; y < grey.height(); ++y)
        pixels.append(reinterpret_cast<const char*>(grey.constScanLine(y)), grey.width());
    return pixels;
}

/// A code seldom tells its encoding. Older ones with Chinese text are in that of the country.
QString textOf(const std::string& bytes) {
    QStringDecoder utf8(QStringDecoder::Utf8);
    const QString text = utf8(bytes);
    return utf8.hasError() ? QString(QStringDecoder("GB18030")(bytes)) : text;
}

}  // namespace

struct BarcodeScanner::Decoder : zbar::ImageScanner {
    /// Otherwise it guesses the encoding.
    Decoder() { set_config(zbar::ZBAR_QRCODE, zbar::ZBAR_CFG_BINARY, 1); }
};

BarcodeScanner::BarcodeScanner() : _decoder(std::make_unique<Decoder>()) {}

BarcodeScanner::~BarcodeScanner() = default;

QStringList BarcodeScanner::scan(const QImage& picture) {
    if (picture.isNull()) return {};
    const QByteArray pixels = brightnessOf(picture);
    zbar::Image image(picture.width(), picture.height(), "Y800", pixels.constData(), pixels.size());
    if (_decoder->scan(image) < 0) throw rt::Error("the picture cannot be scanned");
    QStringList texts;
    for (auto symbol = image.symbol_begin(); symbol != image.symbol_end(); ++symbol)
        texts += textOf(symbol->get_data());
    return texts;
}
