/*
 * Checks the rules by which spoken answers are judged and shown, on values built by hand, without
 * a player or a server. Recognised words are mapped to ranges of the sentence, scores to grades
 * and a row of takes to one answer. The last two tests cover how a sentence sheds its timing mark
 * and how a card's definition is put together.
 */
#include "praxo/dsrFlashCard/DsrCardView.h"
#include "praxo/speech/Assessment.h"
#include "praxo/speech/SentenceAnalysis.h"
#include "pupil/exercises/Rehearsal.h"
#include "testing/Testing.h"

using namespace praxo::speech;
using rt::Value;

namespace {

// Makes one frame per word, asks wordRanges() for the ranges and cuts them out of the text, joined
// by '|'. Since end is exclusive, the pieces show exactly which punctuation a word took and which
// characters fell between two ranges.
QString rangesOf(const QString& text, const QStringList& words, RangeRules rules = {}) {
    DsrResult result;
    for (const QString& word : words)
        result.frameStats.push_back({{}, word});
    QStringList pieces;
    for (const WordRange& range : wordRanges(text, result, FIXED_LIMITS, rules))
        pieces += text.mid(range.begin, range.end - range.begin);
    return pieces.join('|');
}

VocetAnswer scored(double score, const QString& address) {
    return {.uploadResult = address, .dsrResult = DsrResult{.whole = {score, score}}};
}

TEST(AssessmentTest, WordsAreFoundInOrderAndTakeTheirPunctuation) {
    EXPECT_EQ(rangesOf("This is an apple.", {"THIS", "IS", "AN", "APPLE"}), "This|is|an|apple.");
    // PAL is not in the text and yields no piece; the unmatched "my" goes to the range of FRIEND.
    EXPECT_EQ(rangesOf("Hello, my friend.", {"HELLO", "PAL", "FRIEND"}), "Hello,|my friend.");
    EXPECT_EQ(rangesOf("a\\ b", {"A"}), "a");
    EXPECT_EQ(rangesOf("a\\ b", {"A"}, {.backslashIsPunctuation = true}), "a\\");
    EXPECT_EQ(rangesOf("Well—I think", {"WELL", "I", "THINK"}), "Well—|I|think");
    EXPECT_EQ(rangesOf("ice-cream", {"ICE", "CREAM"}), "ice|cream");
    // The hyphen is skipped between words by default; if only spaces may be stepped over, it opens
    // the next range.
    EXPECT_EQ(rangesOf("ice-cream", {"ICE", "CREAM"}, {.stepsOnlyOverSpace = true}), "ice|-cream");
}

TEST(AssessmentTest, TheVerdictOfTheServiceComesBeforeTheLimits) {
    EXPECT_EQ(FIXED_LIMITS.gradeOf({59}), Grade::Failed);
    EXPECT_EQ(FIXED_LIMITS.gradeOf({60}), Grade::Passed);
    EXPECT_EQ(FIXED_LIMITS.gradeOf({80}), Grade::Perfect);
    EXPECT_EQ(FIXED_LIMITS.gradeOf({95, 95, "failed"}), Grade::Failed);
    EXPECT_EQ(FIXED_LIMITS.gradeOf({5, 5, "fine"}), Grade::Passed);
    // The "70" is a string and is not read as a number, so goodScore stays 0, while 30 is taken.
    // passRepeat is not given and comes out as 3.
    const Thresholds set(
        Value::fromJson(R"({"RA_IQA_SRA": {"score_good": "70", "score_bad": 30}})"));
    EXPECT_EQ(set.goodScore, 0);
    EXPECT_EQ(set.badScore, 30);
    EXPECT_EQ(set.passRepeat, 3);
    // A score of 5 lies above goodScore 0 and below badScore 30, so it shows which limit counts:
    // Perfect for word colours, Failed for the other two.
    EXPECT_EQ(set.ofWordColors().gradeOf({5}), Grade::Perfect);
    EXPECT_EQ(set.ofFeedback().gradeOf({5}), Grade::Failed);
    EXPECT_EQ(set.ofFailedWords().gradeOf({5}), Grade::Failed);
}

TEST(AssessmentTest, OnlyAHigherScoreReplacesTheBestTake) {
    Takes takes;
    // A take without a result counts as 60, which a later take has to beat.
    takes.add({});
    EXPECT_EQ(takes.toAnswer().score, 60);
    EXPECT_EQ(takes.toAnswer().value, 1);
    EXPECT_TRUE(takes.toAnswer().audioURL.isNull());
    // 40 is below 60, 85 replaces it, and the equal 85 of "c" leaves "b" in place. The empty take
    // at the end changes only the latest score, to 60.
    for (const auto& take : {scored(40, "a"), scored(85, "b"), scored(85, "c"), VocetAnswer()})
        takes.add(take);
    EXPECT_EQ(takes.toAnswer().audioURL, "b");
    EXPECT_EQ(takes.toAnswer().value, 2);
    EXPECT_EQ(takes.latestDisplayScore(), 60);
}

TEST(SentenceAnalysisTest, TakesTheMarkOffAndFindsRepeatedWords) {
    SentenceAnalysis text;
    // The mark gives seconds, read back as 2000 and 10000 milliseconds; it and the text behind it
    // are not displayed.
    text.initialize("Go, go on.<2:10> rest", "");
    text.analyzeWords({{"GO", 0, 0.5}, {"GO", 0.5, 1}, {"ON", 1, 1.5}});
    EXPECT_EQ(text.displaySentence(), "Go, go on.");
    EXPECT_EQ(text.gapTime(), 2000);
    EXPECT_EQ(text.maxTime(), 10000);
    EXPECT_EQ(text.getWordVoByIndex(6)->start, 500);
    EXPECT_EQ(text.getWordVoByIndex(3), nullptr);
    // A second argument takes the place of the sentence, and a mark without numbers sets the
    // maximum to 60000 instead of keeping the earlier 10000.
    text.initialize("Two", "2<:>");
    EXPECT_EQ(text.displaySentence(), "2");
    EXPECT_EQ(text.maxTime(), 60000);
}

TEST(DsrCardViewTest, TheDefinitionComesBeforeTheExamples) {
    const Value question = Value::object({{"part_of_speech", "n."}, {"chinese_defination", "猫"}});
    const learning::ExerciseQueueCell cell(
        learning::ExerciseData(scripted::exerciseOf("FC_APQT_VFC2", question, {"A *cat*.|猫"})));
    EXPECT_EQ(praxo::dsrFlashCard::DsrCardView::definitionOf(cell),
              "n. 猫<br><br>A <b>cat</b>.<br>猫");
}

}  // namespace
