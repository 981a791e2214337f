#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/video/VideoImage.h"

/// A small video among other display objects. It is black until it plays.
class VideoPlayer : public rt::Sprite {
public:
    VideoPlayer(QString source, rt::Value metaData, QSizeF size);

    const QString& source() const { return _source; }
    const rt::Value& metaData() const { return _metaData; }
    rt::VideoStream& stream() const { return *_stream; }
    void play() { _stream->play(_source); }
    void dispose() override;

private:
    QString _source;
    rt::Value _metaData;
    std::shared_ptr<rt::VideoStream> _stream = std::make_shared<rt::VideoStream>();
};
