/*
 * Merges what was typed with the transcript into one coloured text. The constructor walks along
 * the paired words with one index into each word list, and before each pair it adds the wrong
 * words and then the missed ones. The transcript brings its own separators, while typed words get
 * a blank where none is there. showIn then puts text and colours into a field and makes the
 * strokes from the letters' places.
 */
#include "praxo/intensiveListening/MarkedComparison.h"

#include "clientlib/shellui/texts/SUATextField.h"
#include "praxo/writing/WritingColors.h"
#include "text/render/Bars.h"

namespace praxo::intensiveListening {

namespace {

const QString TEXT_FONT = "Arial";
constexpr double TEXT_SIZE = 26;
constexpr double STROKE = 1;

}  // namespace

WordCount WordCount::of(const QString& typed, const QString& transcript) {
    const auto words = TestStringSimilar::instance().doCompare(typed, transcript);
    // The typed text goes first. Pairs are the words that were right, so their number cannot
    // exceed that of the transcript's words.
    return {int(words.baseArr.size()), int(words.lastContent.size())};
}

MarkedComparison::MarkedComparison(const QString& typed, const QString& transcript, Closing closing)
    : _words(TestStringSimilar::instance().doCompare(typed, transcript)) {
    const bool hasPairs = !_words.lastContent.empty();
    // With nothing right, all that was typed stands before the whole transcript.
    if (!hasPairs) addWrongUpTo(int(_words.compareArr.size()));
    for (const auto& [ofTranscript, ofTyped] : _words.lastContent) {
        addWrongUpTo(ofTyped);
        addTranscriptUpTo(ofTranscript, WritingColors::ANSWER);
        addTranscriptUpTo(ofTranscript + 1, WritingColors::TEXT);
        // The paired word has been added from the transcript, so its typed twin is passed over.
        ++_nextTyped;
    }
    addTranscriptUpTo(int(_words.baseArr.size()), WritingColors::ANSWER);
    // A pair has added at least one run, so there is a last one to take the colour from.
    addClosing(hasPairs && closing == Closing::LikeLastWord ? *_runs.back().format.color
                                                            : WritingColors::ANSWER);
    addWrongUpTo(int(_words.compareArr.size()));
    // The run of a last word without a full stop would end one past the text.
    for (shellui::TextRange& run : _runs)
        run.endIndex = std::min(run.endIndex, int(_text.size()));
}

void MarkedComparison::addWrongUpTo(int typedEnd) {
    for (; _nextTyped < typedEnd; ++_nextTyped) {
        keepApart();
        const int begin = int(_text.size());
        _text += _words.compareArr[_nextTyped];
        colorFrom(begin, int(_text.size()), WritingColors::WRONG);
        _struck.emplace_back(begin, int(_text.size()));
    }
}

void MarkedComparison::addTranscriptUpTo(int end, quint32 color) {
    for (; _nextOfTranscript < end; ++_nextOfTranscript) {
        const QString& separator = _words.symbolArr[_nextOfTranscript];
        // The transcript's first word may have no separator, but a wrong word may stand before it:
        // "well" and "I" become "well I".
        if (separator.isEmpty()) keepApart();
        _text += separator;
        const int begin = int(_text.size());
        _text += _words.baseArr[_nextOfTranscript];
        // With the comma or full stop that may follow.
        colorFrom(begin, int(_text.size()) + 1, color);
    }
}

void MarkedComparison::addClosing(quint32 color) {
    const int begin = int(_text.size());
    _text += _words.symbolArr.last();
    // A transcript that ends with a word gets no empty run.
    if (_text.size() > begin) colorFrom(begin, int(_text.size()), color);
}

void MarkedComparison::keepApart() {
    if (!_text.isEmpty() && !TestStringSimilar::isSeparator(_text.back())) _text += ' ';
}

void MarkedComparison::colorFrom(int begin, int end, quint32 color) {
    rt::TextFormat format;
    format.color = color;
    _runs.push_back({format, begin, end});
}

rt::DisplayObject::Ptr MarkedComparison::showIn(shellui::VantuTextField& field) const {
    field.setText(_text);
    field.setTextColorByArray(_runs);
    const auto strokes = std::make_shared<text::Bars>();
    // Only the first letter asks for a new measuring, since the text stays the same for the rest.
    bool needsMeasuring = true;
    // Letter by letter, since a word may go on in the next line.
    for (const auto& [begin, end] : _struck)
        for (int i = begin; i < end; ++i)
            if (const auto box =
                    field.getCharRectangleByIndex(i, i, std::exchange(needsMeasuring, false)))
                strokes->add({box->left(), std::round(box->center().y()), box->width(), STROKE},
                             WritingColors::WRONG);
    return strokes;
}

shellui::VantuTextField::Ptr makeTextField(const QSizeF& size, const QString& text) {
    const auto field = std::make_shared<shellui::SUATextField>(
        int(size.width()), int(size.height()), text, TEXT_FONT, TEXT_SIZE, WritingColors::TEXT);
    field->setHAlign("left");
    field->setVAlign("top");
    return field;
}

}  // namespace praxo::intensiveListening
