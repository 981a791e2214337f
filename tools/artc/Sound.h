#pragma once

#include <QByteArray>
#include <QString>

#include <vector>

namespace artc {

using Samples = std::vector<float>;

/// Plays a recipe on the instruments of a list; art/README.md tells both notations. Throws
/// rt::Error with the line that makes no sense.
Samples play(const QString& recipe, const QString& instruments);

/// Throws rt::Error when ffmpeg is missing or fails.
QByteArray toMp3(const Samples& samples);

}  // namespace artc
