#pragma once

#include "tools/artc/Work.h"
#include "tools/voice/Voice.h"

#include <optional>

namespace artc {

/// Something that a voice is to say.
struct Utterance {
    QString text;
    /// A name that voice::Voice::named() knows.
    QString voice;
    bool isPhonemes = false;

    /// Of "say Hello!", "say:man Hello!" or "phonemes k ae t"; nothing for any other line.
    static std::optional<Utterance> of(const QString& line);

    // These throw rt::Error when it cannot be said.
    void check() const;
    voice::Speech spoken() const;
    Work mp3() const;
    /// When the words are heard in the mp3.
    std::vector<voice::TimedWord> words() const;
};

}  // namespace artc
