#include "schoolserver/assessment/Assessment.h"

#include "schoolserver/assessment/Recogniser.h"
#include "tools/voice/Voice.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <random>

namespace school {

namespace {

/// The model has learnt from adults. A child's voice sounds like theirs when it is played slower,
/// so a take is heard at each of these lengths, and the best hearing counts.
constexpr double stretches[] = {1, 1.13, 1.28};
/// The misfits at which a word gets 100, and at which it would get 0.
constexpr double bestMisfit = 15;
constexpr double worstMisfit = 69;
/// A weak "a" is a few frames that melt into its neighbours, and fits badly even when well said.
constexpr double worstMisfitOfWeakVowel = 115;
/// Even a badly said word is better than a missing one.
constexpr double leastForFound = 5;
/// Of the voice's loudness.
constexpr double addedNoise = 0.003;

/// The model has learnt from takes with some noise in them. Cleaner ones fit it badly, and a
/// silence of nothing but zeros throws it off.
voice::Samples dithered(voice::Samples samples, double voiceLoudness) {
    std::minstd_rand random;
    std::normal_distribution<double> noise(0, addedNoise * voiceLoudness * 32768);
    for (qint16& sample : samples)
        sample = qint16(std::clamp(std::round(sample + noise(random)), -32768.0, 32767.0));
    return samples;
}

double scoreOf(const ExpectedWord& word, std::optional<double> misfit) {
    if (!misfit) return 0;
    const double worst = word.pronunciations.first() == "AH" ? worstMisfitOfWeakVowel : worstMisfit;
    const double score = 100 * (worst - *misfit) / (worst - bestMisfit);
    return std::clamp(score, leastForFound, 100.0);
}

/// Long words count more than short ones, and whatever else was said counts against them all.
Assessment scored(Assessment assessment, const std::vector<ExpectedWord>& words,
                  const Hearing& hearing) {
    if (hearing.wordFrames == 0) return assessment;
    double sum = 0;
    int phones = 0;
    for (size_t i = 0; i < words.size(); ++i) {
        const double score = scoreOf(words[i], hearing.misfits[i]);
        assessment.words[i].score = qRound(score);
        sum += score * words[i].phoneCount();
        phones += words[i].phoneCount();
    }
    const double share = double(hearing.wordFrames) / (hearing.wordFrames + hearing.otherFrames);
    assessment.score = qRound(sum / phones * std::sqrt(share));
    return assessment;
}

const char* nameOf(AudioQuality quality) {
    constexpr const char* names[] = {"ok", "loud", "noisy", "soft"};
    return names[int(quality)];
}

rt::Value valueOf(int score, bool mayBePerfect) {
    const bool isPerfect = mayBePerfect && score >= Assessment::perfectScore;
    const char* grade = isPerfect                        ? "perfect"
                        : score >= Assessment::passScore ? "passed"
                                                         : "failed";
    return rt::Value::object({{"score", score}, {"display_score", score}, {"pass_result", grade}});
}

}  // namespace

rt::Value Assessment::toValue() const {
    rt::Value stats = rt::Value::list();
    for (const Word& word : words) {
        rt::Value stat = valueOf(word.score, true);
        stat.set("word", word.text.toUpper());
        stats.append(stat);
    }
    const bool isComplete =
        std::ranges::all_of(words, [](const Word& word) { return word.score >= passScore; });
    rt::Value result = valueOf(score, isComplete);
    result.set("sentence", sentence);
    result.set("frames", seconds);
    result.set("audio_quality", nameOf(quality));
    result.set("frame_stats", stats);
    return result;
}

Assessment assess(const rt::Pcm& take, const QString& sentence) {
    const Levels levels(take);
    const std::vector<ExpectedWord> words = expectedWordsOf(sentence);
    Assessment unheard{sentence, take.length() / 1000, levels.quality()};
    for (const ExpectedWord& word : words)
        unheard.words.push_back({word.text});
    if (unheard.quality != AudioQuality::Ok || words.empty()) return unheard;

    const rt::Pcm spoken = levels.spokenPart();
    const auto hear = [&](double stretch) {
        const double factor = stretch * voice::RATE / spoken.sampleRate;
        const voice::Samples samples =
            factor == 1 ? spoken.samples : voice::resampled(spoken.samples, factor);
        return scored(unheard, words, listenFor(words, dithered(samples, levels.voice())));
    };
    std::vector<std::future<Assessment>> hearings;
    for (const double stretch : stretches)
        hearings.push_back(std::async(std::launch::async, hear, stretch));
    std::vector<Assessment> results;
    for (std::future<Assessment>& hearing : hearings)
        results.push_back(hearing.get());
    return std::ranges::max(results, {}, &Assessment::score);
}

}  // namespace school
