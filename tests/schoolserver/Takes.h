#pragma once

#include "runtime/base/Pcm.h"
#include "tools/voice/Voice.h"

#include <algorithm>
#include <random>

/// What a microphone might bring to the school, for tests and the benchmark.
namespace takes {

/// The level of the noise is a share of the loudest sample that there can be.
inline rt::Pcm changed(rt::Pcm take, double gain, double noise = 0) {
    std::minstd_rand random(unsigned(take.samples.size()));
    std::normal_distribution<double> hiss;
    for (qint16& sample : take.samples)
        sample =
            qint16(std::clamp(sample * gain + hiss(random) * noise * 32768, -32768.0, 32767.0));
    return take;
}

inline rt::Pcm silence(int ms) {
    return {std::vector<qint16>(size_t(ms) * voice::RATE / 1000), voice::RATE};
}

/// With the silence that a pupil leaves around it.
inline rt::Pcm spoken(const QString& text, const voice::Voice& voice = {}) {
    rt::Pcm take = silence(1400);
    const voice::Samples speech = voice::speak(text, voice).samples;
    take.samples.insert(take.samples.begin() + voice::RATE * 2 / 5, speech.begin(), speech.end());
    return take;
}

/// Ended with the last word still on her lips.
inline rt::Pcm cutShort(const rt::Pcm& take) {
    const auto isLoud = [least = rt::peakOf(take.samples) * 32768 / 10](int sample) {
        return std::abs(sample) >= least;
    };
    const auto end = std::find_if(take.samples.rbegin(), take.samples.rend(), isLoud).base();
    constexpr int unsaid = voice::RATE / 8;
    return {{take.samples.begin(), end - unsaid}, take.sampleRate};
}

}  // namespace takes
