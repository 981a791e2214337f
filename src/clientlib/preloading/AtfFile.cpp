/*
 * Reads and writes a ten-byte header followed by an encoded picture.
 */
#include "clientlib/preloading/AtfFile.h"

#include "runtime/base/Error.h"

#include <QDataStream>
#include <QIODevice>

namespace {

constexpr quint32 MARK = 0x61746631;  // "atf1"
constexpr quint8 PNG_FORMAT = 1;
constexpr quint8 RAW_COLOURS_FORMAT = 2;

}  // namespace

AtfFile AtfFile::read(const QByteArray& file, bool isPremultiplied) {
    QDataStream stream(file);
    quint32 mark = 0;
    quint16 width = 0;
    quint16 height = 0;
    quint8 format = 0;
    quint8 levels = 0;
    // A file that ends early leaves zeros here, so it fails the checks below.
    stream >> mark >> width >> height >> format >> levels;
    const bool isKnown = format == PNG_FORMAT || format == RAW_COLOURS_FORMAT;
    if (mark != MARK || !isKnown) throw rt::Error("no texture file that can be read");

    QImage picture = QImage::fromData(stream.device()->readAll());
    // The header repeats the picture's size, so a mismatch reveals damage.
    if (picture.isNull() || picture.size() != QSize(width, height))
        throw rt::Error("the picture in the texture file is damaged");
    if (format == RAW_COLOURS_FORMAT && isPremultiplied) {
        picture.convertTo(QImage::Format_RGBA8888);
        // Relabels the bytes without changing them. Converting instead would multiply again: red
        // 128 at alpha 128 would drop to about 64.
        picture.reinterpretAsFormat(QImage::Format_RGBA8888_Premultiplied);
    }
    return {picture, levels};
}

QByteArray AtfFile::toBytes() const {
    QByteArray file;
    QDataStream stream(&file, QIODevice::WriteOnly);
    // Width and height must fit 16 bits, levels 8. The format is PNG whatever the file read had.
    stream << MARK << quint16(picture.width()) << quint16(picture.height()) << PNG_FORMAT
           << quint8(levels);
    picture.save(stream.device(), "PNG");
    return file;
}
