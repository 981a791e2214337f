#pragma once

#include "tools/voice/Voice.h"

#include <functional>

namespace scripted {

/// Makes the sound of what a pupil says. Whoever measures the app's memory has another process do
/// it.
inline std::function<voice::Samples(const QString& text, const QString& voiceName)> throat =
    [](const QString& text, const QString& voiceName) {
        return voice::speak(text, voice::Voice::named(voiceName)).samples;
    };

}  // namespace scripted
