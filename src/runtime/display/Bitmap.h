#pragma once

#include "runtime/base/SharedObject.h"

#include <QImage>

namespace rt {

/// A decoded picture, to make textures from.
class Bitmap : public SharedObject {
public:
    using Ptr = std::shared_ptr<Bitmap>;

    explicit Bitmap(QImage picture) : image(std::move(picture)) {}
    void dispose() override { image = {}; }

    QImage image;
    bool smoothing = true;
};

}  // namespace rt
