#pragma once

#include <QImage>

class QVideoFrame;

namespace rt {

/// The frame as a picture, worked out by the processor: Qt's own way makes an OpenGL context, which
/// takes the place of the screen's. Empty for formats that no decoder or camera gives.
QImage pictureOf(QVideoFrame frame);

}  // namespace rt
