/*
 * Runs a page on which each question gives a horn and a block to be joined. addPairs() builds the
 * items in order of question id and deal() scatters them; from then on _linker handles the touches
 * and reports back through onConnectComplete, which decides whether the pupil may submit. judge()
 * colours the links. showAnswer() then switches the linker off, fades the items out and sets them
 * down again pair by pair on the backings, where the visible backings tell the release handlers to
 * act. onReset() undoes all this and deals anew.
 */
#include "orvel/sceneBehaviors/pointMatching/BaseMatchBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Random.h"

namespace orvel::pointMatching {

using plumo::UIHelper;

void BaseMatchBehavior::onReady() {
    FeedbackRound::onReady();
    showModuleView();
    addSubmitAndShowAnswer();
    addResetButton();
    addPairs();
    addCheckmark(*mModuleView, true);
    mCheckmarkMovie->setPosition(
        UIHelper::half(mAppConfigPlugin->sceneContentWidth - mCheckmarkMovie->width()),
        UIHelper::half(mAppConfigPlugin->sceneContentHeight - mCheckmarkMovie->height()));

    _linker.playEffect = [this](const QString& name) { playEffect(name); };
    _linker.onConnectComplete = [this] {
        // Asking the blocks is enough: a link joins a block to a horn, and there are as many of
        // one as of the other.
        enableSubmit(std::ranges::all_of(_pairs, [](auto& pair) { return pair.block->partner(); }));
    };
}

void BaseMatchBehavior::addPairs() {
    auto questions = exercise().questions;
    std::ranges::stable_sort(questions, {}, &QuestionVO::id);
    _places = placesFor(int(questions.size()));
    mRightAnswerBgView = makeBackings(int(questions.size()), _places.step);
    mRightAnswerBgView->setVisible(false);
    mModuleView->addChild(mRightAnswerBgView);
    mModuleView->addChild(_items);
    for (const QuestionVO::Ptr& question : questions)
        addPair(*question);
    // The flag counts for this first deal only; onReset() shuffles twice in either case.
    deal(!mShufflesOnceAtFirst);
}

void BaseMatchBehavior::addPair(const QuestionVO& question) {
    const Pair pair{makeHorn(question.questionStem), makeBlock(question.questionStem)};
    _pairs.push_back(pair);
    for (const Item::Ptr& item : {pair.block, pair.horn}) {
        _items->addChild(item);
        _linker.add(item);
    }
    Item &horn = *pair.horn, &block = *pair.block;
    // Both handlers stay silent until the backings show, since during the matching _linker plays
    // and selects.
    onRelease(*pair.horn, _life, [&] {
        if (mRightAnswerBgView->visible()) playCurtSound(horn);
    });
    onRelease(*pair.block, _life, [&] {
        if (mRightAnswerBgView->visible()) onBlockTapped(block, horn);
    });
}

/// The i-th horn of its order faces the block of the i-th question.
void BaseMatchBehavior::deal(bool shufflesTwice) {
    // With pairs A, B, C and the order C, A, B, the blocks stand as C, A, B. Without a second
    // shuffle horn C then faces block A, horn A block B and horn B block C, so the horns read B,
    // C, A.
    std::vector<Pair> order = rt::shuffled(_pairs);
    for (int index = 0; const Pair& pair : order)
        pair.block->setPosition(_places.block + _places.step * index++);
    if (shufflesTwice) rt::shuffle(order);
    for (size_t i = 0; i < order.size(); ++i) {
        const Item& block = *_pairs[i].block;
        // The blocks must have their places by now, as each horn is set off from the block that it
        // faces.
        order[i].horn->setPosition(QPointF(block.x(), block.y()) + _places.horn - _places.block);
    }
}

void BaseMatchBehavior::forEachItem(const std::function<void(Item&)>& call) const {
    for (const Pair& pair : _pairs) {
        call(*pair.block);
        call(*pair.horn);
    }
}

bool BaseMatchBehavior::judge() {
    // A held or selected item must get its normal look back before the verdict is painted over it.
    _linker.letGo();
    bool areAllRight = true;
    forEachItem([&](Item& item) {
        item.stop();
        item.lineBeThick();
        item.checkIsRight() ? item.showRight() : item.showError();
        // No early exit, because each item has to show its verdict. One without a partner counts
        // as wrong.
        areAllRight &= item.checkIsRight();
    });
    return areAllRight;
}

void BaseMatchBehavior::showWrong(bool isShown) {
    forEachItem([isShown](Item& item) { item.showLine(isShown || item.checkIsRight()); });
}

void BaseMatchBehavior::takeBackWrong() {
    forEachItem([](Item& item) {
        if (item.checkIsRight()) return;
        item.clear();
        // clear() leaves the item's own look alone, so the red of the verdict has to be taken off
        // here.
        item.showNormal();
    });
}

void BaseMatchBehavior::showCorrect() {
    if (!earnsCheckmark()) return showAnswer(true);
    steps().play(Effect::CORRECT).watch(mCheckmarkMovie).then([this] { showAnswer(true); }).run();
}

void BaseMatchBehavior::showAnswer(bool isCorrect) {
    _linker.letGo();
    // Stays off until onReset(), so that taps among the answers link nothing.
    _linker.takesTouches = false;
    mCheckmarkMovie->setVisible(false);
    steps()
        .lock(_items)
        .play(closingSound(isCorrect))
        .tween(_items, FADE_SECONDS, {{"alpha", 0}})
        .then([this] { showRightAnswerComplete(); })
        .run();
}

void BaseMatchBehavior::showRightAnswerComplete() {
    forEachItem([](Item& item) {
        item.clear();
        // Also makes the items touchable again, which showRight() had stopped.
        item.hideBg();
    });
    for (int index = 0; const Pair& pair : _pairs) {
        const QPointF backing = mRightAnswerBgView->itemBg(index++).topLeft();
        pair.horn->setPosition(backing + _places.answerHorn);
        pair.block->setPosition(backing + _places.answerBlock);
    }
    mRightAnswerBgView->setVisible(true);
    // The fade left the alpha at 0; it comes back only once everything is in its new place.
    _items->setAlpha(1);
}

void BaseMatchBehavior::onReset(const rt::Value& restoreData) {
    FeedbackRound::onReset(restoreData);
    _linker.letGo();
    _linker.takesTouches = true;
    mRightAnswerBgView->setVisible(false);
    _items->setAlpha(1);
    forEachItem([](Item& item) { item.reset(); });
    deal(true);
}

}  // namespace orvel::pointMatching
