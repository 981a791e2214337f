/*
 * Checks spoken text by its samples, word times and phonemes. Loudness is the common measure:
 * words must be heard within their times, while the pause after the first word and both ends of
 * the sound must be almost silent. Other tests compare whole sample lists or expect an error.
 */
#include "runtime/base/Error.h"
#include "testing/Testing.h"
#include "tools/voice/Voice.h"

using namespace voice;

namespace {

/// Root mean square between two times, as a share of the full scale.
double loudness(const Speech& speech, double from, double to) {
    double energy = 0;
    // Reading with at makes a time beyond the last sample throw, so word times that overrun the
    // sound fail too. A steady 16384 would give about 0.5.
    for (auto i = size_t(from * RATE); i < size_t(to * RATE); ++i)
        energy += std::pow(speech.samples.at(i) / 32767.0, 2);
    return std::sqrt(energy / ((to - from) * RATE));
}

TEST(VoiceTest, WordsAreTimedWhereTheyAreHeard) {
    for (const char* name : {"woman", "man", "grandpa", "girl"}) {
        SCOPED_TRACE(name);
        const Speech speech = speak("Look, Tom’s 21 balloons!", Voice::named(name));
        QStringList words;
        for (const TimedWord& word : speech.words) {
            words += word.word;
            EXPECT_NEAR(loudness(speech, word.start, word.end), 0.13, 0.08);
        }
        ASSERT_EQ(words, QStringList({"Look", "Tom's", "21", "balloons"}));
        // The comma makes a pause here. Leaving out 0.05 at both edges gives the words room to
        // fade.
        EXPECT_LT(loudness(speech, speech.words[0].end + 0.05, speech.words[1].start - 0.05), 0.02);
        EXPECT_LT(loudness(speech, 0, 0.04), 0.005);
        EXPECT_LT(loudness(speech, speech.seconds() - 0.06, speech.seconds() - 0.01), 0.005);
    }
}

TEST(VoiceTest, TheSameTextAlwaysSoundsTheSame) {
    const Samples first = speak("fish").samples;
    EXPECT_NE(speak("fish", {Speaker::Rms}).samples, first);
    EXPECT_GT(speak("fish", {.pace = 0.6}).samples.size(), first.size());
    // Spoken again after the other voices, so that anything they left behind would show.
    EXPECT_EQ(speak("fish").samples, first);
}

TEST(VoiceTest, PhonemesAreFoundAndSpoken) {
    EXPECT_EQ(phonemesOf("Cat!").join(' '), "k ae t");
    EXPECT_EQ(phonemesOf("12").join(' '), "t w eh l v");
    EXPECT_EQ(phonemesOf("Excuse me").join(' '), "ih k s k y uw z m iy");
    EXPECT_EQ(phonemesOf("haven’t").join(' '), "hh ae v ax n t");
    EXPECT_EQ(phonemesOf("30").join(' '), "th er t iy");
    EXPECT_EQ(phonemesOf("He is reading.").join(' '), "hh iy ih z r iy d ih ng");
    EXPECT_GE(phonemesOf("Poku").size(), 4);
    // Text without a reading gives an empty list here, whereas speak throws for such text.
    EXPECT_EQ(phonemesOf("猫?"), QStringList());
    for (const char* phonemes : {"sh", "ae", "b", "k ae t"}) {
        const Speech sound = speakPhonemes(phonemes);
        ASSERT_EQ(sound.words.size(), 1u);
        EXPECT_GT(loudness(sound, sound.words[0].start, sound.words[0].end), 0.04) << phonemes;
    }
}

TEST(VoiceTest, WhatCannotBeSaidIsRefused) {
    EXPECT_THROW(speak("你好。"), rt::Error);
    EXPECT_THROW(speakPhonemes("k a t"), rt::Error);
    EXPECT_THROW(Voice::named("robot"), rt::Error);
}

}  // namespace
