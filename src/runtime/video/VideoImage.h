#pragma once

#include "runtime/display/Image.h"
#include "runtime/media/VideoStream.h"

namespace rt {

/// Shows the latest picture of a stream in the middle of an area, and nothing before the first.
class VideoImage : public Image {
public:
    VideoImage(const QRectF& area, Qt::AspectRatioMode fit)
        : Image(nullptr), _area(area), _fit(fit) {}

    /// Null for none.
    void attach(std::shared_ptr<VideoStream> stream);
    const std::shared_ptr<VideoStream>& stream() const { return _stream; }
    void dispose() override;

private:
    void showPicture();

    const QRectF _area;
    const Qt::AspectRatioMode _fit;
    std::shared_ptr<VideoStream> _stream;
    Lifetime _attachment;
};

}  // namespace rt
