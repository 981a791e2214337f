/*
 * Stacks a quad of colour 0 and, over it, the picture fed by the player's own stream, which is
 * disposed after the sprite.
 */
#include "clientlib/preloading/VideoPlayer.h"

VideoPlayer::VideoPlayer(QString source, rt::Value metaData, QSizeF size)
    : _source(std::move(source)), _metaData(std::move(metaData)) {
    addChild(std::make_shared<rt::Quad>(size.width(), size.height(), 0));
    const auto picture = std::make_shared<rt::VideoImage>(QRectF({}, size), Qt::KeepAspectRatio);
    picture->attach(_stream);
    addChild(picture);
}

void VideoPlayer::dispose() {
    Sprite::dispose();
    _stream->dispose();
}
