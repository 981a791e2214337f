#pragma once

#include <QByteArray>

#include <vector>

namespace artc {

/// The silence that coding and decoding put before the sound.
constexpr int MP3_DELAY_SAMPLES = 1105;

/// Of one channel with that many samples in a second.
QByteArray toMp3(const std::vector<qint16>& samples, int rate);

}  // namespace artc
