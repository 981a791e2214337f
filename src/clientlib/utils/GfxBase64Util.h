#pragma once

#include <QByteArray>
#include <QImage>
#include <QString>

/// Pictures and bytes as Base64 text, in lines of 76 characters.
class GfxBase64Util {
public:
    static QString serializeBitmapDataAsPNG(const QImage& bitmap);
    static QString serializeBitmapDataAsJPG(const QImage& bitmap, int quality = 80);
    static QByteArray base642ByteArray(const QString& text);
    static QString byteArray2Base64(const QByteArray& bytes);
};
