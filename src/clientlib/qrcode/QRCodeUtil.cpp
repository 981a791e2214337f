/*
 * Turns a text into a QR code picture or texture. The text is encoded into a square of modules,
 * then the picture is sized from the options and each dark module is painted as a filled square. A
 * null picture stands for failure throughout, and the texture made from it is then null too.
 */
#include "clientlib/qrcode/QRCodeUtil.h"

#include "runtime/base/Logger.h"

#include <QPainter>
#include <QStringEncoder>
#include <qrencode.h>

#include <cerrno>

namespace {

constexpr int QUIET_MODULES = 4;

const rt::Logger logger("QRCodeUtil");

using Symbol = std::unique_ptr<QRcode, decltype(&QRcode_free)>;

Symbol encode(const QString& contents, const QRCodeUtil::Options& options) {
    QStringEncoder encoder(options.charSet.toLatin1().constData());
    const QByteArray bytes = encoder.isValid() ? QByteArray(encoder(contents)) : contents.toUtf8();
    // The length is passed along with the bytes, so a zero byte, as UTF-16 has, does not end the
    // text.
    return {QRcode_encodeData(int(bytes.size()), reinterpret_cast<const uchar*>(bytes.constData()),
                              0, QRecLevel(options.errorCorrectionLevel)),
            QRcode_free};
}

void paint(QImage& picture, const QRcode& symbol, int module, QColor color) {
    const int side = symbol.width * module;
    const QPoint corner((picture.width() - side) / 2, (picture.height() - side) / 2);
    QPainter painter(&picture);
    for (int y = 0; y < symbol.width; ++y)
        for (int x = 0; x < symbol.width; ++x)
            if (symbol.data[y * symbol.width + x] & 1)
                painter.fillRect(QRect(corner + QPoint(x, y) * module, QSize(module, module)),
                                 color);
}

}  // namespace

QImage QRCodeUtil::createQRCodeBitMapData(const QString& contents, const Options& options) {
    if (contents.isEmpty()) return {};
    const Symbol symbol = encode(contents, options);
    if (!symbol) {
        logger.error("cannot encode: {0}", {qt_error_string(errno)});
        return {};
    }

    const int modules = symbol->width + 2 * QUIET_MODULES;
    const QSize room = QSize(options.width, options.height).expandedTo({modules, modules});
    // At least 1, because the room was widened to hold all modules. With 21 modules and a room of
    // 100 by 100 it is 100 / (21 + 8) = 3 pixels. A border of 4 then gives a picture of 63 + 8 =
    // 71 pixels a side. Without a border it stays 100, and the symbol starts at (100 - 63) / 2 =
    // 18.
    const int module = std::min(room.width(), room.height()) / modules;
    const int border = options.borderWidth;
    const QSize used = border > 0 ? QSize(symbol->width, symbol->width) * module : room;

    QImage picture(used.grownBy({border, border, border, border}), QImage::Format_RGB32);
    if (picture.isNull()) return {};
    picture.fill(QColor(options.fillColor));
    paint(picture, *symbol, module, QColor(options.codeColor));
    return picture;
}

rt::Texture::Ptr QRCodeUtil::createQRCodeTexture(const QString& contents, const Options& options) {
    const QImage picture = createQRCodeBitMapData(contents, options);
    return picture.isNull() ? nullptr : rt::Texture::fromImage(picture);
}
