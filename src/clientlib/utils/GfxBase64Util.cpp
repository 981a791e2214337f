#include "clientlib/utils/GfxBase64Util.h"

#include <QBuffer>

namespace {

QByteArray encoded(const QImage& bitmap, const char* format, int quality) {
    QByteArray bytes;
    QBuffer buffer(&bytes);
    bitmap.save(&buffer, format, quality);
    return bytes;
}

}  // namespace

QString GfxBase64Util::serializeBitmapDataAsPNG(const QImage& bitmap) {
    return byteArray2Base64(encoded(bitmap, "PNG", -1));
}

QString GfxBase64Util::serializeBitmapDataAsJPG(const QImage& bitmap, int quality) {
    return byteArray2Base64(encoded(bitmap, "JPG", quality));
}

QByteArray GfxBase64Util::base642ByteArray(const QString& text) {
    return QByteArray::fromBase64(text.toLatin1());
}

QString GfxBase64Util::byteArray2Base64(const QByteArray& bytes) {
    constexpr int lineLength = 76;
    QString text = QString::fromLatin1(bytes.toBase64());
    for (qsizetype at = lineLength; at < text.size(); at += lineLength + 1)
        text.insert(at, '\n');
    return text;
}
