#pragma once

#include "orvel/sceneBehaviors/singAloneIcon/VideoPlayer.h"
#include "runtime/display/Sprite.h"
#include "runtime/video/VideoImage.h"

namespace orvel::singAloneIcon {

/// A player whose picture is stretched over an area, behind everything else in the container.
class VideoTextureOnDevice : public VideoPlayer {
public:
    VideoTextureOnDevice(const QString& url, rt::Sprite& container, const QRectF& area)
        : VideoPlayer(url) {
        const auto picture = std::make_shared<rt::VideoImage>(area, Qt::IgnoreAspectRatio);
        picture->attach(_stream);
        container.addChildAt(picture, 0);
    }
};

}  // namespace orvel::singAloneIcon
