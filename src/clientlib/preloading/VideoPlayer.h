#pragma once

#include "runtime/display/Image.h"
#include "runtime/media/VideoStream.h"

/// A small video among other display objects. It is black until it plays.
class VideoPlayer : public rt::Image {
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
    rt::Lifetime _life;
};
