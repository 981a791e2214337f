/*
 * Lays out one question and passes control from its pictures to its words. The words wait hidden
 * at the right edge until the pictures report NEXT_STEP. When the words of a first question are
 * done, the whole view moves up and announces NEXT_QUESTION. A reset replaces both option
 * containers but keeps the speaker.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/LACQuestionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndChoose {
namespace {

using Items = ItemsContainerView;
using plumo::UIHelper;

constexpr double SOUND_BASE_X = 130;
constexpr double BASE_X = 289;
constexpr double WORDS_BASE_X = 548;
/// Of its pictures, when it is done.
constexpr double FIRST_QUESTION_Y = 169;

}  // namespace

void LACQuestionView::onInit() {
    PageView::onInit();
    addOptions();
    mSoundContainer = makeView<SoundContainerView>(mQuestionVO);
    mSoundContainer->setX(SOUND_BASE_X);
    addChild(mSoundContainer);
}

void LACQuestionView::addOptions() {
    const double pageHeight = mAppConfigPlugin->sceneContentHeight;
    mPictures = makeView<SkeletonsContainerView>(mQuestionVO->questionComponents);
    // Centred by the height of a picture: on a page 585 high the row starts at (585 - 145) / 2 =
    // 220.
    mPictures->setPosition(BASE_X,
                           UIHelper::half(pageHeight - SkeletonItemView::SKELETON_BASE_WIDTH));
    mPictures->on(SkeletonsContainerView::NEXT_STEP, _life, [this] { slideWordsIn(); });
    // The fixed indices put new options back beneath the speaker, which is still there on a reset.
    addChildAt(mPictures, 0);

    mWords = makeView<WordsContainerView>(mQuestionVO->questionComponents);
    mWords->setPosition(mAppConfigPlugin->sceneContentWidth,
                        UIHelper::half(pageHeight - mWords->height()));
    mWords->setVisible(false);  // a wide screen would show where they wait
    // The second question has nothing to make room for, so it stays where it is.
    if (mIsFirstQuestion)
        mWords->on(WordsContainerView::COMPLETE_QUESTION, _life, [this] { moveUp(); });
    addChildAt(mWords, 1);
}

void LACQuestionView::slideWordsIn() {
    mWords->setVisible(true);
    // Takes as long as the growth of the right picture, which begins with the same event.
    steps().tween(mWords, Items::MOVE_SECONDS, {{"x", WORDS_BASE_X}}, Items::EASING).run();
}

void LACQuestionView::moveUp() {
    // The target is chosen so that the pictures, not the view, end at 169: if they sit at 220
    // inside the view, it moves to -51. The event waits for the end of the move, so the next
    // question appears in cleared space.
    steps()
        .tween(rt::shared(this), Items::MOVE_SECONDS, {{"y", FIRST_QUESTION_Y - mPictures->y()}},
               Items::EASING)
        .then([this] { dispatchEventWith(NEXT_QUESTION); })
        .run();
}

// Tries, states and orders live in the containers, so new ones start afresh. Place and visibility
// of the question itself are left to the page.
void LACQuestionView::reset() {
    stopSound();
    mPictures->removeFromParent(true);
    mWords->removeFromParent(true);
    addOptions();
}

}  // namespace orvel::listenAndChoose
