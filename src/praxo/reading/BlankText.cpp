/*
 * Lays out a text with blanks in up to two renders, one above the other, and addresses its blanks
 * by one running number. Each blank keeps the view and render of its part, so a change touches
 * that render alone. When a render completes, stack() moves the parts together again, which lets a
 * grown first part push the second down. Blank numbers are checked by at(), which throws for one
 * out of range.
 */
#include "praxo/reading/BlankText.h"

#include "praxo/common/view/AnswerColors.h"
#include "runtime/display/Filter.h"

namespace praxo::reading {

namespace {

constexpr double GLOW_BLUR = 4;

/// Where a text below it begins. A line break at its end opens no line.
double endOf(const rt::NativeText& text) {
    // If the last line spans 60 to 80 with a leading of 4, the next text begins at 84 less the
    // gutter. If that line is empty it begins at 60 less the gutter, so a closing line break
    // leaves no gap.
    const rt::LineMetrics last = text.lineMetrics(text.numLines() - 1);
    return (last.length == 0 ? last.box.top() : last.box.bottom() + last.leading) -
           rt::NativeText::gutter;
}

}  // namespace

BlankText::BlankText(const QStringList& pieces, text::IParser&& parser,
                     const text::DefaultStyleFactory& style, double width)
    : _normal(style.normal()) {
    // Rounded up: five pieces are cut into three and two, and a single piece makes one part. No
    // pieces give 0, and the loop is not entered. Markup must not run across the cut, as each half
    // is parsed by itself.
    const qsizetype each = (pieces.size() + CUT_NUM - 1) / CUT_NUM;
    for (qsizetype first = 0; first < pieces.size(); first += each) {
        parser.dispose();
        parser.parse(pieces.mid(first, each).join(""), style);
        addPart(parser, width);
    }
    stack();
}

void BlankText::addPart(const text::IParser& parser, double width) {
    const auto blocks = std::make_shared<text::BlockManager>(parser.blocks());
    const auto view = std::make_shared<text::GTextFieldRender>();
    const Part part{view, view->init<text::MatchRender>(blocks, parser.styleFactory(), width)};
    // Parts are added from top to bottom, so pushing their blanks in turn numbers them through the
    // whole text.
    for (const auto& block : blocks->getBlocksByType2<text::ReadAndMatchBlock>())
        _blanks.push_back({part, block});
    _parts.push_back(part);
    addChild(view);
    part.render->update();
    // Listened to only after the first update(); the constructor stacks once when all parts exist.
    part.render->on(text::MatchRender::RENDER_COMPLETE, _life, [this] { stack(); });
}

void BlankText::stack() {
    // A new layout ends the highlight, so it is forgotten here. Otherwise highlight() would take
    // the same number for already lit and skip it.
    _highlighted = NONE;
    double y = 0;
    for (const Part& part : _parts) {
        part.view->setY(y);
        y += endOf(part.render->nativeText());
    }
}

std::vector<QRectF> BlankText::boxesOf(int number) const {
    const Blank& one = at(number);
    std::vector<QRectF> boxes = one.render->characterBoxes(one.block);
    // The render measures within its own part, so the part's offset is added. Parts differ in y
    // only.
    for (QRectF& box : boxes)
        box.translate(0, one.view->y());
    return boxes;
}

int BlankText::blankAt(QPointF global) const {
    for (int number = 0; number < count(); ++number) {
        const Blank& one = at(number);
        if (one.render->viewOf(one.block)->covers(one.view->globalToLocal(global))) return number;
    }
    return NONE;
}

void BlankText::fill(int number, const QString& word) {
    at(number).block->setText(word);
    at(number).block->isEmpty = false;
    at(number).render->update();
}

// Only the flag changes; the word last given to fill() stays in the block.
void BlankText::empty(int number) {
    at(number).block->isEmpty = true;
    at(number).render->update();
}

// The view needs both steps: a place among the display objects and a reservation at the blank's
// line. takeDown() undoes both.
void BlankText::hang(int number, const rt::DisplayObject::Ptr& view) {
    at(number).view->addDisplay(view);
    at(number).render->addDisplayObjectAtBlockLine(at(number).block, view);
}

void BlankText::takeDown(int number, const rt::DisplayObject::Ptr& view) {
    view->removeFromParent();
    at(number).render->removeDisplayObjectA(view);
}

void BlankText::highlight(int number) {
    // NONE is never skipped, so it clears the filters of all blanks even when none is remembered.
    if (number != NONE && number == _highlighted) return;
    _highlighted = number;
    for (const Blank& one : _blanks)
        one.render->setBlockFilter(one.block);
    if (number == NONE) return;
    at(number).render->setBlockFilter(at(number).block,
                                      rt::ShadowFilter::glow(AnswerColors::RIGHT, 1, GLOW_BLUR));
}

void BlankText::showRight(int number, const rt::DisplayObject::Ptr& tick) {
    const Blank& one = at(number);
    one.block->style.setColor(AnswerColors::RIGHT);
    one.view->addDisplayObject(tick, one.render->blockManager()->getIndexByBlock(one.block), true);
}

void BlankText::showKey(int number, const QString& key) {
    const Blank& one = at(number);
    one.block->style.setColor(AnswerColors::WRONG);
    const auto& blocks = one.render->blockManager();
    // The index is looked up anew each time, since every inserted key shifts the blocks behind it:
    // a blank at index 3 moves to 4 once a key is added before it. The style is a copy, so
    // colouring the key leaves _normal as it is.
    blocks->pushAt(std::make_shared<text::TextBlock>(
                       ' ' + key, text::TextStyle(_normal).setColor(AnswerColors::RIGHT)),
                   blocks->getIndexByBlock(one.block));
    one.render->update();
}

}  // namespace praxo::reading
