#pragma once

#include "runtime/base/Pcm.h"

namespace school {

enum class AudioQuality { Ok, Loud, Noisy, Soft };

/// How loud a take is from moment to moment, and what follows from that.
class Levels {
public:
    explicit Levels(const rt::Pcm& take);

    AudioQuality quality() const;
    /// How loud the voice is, from 0 to 1, whatever silence is around it.
    double voice() const { return _voice; }
    /// The take without most of the silence before and after the speech. Some silence always
    /// follows it, also when the take ends in the middle of a word.
    rt::Pcm spokenPart() const;

private:
    bool isSpeech(double level) const;

    const rt::Pcm& _take;
    std::vector<double> _levels;
    double _room = 0;
    double _voice = 0;
};

}  // namespace school
