/*
 * Turns the results of speech assessment into grades, into a latest and a best take, and into
 * coloured stretches of the shown text. Limits grades a sentence or a word, by the service's own
 * verdict where there is one and otherwise by the score. Takes and wordRanges both grade through
 * it, and colorWords paints the ranges that wordRanges has found.
 */
#include "praxo/speech/Assessment.h"

namespace praxo::speech {

namespace {

// A missing entry gives the usual value, but one that is present and no number counts as 0.
double setting(const rt::Value& moduleConfig, const char* key, double usual) {
    const rt::Value entry = moduleConfig["RA_IQA_SRA"];
    if (!entry.has(key)) return usual;
    return entry[key].isNumber() ? entry[key].toNumber() : 0;
}

bool isAlphanumeric(QChar character) {
    return character.unicode() < 128 && character.isLetterOrNumber();
}

bool isPunctuation(QChar character, RangeRules rules) {
    if (character == '\\') return rules.backslashIsPunctuation;
    // Letters outside ASCII count as punctuation here. A space or a dash does not, and so ends the
    // range of a word.
    return !isAlphanumeric(character) && character != ' ' && character != '-';
}

}  // namespace

quint32 colorOf(Grade grade) {
    if (grade == Grade::Passed) return NORMAL_COLOR;
    return grade == Grade::Perfect ? RIGHT_COLOR : WRONG_COLOR;
}

Grade Limits::gradeOf(const DsrResult::Score& score) const {
    const bool isGraded = !score.passResult.isEmpty();
    // Perfect is tested first, which decides where the limits cross: with failedBelow 70 and
    // perfectFrom 60, an ungraded 65 is perfect. A verdict other than "perfect" or "failed"
    // passes, whatever the score.
    if (isGraded ? score.passResult == "perfect" : score.score >= perfectFrom)
        return Grade::Perfect;
    const bool hasFailed = isGraded ? score.passResult == "failed" : score.score < failedBelow;
    return hasFailed ? Grade::Failed : Grade::Passed;
}

Thresholds::Thresholds(const rt::Value& moduleConfig)
    : passScore(setting(moduleConfig, "score_pass", 10)),
      badScore(setting(moduleConfig, "score_bad", 10)),
      goodScore(setting(moduleConfig, "score_good", 60)),
      passRepeat(setting(moduleConfig, "pass_repeat", 3)) {}

void Takes::add(const VocetAnswer& answer) {
    ++_count;
    _latest = answer.dsrResult;
    // A take without a result is counted and empties the latest, but leaves the best alone. On
    // equal scores the earlier take stays the best.
    if (!_latest || (_best && _latest->whole.score <= _best->whole.score)) return;
    _best = _latest;
    _bestUrl = answer.uploadResult;
}

Grade Takes::latestGrade(const Limits& limits) const {
    return _latest ? limits.gradeOf(_latest->whole) : Grade::Passed;
}

int Takes::latestDisplayScore() const {
    return _latest ? int(_latest->whole.displayScore) : SCORE_WITHOUT_RESULT;
}

void Takes::addFailedWordsTo(QStringList& words, const Limits& limits) const {
    if (!_latest) return;
    for (const DsrResult::Word& word : _latest->frameStats)
        if (limits.gradeOf(word) == Grade::Failed && !words.contains(word.word.toLower()))
            words += word.word.toLower();
}

learning::ReadAloudDialog Takes::toAnswer(int id, int cid) const {
    // The stored grade goes by the fixed limits, not by those of the school: an ungraded best
    // score of 75 is stored as 1.
    const Grade grade = _best ? FIXED_LIMITS.gradeOf(_best->whole) : Grade::Passed;
    return {id, cid, int(grade), bestScore(), _bestUrl, _latest ? _latest->json : nullptr};
}

std::vector<WordRange> wordRanges(const QString& text, const DsrResult& result,
                                  const Limits& limits, RangeRules rules) {
    const QString upper = text.toUpper();
    std::vector<WordRange> ranges;
    int position = 0;
    for (const DsrResult::Word& word : result.frameStats) {
        const int begin = int(upper.indexOf(word.word, position));
        // A word that is not found leaves the position as it is, so the next range also covers the
        // text that was passed over.
        if (begin < 0 || word.word.isEmpty()) continue;
        const int wordEnd = begin + int(word.word.size());
        int end = wordEnd;
        while (end < upper.size() && isPunctuation(upper[end], rules))
            ++end;
        ranges.push_back(
            {position, begin, wordEnd, end, limits.gradeOf(word), int(word.displayScore)});
        // The next word may follow at once, as after a dash.
        const QChar next = end < upper.size() ? upper[end] : ' ';
        const bool stepsOn = next == ' ' || !(rules.stepsOnlyOverSpace || isAlphanumeric(next));
        position = end + stepsOn;
    }
    return ranges;
}

void colorWords(shellui::VantuTextField& field, const std::vector<WordRange>& ranges) {
    const auto colored = [](quint32 color, int begin, int end) {
        shellui::TextRange range{{}, begin, end};
        range.format.color = color;
        return range;
    };
    // The first entry covers the whole text, so what no range reaches gets the normal colour.
    std::vector colors{colored(NORMAL_COLOR, 0, int(field.text().size()))};
    for (const WordRange& range : ranges)
        colors.push_back(colored(colorOf(range.grade), range.begin, range.end));
    field.setTextColorByArray(colors);
}

}  // namespace praxo::speech
