#pragma once

#include "clientlib/shellui/texts/VantuTextField.h"
#include "learning/exercise/AsTyped.h"
#include "praxo/intensiveListening/TestStringSimilar.h"

namespace praxo::intensiveListening {

/// How many words a transcript has, and how many of them were typed.
struct WordCount {
    int total = 0;
    int rightNum = 0;

    static WordCount of(const QString& typed, const QString& transcript);
};

/// A typed text and its transcript in one: missed words are put in, wrong ones struck through.
class MarkedComparison {
public:
    /// The colour of what follows the transcript's last word.
    enum class Closing { LikeLastWord, AsAnswer };
    /// From its beginning up to, not including, its end.
    using Range = std::pair<int, int>;

    MarkedComparison(const QString& typed, const QString& transcript,
                     Closing closing = Closing::LikeLastWord);

    const QString& text() const { return _text; }
    /// Where they overlap the later one holds.
    const std::vector<shellui::TextRange>& runs() const { return _runs; }
    const std::vector<Range>& struck() const { return _struck; }

    /// Answers the strokes, for the caller to lay over the field.
    rt::DisplayObject::Ptr showIn(shellui::VantuTextField& field) const;

private:
    void addWrongUpTo(int typedEnd);
    void addTranscriptUpTo(int end, quint32 color);
    void addClosing(quint32 color);
    void keepApart();
    void colorFrom(int begin, int end, quint32 color);

    TestStringSimilar::Comparison _words;
    int _nextTyped = 0;
    int _nextOfTranscript = 0;
    QString _text;
    std::vector<shellui::TextRange> _runs;
    std::vector<Range> _struck;
};

/// The text field of a dictation.
shellui::VantuTextField::Ptr makeTextField(const QSizeF& size, const QString& text = {});
/// A transcript as it is typed, with its line marks as line breaks.
inline QString withLineBreaks(const QString& transcript) {
    return learning::asTyped(transcript).replace('|', '\n');
}

}  // namespace praxo::intensiveListening
