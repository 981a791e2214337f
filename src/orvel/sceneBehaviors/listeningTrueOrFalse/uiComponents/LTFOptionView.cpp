/*
 * Builds a card from a pale sheet, a speaker and the blocks T and F, and judges the choice. A
 * chosen block calls judge(), which locks both blocks, so a second choice has to wait for reset().
 * A wrong choice is marked first, and the other block is revealed after the sound.
 */
#include "orvel/sceneBehaviors/listeningTrueOrFalse/uiComponents/LTFOptionView.h"

#include "orvel/sceneBehaviors/common/utils/Keys.h"

namespace orvel::listeningTrueOrFalse {
namespace {

constexpr double BG_SIZE = 190;
constexpr double BG_ALPHA = 0.5;
constexpr QRectF SPEAKER{65, 14, 60, 60};
constexpr double T_X = 22.5;
constexpr double F_X = 107.85;
constexpr double TF_Y = 100;

}  // namespace

void LTFOptionView::onInit() {
    PageView::onInit();
    addBackground();
    mTView = addBlock(true);
    mFView = addBlock(false);
    addSpeaker();
}

void LTFOptionView::addBackground() {
    const auto sheet = mSceneHelperPlugin->createSceneCommonComponentItem_white_round_scale9_img();
    sheet->setWidth(BG_SIZE);
    sheet->setHeight(BG_SIZE);
    sheet->setAlpha(BG_ALPHA);
    addChild(sheet);
}

TFView::Ptr LTFOptionView::addBlock(bool isT) {
    // T is the key if index 0 of the question is, F if index 1 is.
    const auto block = makeView<TFView>(isT, isKeyAt(*mData, isT ? 0 : 1));
    block->setPosition(isT ? T_X : F_X, TF_Y);
    // The block keeps this closure, so it holds a plain pointer; a shared one would make the block
    // own itself and never be freed.
    block->onChosen = [this, block = block.get()] { judge(*block); };
    addChild(block);
    return block;
}

void LTFOptionView::addSpeaker() {
    const SoundView::Ptr view = makeSoundView();
    // Scales to a width of 60: a view 120 wide gets 0.5.
    view->setScale(SPEAKER.width() / view->width());
    view->setPosition(SPEAKER.topLeft());
    addChild(view);
    _speaker.attach(view, {soundOf(mData->questionStem->soundPath)}, &oneSound());
}

void LTFOptionView::judge(TFView& chosen) {
    if (!_speaker.isPlaying()) oneSound().stop();  // its own sentence goes on
    mTView->setTouchable(false);
    mFView->setTouchable(false);
    if (chosen.isKey) {
        chosen.showRight();
        return playEffect(Effect::CORRECT);
    }
    // Whichever block she did not choose is then the key to reveal.
    const TFView::Ptr other = &chosen == mTView.get() ? mFView : mTView;
    chosen.showWrong();
    steps()
        .hear(Effect::WRONG)
        .then([other] { other->showRightAnswer(); })
        .play(Effect::SHOW_CORRECT)
        .run();
}

void LTFOptionView::reset() {
    soundStop();
    for (const TFView::Ptr& block : {mTView, mFView}) {
        block->setTouchable(true);
        block->showNormal();
    }
}

}  // namespace orvel::listeningTrueOrFalse
