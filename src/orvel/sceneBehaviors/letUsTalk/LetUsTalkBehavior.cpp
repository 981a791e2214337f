/*
 * Puts a story view behind the layout's buttons and starts or stops it with them. Both buttons,
 * the first setup and a reset go through setPlaying(), so the view and the visible button change
 * together.
 */
#include "orvel/sceneBehaviors/letUsTalk/LetUsTalkBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel::letUsTalk {

void LetUsTalkBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mMainMovie = makeView<LetUsTalkView>(mAppConfigPlugin->sceneContentWidth,
                                         mAppConfigPlugin->sceneContentHeight);
    mMainMovie->setExerciseVO(sceneData->exercise);
    // Index 0 is the bottom of the layout, so the buttons stay above the story.
    mModuleView->addChildAt(mMainMovie, 0);

    mPlayBtn = mModuleView->getItem("play_btn");
    mStopBtn = mModuleView->getItem("stop_btn");
    mPlayBtn->on(rt::events::TRIGGERED, _life, [this] { setPlaying(true); });
    mStopBtn->on(rt::events::TRIGGERED, _life, [this] { setPlaying(false); });
    // Needs the view and both buttons, hence it comes last.
    setPlaying(false);
}

void LetUsTalkBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    setPlaying(false);
}

void LetUsTalkBehavior::setPlaying(bool isPlaying) {
    isPlaying ? mMainMovie->play() : mMainMovie->stop();
    mPlayBtn->setVisible(!isPlaying);
    mStopBtn->setVisible(isPlaying);
}

}  // namespace orvel::letUsTalk
