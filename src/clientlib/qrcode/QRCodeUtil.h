#pragma once

#include "runtime/display/Texture.h"

#include <QImage>
#include <QString>

/// Makes pictures of QR codes, for the shell and for books.
struct QRCodeUtil {
    static inline const QString CHAR_SET_UTF8 = "UTF-8";

    enum class Level { L, M, Q, H };

    struct Options {
        /// The room for the symbol and its quiet zone, in pixels. Modules are whole pixels.
        int width = 100;
        int height = 100;
        quint32 codeColor = 0x000000;
        quint32 fillColor = 0xFFFFFF;
        /// Without one, or with one that is unknown, the text is written in UTF-8.
        QString charSet{};
        Level errorCorrectionLevel = Level::L;
        /// Above 0 it takes the place of the quiet zone, so the picture is smaller than the room.
        int borderWidth = 4;
    };

    /// Null for an empty text, and with an error in the log for one that is too long.
    static QImage createQRCodeBitMapData(const QString& contents, const Options& options);
    static rt::Texture::Ptr createQRCodeTexture(const QString& contents, const Options& options);
};
