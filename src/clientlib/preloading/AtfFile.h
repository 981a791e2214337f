#pragma once

#include <QByteArray>
#include <QImage>

/// A texture file: a picture, and how small the graphics processor may make it. See
/// docs/formats.md.
struct AtfFile {
    /// Throws rt::Error when the bytes are no such file. A file of raw colours does not say whether
    /// they are multiplied by their alpha already; whoever asks for it does.
    static AtfFile read(const QByteArray& file, bool isPremultiplied = false);
    QByteArray toBytes() const;

    QImage picture;
    /// The picture itself, and as many copies as may be made, each half as large as the one before.
    int levels = 1;
};
