/*
 * Turns a bracketed sentence into a numbered one whose answers are covered by blocks or stand out
 * in colour. TreatedSentence strips the brackets and notes where each answer lies in the stripped
 * text. active then measures the layout's own field, hides it and puts a VantuTextField in its
 * place, whose character rectangles tell cover where to draw. setData and setFontName have to come
 * before active.
 */
#include "orvel/sceneBehaviors/completeSentence/uiComponents/SentenceBox.h"

#include "runtime/display/Shape.h"

#include <QRegularExpression>

namespace orvel::completeSentence {
namespace {

constexpr quint32 QUESTION_COLOR = 0xE4F7FF;
constexpr quint32 ANSWER_COLOR = 0x09AAEE;
constexpr double BEYOND_TEXT = 4;
constexpr double BLOCK_DROP = 3;
constexpr double BLOCK_BEYOND_FONT = 5;
constexpr double BLOCK_RADIUS = 5;

/// One box for each line that the blank runs over.
std::vector<QRectF> boxesOf(plumo::VantuTextField& text, const TreatedSentence::Blank& blank) {
    std::vector<QRectF> boxes;
    for (int i = blank.beginIndex; i < blank.endIndex; ++i) {
        const auto box = text.getCharRectangleByIndex(i, i, i == blank.beginIndex);
        if (!box) continue;
        // A new y means a new line and a new box; otherwise the last box grows to take in the
        // character.
        if (boxes.empty() || boxes.back().y() != box->y()) boxes.push_back(*box);
        boxes.back() |= *box;
    }
    return boxes;
}

}  // namespace

TreatedSentence::TreatedSentence(const QString& sentence) {
    // Lazy, so that an answer ends at its own closing bracket instead of the last one in the line.
    static const QRegularExpression blank(R"(\[[^\r\n]+?\])");
    qsizetype read = 0;
    for (const QRegularExpressionMatch& match : blank.globalMatch(sentence)) {
        text += sentence.mid(read, match.capturedStart() - read);
        const int begin = int(text.size());
        text += match.captured().remove('[').remove(']');
        blanks.push_back({begin, int(text.size())});
        read = match.capturedEnd();
    }
    text += sentence.mid(read);
}

void SentenceBox::active() {
    if (_data.question.isEmpty()) return;
    const TreatedSentence sentence(_data.question);
    const auto model = getItem<rt::TextField>("sentence");
    model->setAutoScale(false);
    model->setAutoSize("none");
    model->setFontName(_font);
    model->setHtml(true);
    model->setText(sentence.text);
    model->setHeight(model->textBounds().height() + BEYOND_TEXT);
    model->setVisible(false);
    showNumber(model->height());

    const plumo::VantuTextField::Ptr text = addText(*model);
    rt::TextFormat format;
    format.color = _data.isQuestion ? QUESTION_COLOR : ANSWER_COLOR;
    std::vector<plumo::TextRange> ranges;
    for (const TreatedSentence::Blank& blank : sentence.blanks) {
        // The block is added after the text and so lies over it; the answer beneath gets the
        // block's own colour.
        if (_data.isQuestion) cover(*text, blank);
        ranges.push_back({format, blank.beginIndex, blank.endIndex});
    }
    text->setTextColorByArray(ranges);
    text->redraw();
}

void SentenceBox::showNumber(double lineHeight) {
    const auto number = getItem<rt::TextField>("serialNumber");
    number->setAutoScale(false);
    number->setAutoSize("bothDirections");
    number->setFontName(_font);
    number->setText(QString::number(_data.number));
    number->setY((lineHeight - number->height()) / 2);
}

plumo::VantuTextField::Ptr SentenceBox::addText(const rt::TextField& model) {
    const auto text = std::make_shared<plumo::VantuTextField>(
        int(model.width()), int(model.height()), model.text(), _font, model.fontSize(),
        model.color());
    text->setHAlign(model.hAlign());
    text->setVAlign(model.vAlign());
    text->setPosition(model.x(), model.y());
    addChild(text);
    return text;
}

void SentenceBox::cover(plumo::VantuTextField& text, const TreatedSentence::Blank& blank) {
    const auto block = std::make_shared<rt::Shape>();
    block->setName("block");
    block->setPosition(text.x(), text.y() + BLOCK_DROP);
    const bool isOneLetter = blank.endIndex - blank.beginIndex == 1;
    std::vector<QRectF> boxes = boxesOf(text, blank);
    for (QRectF& box : boxes) {
        // Only the ends of the answer are rounded: over two lines, the first box at its left and
        // the second at its right. A single letter is rounded at the left only.
        const double left = &box == &boxes.front() ? BLOCK_RADIUS : 0;
        const double right = &box == &boxes.back() && !isOneLetter ? BLOCK_RADIUS : 0;
        box.setHeight(text.fontSize() + BLOCK_BEYOND_FONT);
        block->drawRoundRect(box, {left, right, left, right}, rt::colorOf(QUESTION_COLOR));
    }
    if (!boxes.empty()) addChild(block);
}

}  // namespace orvel::completeSentence
