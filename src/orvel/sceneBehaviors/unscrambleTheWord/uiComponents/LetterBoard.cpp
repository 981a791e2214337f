/*
 * Lets the pupil move letter blocks between a scrambled row and an answer row, and checks the
 * result. A grabbed block leaves its box for the board itself but keeps curBox as its way back.
 * Taps, drops and cancelled drags all end in putDown(), which fills a box and reports FILL_DONE.
 * doCheck() remembers the wrong blocks for showAndHideBlocks() and resetByCheck(), so those two
 * follow a check.
 */
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/LetterBoard.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/HitTestUtil.h"
#include "plumo/UIHelper.h"

namespace orvel::unscrambleTheWord {

void LetterBoard::build(const QString& text, bool isWordApart, const Sizes& sizes) {
    // Extra blanks make no empty words: " ice  cream " gives "ice" and "cream", and the reference
    // "icecream".
    const QStringList words = text.simplified().split(' ');
    _reference = words.join("");
    _questionRow = makeView<QuestionWordsContainer>(words, sizes.wordGap, sizes.block, isWordApart);
    _answerRow = makeView<AnswerWordsContainer>(words, sizes.wordGap);
    addChild(_questionRow);
    addChild(_answerRow);
    // Never above 1: with a limit of 900, a row of 1200 gives 0.75 and a row of 600 gives 1.
    _scaleFactor = sizes.widthLimit / std::max(sizes.widthLimit, _answerRow->width());
    followFinger();
}

void LetterBoard::scaleRows(double scale) {
    for (WordsContainer* row : {&questionRow(), &answerRow()}) {
        row->setScale(scale);
        row->setX(plumo::UIHelper::half(mAppConfigPlugin->sceneContentWidth - row->width()));
    }
}

void LetterBoard::followFinger() {
    // A page that sets no mayGrab allows every grab.
    _finger.mayGrab = [this](const Grip&) { return !mayGrab || mayGrab(); };
    _finger.onGrab = [this](const Grip& grip) { pickUp(grip.as<CharBlockView>()); };
    _finger.onMove = [this](const Grip& grip) { highlight(targetOf(*grip.as<CharBlockView>())); };
    _finger.onTap = [this](const Grip& grip) { onTap(grip.as<CharBlockView>()); };
    _finger.onDrop = [this](const Grip& grip) { putDown(grip.as<CharBlockView>(), _highlighted); };
    _finger.onCancel = [this](const Grip& grip) { putDown(grip.as<CharBlockView>(), nullptr); };
    for (const CharBlockView::Ptr& block : _questionRow->blocks())
        _finger.watch(block);
}

void LetterBoard::pickUp(const CharBlockView::Ptr& block) {
    // Read before addChild() changes the parent, so that the block stays where it was on the
    // screen.
    const QPointF place = globalToLocal(block->localToGlobal({}));
    addChild(block);
    block->setPosition(place);
    // Outside its row the block no longer gets the row's scale, so it takes that scale itself.
    block->setScale(_answerRow->scaleX());
    block->setChosen();
    highlight(targetOf(*block));
}

bool LetterBoard::comesFromAnswer(const CharBlockView& block) const {
    return block.curBox->isInside(*_answerRow);
}

CharBoxView* LetterBoard::targetOf(const CharBlockView& block) const {
    const auto overlap = [&](const auto& view) { return HitTestUtil::hitTestArea(block, *view); };
    const bool isOverAnswer = overlap(_answerRow) > overlap(_questionRow);
    // A block from the question row has no target there and falls back to its own box; one from
    // the answer row may pick a question box.
    if (!isOverAnswer && !comesFromAnswer(block)) return nullptr;

    const auto& boxes = (isOverAnswer ? answerRow() : questionRow()).charBoxes();
    const CharBoxView::Ptr& best = *std::ranges::max_element(boxes, {}, overlap);
    // Locked boxes report no size, so they do not win; without any overlap there is no target.
    return overlap(best) > 0 ? best.get() : nullptr;
}

void LetterBoard::highlight(CharBoxView* box) {
    if (box == _highlighted) return;
    if (_highlighted) _highlighted->setUnhitted();
    if (box) box->setHitted();
    _highlighted = box;
}

void LetterBoard::onTap(const CharBlockView::Ptr& block) {
    const bool goesBack = comesFromAnswer(*block);
    playEffect(goesBack ? Effect::DESELECT : Effect::SELECT);
    // With no empty box left this passes null, and the block returns to curBox.
    putDown(block, (goesBack ? questionRow() : answerRow()).firstEmptyBox());
}

void LetterBoard::putDown(const CharBlockView::Ptr& block, CharBoxView* target) {
    // Comes first, while the target still has its old block, so that this block loses the chosen
    // look too.
    highlight(nullptr);
    if (!target) target = block->curBox;
    // The two blocks swap: the held one left its curBox empty, so the target's block fits there
    // and frees the target.
    if (target->isFull()) block->curBox->put(target->block());
    target->put(block);
    block->setNormal();
    dispatchEventWith(FILL_DONE, true);
}

void LetterBoard::letGo() {
    // Fetched first, since the finger has no block to give after letGo().
    const auto block = std::static_pointer_cast<CharBlockView>(_finger.held());
    _finger.letGo();
    if (block) putDown(block, nullptr);
}

bool LetterBoard::doCheck() {
    _wrongBlocks.clear();
    // Boxes and reference run in the same order without blanks. For "CAT", the answer "CTA" locks
    // C and marks T and A wrong. Equal letters are interchangeable, as only the letter is
    // compared.
    for (int i = 0; const CharBoxView::Ptr& box : _answerRow->charBoxes()) {
        const bool isRight = box->alphabet() == _reference[i++];
        box->setLock(isRight);
        isRight ? box->block()->setRight() : box->block()->setWrong();
        if (!isRight) _wrongBlocks.push_back(box->block());
    }
    return _wrongBlocks.empty();
}

void LetterBoard::showAndHideBlocks(bool isShown) {
    for (const CharBlockView::Ptr& block : _wrongBlocks)
        block->setVisible(isShown);
}

void LetterBoard::resetByCheck() {
    for (const CharBlockView::Ptr& block : std::exchange(_wrongBlocks, {})) {
        block->setNormal();
        // put() ignores a full box, but a full answer row holds all the blocks, so each origin box
        // is free.
        block->originBox->put(block);
    }
}

void LetterBoard::doReset() {
    // Ends a drag first, so that no block is on the finger while the rows are refilled.
    letGo();
    _wrongBlocks.clear();
    _answerRow->reset();
    _questionRow->reset();
    // Undoes what closing the pieces did to the row and to touches.
    _questionRow->setVisible(true);
    setTouchable(true);
}

}  // namespace orvel::unscrambleTheWord
