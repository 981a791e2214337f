#pragma once

#include "learning/exercise/ExerciseCell.h"

namespace praxo::speech {

/// Whether there is anything in it that the school can assess.
bool hasEnglishWord(const QString& text);

/// A word of the sample.
struct WordMp3Vo {
    QString word;
    double start, end;  // ms into the sound
    /// In the sentence; -1 when it lacks the word.
    int startIndex;
    int endIndex;
};

/// A sentence to be read aloud, which may end with "<gap:longest take>" in seconds.
class SentenceAnalysis {
public:
    SentenceAnalysis() = default;
    explicit SentenceAnalysis(const learning::Question& question);

    void initialize(const QString& text, const QString& displayText);
    void analyzeWords(const std::vector<learning::WordTiming>& timings);
    /// The character behind a word still belongs to it. Null when there is none.
    const WordMp3Vo* getWordVoByIndex(int position) const;

    const QString& sentence() const { return _sentence; }
    const QString& displaySentence() const { return _displaySentence; }
    int gapTime() const { return _gapTime; }  // ms
    int maxTime() const { return _maxTime; }
    const std::vector<WordMp3Vo>& words() const { return _words; }

private:
    QString _sentence, _displaySentence;
    int _gapTime = 0;
    int _maxTime = 0;
    std::vector<WordMp3Vo> _words;
};

}  // namespace praxo::speech
