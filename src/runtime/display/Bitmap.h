#pragma once

#include "runtime/base/Error.h"
#include "runtime/base/SharedObject.h"

#include <QImage>

namespace rt {

/// A decoded picture, to make textures from.
class Bitmap : public SharedObject {
public:
    using Ptr = std::shared_ptr<Bitmap>;

    explicit Bitmap(QImage picture) : image(std::move(picture)) {}
    /// Reads a PNG, JPEG or GIF file. Throws Error when the bytes are none.
    static Ptr decode(const QByteArray& file) {
        const QImage picture = QImage::fromData(file);
        if (picture.isNull()) throw Error("no picture that can be read");
        return std::make_shared<Bitmap>(picture);
    }
    void dispose() override { image = {}; }

    QImage image;
    bool smoothing = true;
};

}  // namespace rt
