#pragma once

#include "schoolserver/assessment/Words.h"

#include <optional>

namespace school {

/// What the recogniser made of a take.
struct Hearing {
    /// For each expected word that was found, how far its sounds lie from the ones that would have
    /// fitted best, as the recogniser's cost for a frame. 0 is a perfect fit.
    std::vector<std::optional<double>> misfits;
    /// Frames of 10 ms that hold the expected words, and other speech.
    int wordFrames = 0;
    int otherFrames = 0;
};

/// Listens for the words in their order. Each may be missing, and before and after each a loop of
/// single phones takes up whatever else is said. The samples are 16 kHz. Any thread may call;
/// throws Error when the model cannot be loaded.
Hearing listenFor(const std::vector<ExpectedWord>& words, const std::vector<qint16>& samples);

}  // namespace school
