/*
 * Builds a card from a bracketed word, as text fields for the known letters with frames in the
 * gaps, and later swaps the frames for the missing letters. setOptionData fills _known and _gaps,
 * so it must come before the answer and the sounds. layout and showAnswer walk both lists in step,
 * gap i right after known part i, so their order must not change. reset can undo showAnswer
 * because layout restores what the reveal moved, showed or faded.
 */
#include "orvel/sceneBehaviors/makeAWord/uiComponent/WordOptionView.h"

#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "plumo/UIHelper.h"

namespace orvel::makeAWord {
namespace {

using Card = WordOptionView;

struct Sizes {
    double font, card, frame;
};
constexpr Sizes SMALL{45, 65, 35};
constexpr Sizes LARGE{55, 80, 45};

constexpr QSizeF DEFAULT_TEXT_BOX{500, 60};
/// The room of each of several gaps, and of a single one.
constexpr double SHORT_BG_WIDTH = 63.5;
constexpr double LONG_BG_WIDTH = 127;
constexpr double HELP_GAP = 5;
constexpr double BG_PADDING = 10;
constexpr double DEVIATION = 2;

constexpr quint32 QUESTION_COLOR = 0x666666;
constexpr quint32 ANSWER_COLOR = 0x09AAEE;
constexpr double REVEAL_SECONDS = 0.5;

}  // namespace

void Card::onInit() {
    PageView::onInit();
    mBg = getItem("bg");
}

void Card::setOptionData(bool isSmall, QuestionComponentVO::Ptr word) {
    _isSmall = isSmall;
    mData = std::move(word);
    const BracketedText text(mData->text);
    _answer = text.groupsOnly();
    // Letters shift 2 away from a frame that stands at one end only: "[a]t" gives 2, "ca[t]" gives
    // -2, and "c[a]t" gives 0 as the terms cancel.
    _deviation = (mData->text.startsWith('[') ? 0 : -DEVIATION) +
                 (mData->text.endsWith(']') ? 0 : DEVIATION);

    QStringList known = text.between();
    // A word ending in a gap leaves an empty last part, which would still add its padding to the
    // width. The first part stays even when empty, since a gap is placed only after a part.
    if (known.size() > 1 && known.last().isEmpty()) known.removeLast();
    for (const QString& letters : known)
        _known.push_back(addField(letters, QUESTION_COLOR));
    const bool hasOneGap = text.groups().size() == 1;
    for (const BracketedText::Group& group : text.groups())
        addGap(group.text, "dottedFrame_" + (hasOneGap ? "long" : QString::number(_gaps.size())));
    layout();
}

rt::TextField::Ptr Card::addField(const QString& text, quint32 color) {
    const auto field = makeText(DEFAULT_TEXT_BOX.width(), DEFAULT_TEXT_BOX.height(), text,
                                (_isSmall ? SMALL : LARGE).font);
    field->setHAlign("left");
    field->setVAlign("top");
    field->setWordWrap(false);
    field->setBold(true);
    field->setColor(color);
    const QSizeF size = field->textBounds().size();
    field->setWidth(size.width() + HELP_GAP);
    field->setHeight(size.height() + HELP_GAP);
    field->setY(HELP_GAP);
    addChild(field);
    return field;
}

void Card::addGap(const QString& letters, const QString& frameName) {
    const rt::TextField::Ptr field = addField(letters, ANSWER_COLOR);
    // addField has already added HELP_GAP, so taking it off gives the bare width that showAnswer
    // and finishedWidth add up.
    const Gap gap{field, field->width() - HELP_GAP, getItem(frameName)};
    field->setWidth(gap.lettersWidth + 2 * HELP_GAP);
    _gaps.push_back(gap);
    if (!gap.frame) return;
    const Sizes sizes = _isSmall ? SMALL : LARGE;
    gap.frame->setHeight(sizes.frame);
    gap.frame->setY(plumo::UIHelper::half(sizes.card - sizes.frame));
    gap.frame->setVisible(true);
}

void Card::resetBgWidth(double width) {
    _finalWidth = width;
    layout();
}

void Card::layout() {
    const double gapWidth = _gaps.size() > 1 ? SHORT_BG_WIDTH : LONG_BG_WIDTH;
    double needed = 2 * BG_PADDING + gapWidth * double(_gaps.size());
    for (const rt::TextField::Ptr& letters : _known)
        needed += letters->width();
    mBg->setWidth(_finalWidth.value_or(needed));
    mBg->setHeight((_isSmall ? SMALL : LARGE).card);

    // Half of the spare width goes to the left: content needing 300 on a card of 400 starts at 60.
    double textX = BG_PADDING + (mBg->width() - needed) / 2;
    double frameX = textX;
    for (size_t i = 0; i < _known.size(); ++i) {
        _known[i]->setX(textX + _deviation);
        textX += _known[i]->width() + gapWidth;
        if (i == _gaps.size()) break;
        // An empty first part still has a padded field, but the frame must not be pushed right by
        // it.
        frameX += _known[i]->text().isEmpty() ? 0 : _known[i]->width();
        _gaps[i].letters->setVisible(false);
        if (const auto& frame = _gaps[i].frame) {
            frame->setX(frameX);
            frame->setAlpha(1);
        }
        frameX += gapWidth;
    }
}

double Card::finishedWidth() const {
    // One HELP_GAP stays for the whole line: fields 35 and 45 wide around a gap of 30 give 5 + 30
    // + 40 + 30 = 105.
    double width = HELP_GAP;
    for (const rt::TextField::Ptr& letters : _known)
        width += letters->width() - HELP_GAP;
    for (const Gap& gap : _gaps)
        width += gap.lettersWidth;
    return width;
}

void Card::showAnswer() {
    _isCompleted = true;
    PageSteps reveal = steps();
    double x = (mBg->width() - finishedWidth()) / 2;
    for (size_t i = 0; i < _known.size(); ++i) {
        reveal.startTween(_known[i], REVEAL_SECONDS, {{"x", x}});
        x += _known[i]->width() - HELP_GAP;
        if (i == _gaps.size()) break;
        const Gap& gap = _gaps[i];
        gap.letters->setX(x);
        gap.letters->setAlpha(0);
        gap.letters->setVisible(true);
        reveal.startTween(gap.letters, REVEAL_SECONDS, {{"alpha", 1}})
            .startTween(gap.frame, REVEAL_SECONDS, {{"alpha", 0}});
        x += gap.lettersWidth;
    }
    reveal.run();
}

void Card::stopSound() {
    // The player is shared, so a sound that is not this word's goes on.
    if (oneSound().plays(soundOf(mData->soundPath))) oneSound().stop();
}

void Card::reset() {
    _isCompleted = false;
    // Must precede layout, or a running reveal would go on moving and fading what layout has just
    // set.
    cancelSteps();
    stopSound();
    layout();
}

}  // namespace orvel::makeAWord
