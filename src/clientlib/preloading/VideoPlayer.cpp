#include "clientlib/preloading/VideoPlayer.h"

VideoPlayer::VideoPlayer(QString source, rt::Value metaData, QSizeF size)
    : Image(rt::Texture::fromColor(size.width(), size.height(), 0)),
      _source(std::move(source)),
      _metaData(std::move(metaData)) {
    _stream->on("frame", _life, [this] { texture()->setImage(_stream->picture()); });
}

void VideoPlayer::dispose() {
    _life.end();
    _stream->dispose();
    Image::dispose();
}
