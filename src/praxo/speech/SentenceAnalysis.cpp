/*
 * Splits a sentence into its plain text and two times, then finds where each timed word stands in
 * that text. initialize has to run before analyzeWords, which searches the sentence stored there;
 * the constructor keeps this order.
 */
#include "praxo/speech/SentenceAnalysis.h"

#include "praxo/speech/SpeechRecorder.h"

#include <QRegularExpression>

namespace praxo::speech {

namespace {

constexpr int LONGEST_SECONDS = 3600;

// "Read it<2:30>" gives "Read it", "2" and "30". The first group is greedy, so the last mark on a
// line wins, and what follows the mark is dropped.
QRegularExpressionMatch timingMark(const QString& text) {
    static const QRegularExpression mark(R"((.*)<(\d*):(\d*)>)");
    return mark.match(text);
}

QString withoutMark(const QString& text) {
    const auto mark = timingMark(text);
    return mark.hasMatch() ? mark.captured(1) : text;
}

// An empty group gives 0; 4000 is cut to 3600 and gives 3600000 ms.
int milliseconds(const QString& seconds) {
    return std::min(seconds.toInt(), LONGEST_SECONDS) * 1000;
}

}  // namespace

bool hasEnglishWord(const QString& text) {
    static const QRegularExpression letterOrDigit(R"([\p{Latin}0-9])");
    return text.contains(letterOrDigit);
}

SentenceAnalysis::SentenceAnalysis(const learning::Question& question) {
    initialize(question.text, question.display_text);
    analyzeWords(question.time);
}

void SentenceAnalysis::initialize(const QString& text, const QString& displayText) {
    const auto mark = timingMark(text);
    _sentence = withoutMark(text);
    _gapTime = mark.hasMatch() ? milliseconds(mark.captured(2)) : SpeechRecorder::DEFAULT_GAP;
    _maxTime = mark.hasMatch() ? milliseconds(mark.captured(3)) : SpeechRecorder::DEFAULT_DURATION;
    _displaySentence = displayText.isEmpty() ? _sentence : withoutMark(displayText);
}

void SentenceAnalysis::analyzeWords(const std::vector<learning::WordTiming>& timings) {
    const QString upper = _sentence.toUpper();
    _words.clear();
    int position = 0;
    for (const learning::WordTiming& timing : timings) {
        // The search heeds case, so timing.word must come in capitals. Starting behind the former
        // word lets a repeated word find its next place.
        const int begin = int(upper.indexOf(timing.word, position));
        const int end = begin + int(timing.word.size());
        _words.push_back({timing.word, timing.start * 1000, timing.end * 1000, begin, end});
        position = end + 1;
    }
}

const WordMp3Vo* SentenceAnalysis::getWordVoByIndex(int position) const {
    // Words that were not found have a negative start and are passed over. The pointer returned is
    // valid until _words changes.
    const auto found = std::ranges::find_if(_words, [position](const WordMp3Vo& word) {
        return word.startIndex >= 0 && word.startIndex <= position && position <= word.endIndex;
    });
    return found == _words.end() ? nullptr : &*found;
}

}  // namespace praxo::speech
