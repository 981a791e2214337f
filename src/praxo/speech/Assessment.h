#pragma once

#include "ane/VocetUtils.h"
#include "clientlib/shellui/texts/VantuTextField.h"
#include "learning/answers/BaseAnswer.h"

namespace praxo::speech {

/// The numbers are those of the answer records.
enum class Grade { Failed = 0, Passed = 1, Perfect = 2 };

constexpr quint32 RIGHT_COLOR = 0x3399FF;
constexpr quint32 WRONG_COLOR = 0xE9604C;
constexpr quint32 NORMAL_COLOR = 0x666666;
quint32 colorOf(Grade grade);

/// Grades what the service has not graded itself.
struct Limits {
    double failedBelow;
    double perfectFrom;

    Grade gradeOf(const DsrResult::Score& score) const;
};
/// Of the stored answers, and of all that a dialogue shows.
constexpr Limits FIXED_LIMITS{60, 80};

/// The limits that the school sets for reading aloud.
struct Thresholds {
    explicit Thresholds(const rt::Value& moduleConfig);

    // Where the limits cross, a word is coloured as perfect, but fails in the other two.
    Limits ofWordColors() const { return {badScore, goodScore}; }
    Limits ofFeedback() const { return {badScore, std::max(badScore, goodScore)}; }
    Limits ofFailedWords() const { return {passScore, passScore}; }

    double passScore, badScore, goodScore;
    /// From so many takes on, a failed one is no longer asked for again.
    double passRepeat;
};

/// What the course shows of an assessment.
struct ScoreStyle {
    explicit ScoreStyle(const rt::Value& style)
        : sentenceScores(style["sentence"].text() == "score"),
          wordScores(style["word"].text() == "score"),
          wordColors(style["word_color"].text() == "show") {}

    bool sentenceScores, wordScores, wordColors;
};

/// The latest and the best take of one sentence. A take without a result passes.
class Takes {
public:
    static constexpr int SCORE_WITHOUT_RESULT = 60;

    void add(const VocetAnswer& answer);
    int count() const { return _count; }

    const std::optional<DsrResult>& latest() const { return _latest; }
    Grade latestGrade(const Limits& limits) const;
    int latestDisplayScore() const;
    /// Those of the latest take that the list lacks, in lower case.
    void addFailedWordsTo(QStringList& words, const Limits& limits) const;

    double bestScore() const { return _best ? _best->whole.score : SCORE_WITHOUT_RESULT; }
    /// The best take, with the assessment of the latest.
    learning::ReadAloudDialog toAnswer(int id = 0, int cid = -1) const;

private:
    std::optional<DsrResult> _latest, _best;
    QString _bestUrl;
    int _count = 0;
};

/// An assessed word in the text that is shown.
struct WordRange {
    /// What lies between the word before and this one takes its colour, as does its punctuation.
    int begin;
    int wordBegin;
    int wordEnd;
    int end;
    Grade grade;
    int displayScore;
};

struct RangeRules {
    bool backslashIsPunctuation = false;
    bool stepsOnlyOverSpace = false;
};

/// Words that the text lacks are left out.
std::vector<WordRange> wordRanges(const QString& text, const DsrResult& result,
                                  const Limits& limits, RangeRules rules = {});
/// With no ranges the text is plain again.
void colorWords(shellui::VantuTextField& field, const std::vector<WordRange>& ranges);

}  // namespace praxo::speech
