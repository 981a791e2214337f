#include "schoolserver/assessment/Levels.h"

#include <algorithm>

namespace school {

namespace {

constexpr double frameMs = 20;
constexpr double marginMs = 250;
/// The voice is as loud as this many frames are, so that a click does not count as one.
constexpr size_t voiceFrames = 5;
constexpr double softestVoice = 0.01;
constexpr double leastVoiceOverRoom = 4;
constexpr int clippedSample = 32000;
constexpr double mostClipped = 0.03;

}  // namespace

Levels::Levels(const rt::Pcm& take) : _take(take) {
    for (double at = 0; at + frameMs <= take.length(); at += frameMs)
        _levels.push_back(rt::loudnessOf(take.between(at, at + frameMs)));
    if (_levels.size() < voiceFrames) return;
    std::vector<double> sorted = _levels;
    std::ranges::sort(sorted);
    _room = sorted[sorted.size() / 10];
    _voice = sorted[sorted.size() - voiceFrames];
}

bool Levels::isSpeech(double level) const {
    return level > std::max(_room * 2, _voice / 20);
}

AudioQuality Levels::quality() const {
    if (_voice < softestVoice) return AudioQuality::Soft;
    const rt::Pcm spoken = spokenPart();
    const auto clipped = std::ranges::count_if(
        spoken.samples, [](int sample) { return std::abs(sample) >= clippedSample; });
    if (double(clipped) > double(spoken.samples.size()) * mostClipped) return AudioQuality::Loud;
    return _voice < _room * leastVoiceOverRoom ? AudioQuality::Noisy : AudioQuality::Ok;
}

rt::Pcm Levels::spokenPart() const {
    const auto isLoud = [this](double level) { return isSpeech(level); };
    const auto first = std::find_if(_levels.begin(), _levels.end(), isLoud);
    const auto end = std::find_if(_levels.rbegin(), _levels.rend(), isLoud).base();
    if (first == _levels.end()) return _take;
    const double from = std::max(0.0, double(first - _levels.begin()) * frameMs - marginMs);
    const double to = double(end - _levels.begin()) * frameMs + marginMs;
    rt::Pcm part = _take.part(from, to);
    // Without a silence behind the last word the recogniser finds no end, and hears nothing at all.
    part.samples.resize(size_t((to - from) * _take.sampleRate / 1000));
    return part;
}

}  // namespace school
