/*
 * Builds a page with a speaker on top, a row of bubbles and a stone below each. Tapping a bubble
 * bursts it, and when the burst is over the stone of a word that is not a key fades in. Bubbles
 * and stones are created in pairs and share an index, which the layout relies on. Only the first
 * question of the exercise is shown.
 */
#include "orvel/sceneBehaviors/phonicspop/PhonicsPopBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::phonicspop {

constexpr double SOUND_Y = 161.5;
constexpr double ABOVE_BUBBLE_Y = 175;
constexpr double BELOW_BUBBLE_Y = 320;
constexpr double STONE_AREA_Y = 500;

void PhonicsPopBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // An exercise without questions still gets its module view and the reset button.
    if (!exercise().questions.empty()) {
        const QuestionVO& question = *exercise().questions.front();
        initQuestion(*question.questionStem);
        for (const QuestionComponentVO::Ptr& component : question.questionComponents)
            addBubbleAndStone(component);
        layOut();
    }
    addResetButton();
}

void PhonicsPopBehavior::initQuestion(const QuestionStemVO& stem) {
    const SoundView::Ptr view = makeSoundView();
    view->setPosition(std::floor((mAppConfigPlugin->sceneContentWidth - view->width()) / 2),
                      SOUND_Y);
    mModuleView->addChild(view);
    // The speaker plays through the page's oneSound() and is hidden when the stem has no sound.
    _speaker.attach(view, {soundOf(stem.soundPath)}, &oneSound());
    view->setVisible(_speaker.sounds().hasSound());
}

void PhonicsPopBehavior::addBubbleAndStone(const QuestionComponentVO::Ptr& component) {
    const auto bubble = mBubbleViews.emplace_back(makeView<BubbleView>(component));
    const auto stone = mStones.emplace_back(makeView<StoneView>(component));
    mModuleView->addChild(bubble);
    mModuleView->addChild(stone);
    // A raw pointer, because a shared one in the bubble's own listener would keep the bubble
    // alive. The stone below can be held by a shared pointer, as it does not refer back to the
    // bubble.
    onRelease(*bubble, _life, [bubble = bubble.get()] { bubble->showRight(); });
    if (!component->isKey)
        bubble->on(BubbleView::BUBBLE_BOOM_COMPLETE, _life, [stone] { stone->fadeIn(); });
}

// The width left over is split into equal gaps, one more than there are bubbles. With a width of
// 1000 and three bubbles of 200 the gap is 400 / 4 = 100, and they start at 100, 400 and 700.
void PhonicsPopBehavior::layOut() {
    double room = mAppConfigPlugin->sceneContentWidth;
    for (const auto& bubble : mBubbleViews)
        room -= bubble->width();
    const double gap = room / double(mBubbleViews.size() + 1);
    const double band = mAppConfigPlugin->sceneContentHeight - STONE_AREA_Y;

    double x = gap;
    for (size_t i = 0; i < mBubbleViews.size(); ++i) {
        BubbleView& bubble = *mBubbleViews[i];
        StoneView& stone = *mStones[i];
        // The first and the last bubble hang high and those between them low, so one or two
        // bubbles are all high.
        const bool isOuter = i == 0 || i + 1 == mBubbleViews.size();
        bubble.setPosition(x, isOuter ? ABOVE_BUBBLE_Y : BELOW_BUBBLE_Y);
        // The stone is centred under its bubble, and in height within the band from STONE_AREA_Y
        // to the bottom.
        stone.setPosition(x + std::floor((bubble.width() - stone.width()) / 2),
                          STONE_AREA_Y + std::floor((band - stone.height()) / 2));
        x += bubble.width() + gap;
    }
}

// The stones are left out here, since each hides itself on a reset.
void PhonicsPopBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    for (const auto& bubble : mBubbleViews)
        bubble->reset();
}

}  // namespace orvel::phonicspop
