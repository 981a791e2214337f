/*
 * Turns pictures into Base64 text by way of an image file in memory, and Base64 text back into
 * bytes.
 */
#include "clientlib/utils/GfxBase64Util.h"

#include <QBuffer>
#include <QStringList>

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
    // Qt's default decoding skips characters outside the Base64 alphabet, so the line breaks from
    // byteArray2Base64() do no harm.
    return QByteArray::fromBase64(text.toLatin1());
}

QString GfxBase64Util::byteArray2Base64(const QByteArray& bytes) {
    constexpr int lineLength = 76;
    const QString text = QString::fromLatin1(bytes.toBase64());
    QStringList lines;
    // 60 bytes give 80 characters, so one line of 76 and one of 4. No bytes give an empty text.
    for (qsizetype at = 0; at < text.size(); at += lineLength)
        lines += text.mid(at, lineLength);
    return lines.join('\n');
}
