#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"

namespace orvel {

/// A picture on a square white block. A tap plays it once, and a reset stops it.
class PictureBlock : public SkeletonView {
public:
    using Ptr = std::shared_ptr<PictureBlock>;

    /// With a fortieth of the size as its margin, or in a box of its own.
    PictureBlock(const QString& path, double size);
    PictureBlock(const QString& path, double size, const QRectF& box);

    /// With one, only one picture plays at a time, and a second tap stops it.
    OneAtATime* turn = nullptr;
    /// After it has been started or stopped.
    std::function<void()> onTap;

protected:
    void onInit() override;

private:
    void toggle();

    double _size;
};

}  // namespace orvel
