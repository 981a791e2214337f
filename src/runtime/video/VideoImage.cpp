/*
 * Shows a stream's pictures as its "frame" events arrive, fitted to the area and centered in it.
 */
#include "runtime/video/VideoImage.h"

namespace rt {

void VideoImage::attach(std::shared_ptr<VideoStream> stream) {
    _attachment.restart();
    _stream = std::move(stream);
    setTexture(nullptr);
    if (!_stream) return;
    _stream->on("frame", _attachment, [this] { showPicture(); });
    // A picture that the stream already has is shown without waiting for the next frame.
    showPicture();
}

void VideoImage::showPicture() {
    const QImage& picture = _stream->picture();
    if (picture.isNull()) return;
    if (texture())
        texture()->setImage(picture);
    else
        setTexture(Texture::fromImage(picture));
    readjustSize();

    // With the aspect ratio kept, 640 by 360 in an area of 320 by 320 becomes 320 by 180, a scale
    // of 0.5.
    const QSizeF size = QSizeF(picture.size()).scaled(_area.size(), _fit);
    setScaleX(size.width() / picture.width());
    setScaleY(size.height() / picture.height());
    setPosition(_area.center().x() - size.width() / 2, _area.center().y() - size.height() / 2);
}

void VideoImage::dispose() {
    attach(nullptr);
    Image::dispose();
}

}  // namespace rt
