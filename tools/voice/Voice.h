#pragma once

#include <QString>
#include <QStringList>

#include <vector>

/// English speech from text. Any thread may call; the same call always gives the same samples.
namespace voice {

/// Samples in a second, on one channel.
constexpr int RATE = 16000;

using Samples = std::vector<qint16>;

enum class Speaker { Slt, Rms, Awb };  // a woman, a man, a man from Scotland

struct Voice {
    Speaker speaker = Speaker::Slt;
    /// Above 1 is faster.
    double pace = 1;
    /// Raises the whole voice, as a child's shorter throat does.
    double semitones = 0;

    /// The voices of lessons, at a learner's pace: "woman" (also for no name), "man", "grandpa",
    /// "girl", "boy" and "slow". Throws rt::Error for any other name.
    static Voice named(const QString& name);
};

struct TimedWord {
    /// As the text has it, without the punctuation around it.
    QString word;
    /// Seconds into the samples.
    double start = 0;
    double end = 0;
};

/// Evenly loud, with a little silence at both ends.
struct Speech {
    Samples samples;
    std::vector<TimedWord> words;

    double seconds() const { return double(samples.size()) / RATE; }
};

/// Throws rt::Error when the text holds nothing that can be said in English.
Speech speak(const QString& text, const Voice& voice = {});

/// A speech sound or a syllable, written as "sh" or "k ae t"; "pau" is a pause. Throws rt::Error
/// for what is no phoneme.
Speech speakPhonemes(const QString& phonemes, const Voice& voice = {});

/// How any word, name or number is said: ARPAbet in lower case without stress, with "ax" for the
/// weak vowel. Empty when nothing of it can be said.
QStringList phonemesOf(const QString& word);

/// The same sound with `factor` times as many samples.
Samples resampled(const Samples& samples, double factor);

}  // namespace voice
