/*
 * Builds one story page and joins its buttons to a StoryTimeView. The mode picks one of two button
 * sets, one with reading controls and one for turning pages within a group, and hides the other.
 * Commands run from the buttons to the view, while the view's PLAY_STATE_CHANGED runs back to set
 * the play toggle. A page turn goes out by scene index through the scene helper.
 */
#include "orvel/sceneBehaviors/storyTimeV2/SuperStoryTimeBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/transition/SwitchTransitionPlugin.h"
#include "orvel/sceneBehaviors/storyTimeV2/StoryTimeExtraDataNameConst.h"

namespace orvel::storyTimeV2 {

using Page = SuperStoryTimeBehavior;

constexpr double PAGE_TURN_SECONDS = 1;

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _buttons = mModuleView->getItem<plumo::SUContainer>(isAutoPlay() ? "autoPlayCtn" : "readCtn");
    mModuleView->getItem(isAutoPlay() ? "readCtn" : "autoPlayCtn")->setVisible(false);
    // Either call must set mPlayAndPauseBtn before the next line uses it. The handlers look up
    // mStoryTimeView only when they run, so they can be wired before initStory makes it.
    isAutoPlay() ? initAutoPlayButtons() : initReadButtons();
    mPlayAndPauseBtn->on(rt::events::CHANGE, _life, [this] { onPlayToggleChanged(); });
    initStory();
    if (sceneData->answer) sceneData->answer->isFinished = true;
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mAppViewPlugin->clearLockView();
    mStoryTimeView->reset();
    mStoryTimeView->setTouchable(true);
    // Null in auto play, where no such toggle is fetched.
    if (mHideAndShowTipBtn) mHideAndShowTipBtn->setSelected(false);
}

bool Page::isAutoPlay() const {
    // The mode outlasts the book that has set it, and only a group has pages to turn.
    using Mode = StoryTimeExtraDataNameConst;
    const rt::Value mode = sceneData->moduleData->extraData.read(Mode::STORY_TIME_MODE);
    return sceneData->sceneGroup && mode == Mode::STORY_TIME_MODE_AUTO_PLAY;
}

rt::DisplayObject::Ptr Page::onTap(const QString& item, Call call) {
    const rt::DisplayObject::Ptr button = _buttons->getItem(item);
    button->on(rt::events::TRIGGERED, _life, std::move(call));
    return button;
}

void Page::initReadButtons() {
    mPlayAndPauseBtn = _buttons->getItem<rt::Toggle>("playAndPauseBtn");
    mHideAndShowTipBtn = _buttons->getItem<rt::Toggle>("hideAndShowTipBtn");
    onTap("nextBtn", [this] { mStoryTimeView->playNextDialog(); });
    onTap("resetPlayBtn", [this] { mStoryTimeView->stop(); });
    onTap("hideAndShowTipBtn", [this] {
        // The tap has not yet turned it over.
        mStoryTimeView->updateAllVisibleControlBonesVisible(mHideAndShowTipBtn->isSelected());
    });
}

void Page::initAutoPlayButtons() {
    mPlayAndPauseBtn = _buttons->getItem<rt::Toggle>("playAndPauseBtn_2");
    const SceneData* previous = sceneData->preSceneDataOfGroup();
    const SceneData* next = sceneData->nextSceneDataOfGroup();
    // A missing neighbour hides its button: on the last of three pages next is null, so the
    // previous and home buttons show and the next one does not.
    onTap("preOneBtn", [this, previous] { turnTo(previous); })->setVisible(previous);
    onTap("nextOneBtn", [this, next] { turnTo(next); })->setVisible(next);
    onTap("homePageBtn", [this] {
        mSceneHelperPlugin->requestGotoTargetScene(0);
    })->setVisible(!next);
}

void Page::initStory() {
    mStoryTimeView = makeView<StoryTimeView>(mAppConfigPlugin->sceneContentWidth,
                                             mAppConfigPlugin->sceneContentHeight);
    mStoryTimeView->setExerciseVO(sceneData->exercise);
    mStoryTimeView->on(StoryTimeView::PLAY_STATE_CHANGED, _life,
                       [this] { mPlayAndPauseBtn->setSelected(mStoryTimeView->isPlaying()); });
    // At index 0 the story lies beneath the buttons.
    mModuleView->addChildAt(mStoryTimeView, 0);
}

// Reads the toggle's new state, where selected means play. A completed story starts over;
// otherwise it goes on from where it stands.
void Page::onPlayToggleChanged() {
    if (!mPlayAndPauseBtn->isSelected()) return mStoryTimeView->pause();
    mStoryTimeView->isPlayingComplete() ? mStoryTimeView->play() : mStoryTimeView->resumePlay();
}

void Page::turnTo(const SceneData* page) {
    if (!page) return;
    // The temporary transition has to be set before the scene is requested.
    mSceneSwitchTransitionPlugin->useTempSwitchTransition(
        {.name = SwitchTransionType::COVER, .duration = PAGE_TURN_SECONDS}, true);
    mSceneHelperPlugin->requestGotoTargetScene(page->index);
}

}  // namespace orvel::storyTimeV2
