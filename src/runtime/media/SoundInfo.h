#pragma once

#include <QByteArray>

namespace rt {

/// What the headers of a sound file tell.
struct SoundInfo {
    double length = 0;  // ms
    int sampleRate = 0;
    int channelCount = 0;
};

/// Reads mp3 and wav without decoding them. Throws Error for anything else.
SoundInfo readSoundInfo(const QByteArray& file);

}  // namespace rt
