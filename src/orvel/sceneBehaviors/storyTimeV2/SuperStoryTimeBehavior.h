#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"
#include "runtime/controls/Toggle.h"

namespace orvel::storyTimeV2 {

/// A page of a story, to watch and to touch. It counts as finished as soon as it is built.
class SuperStoryTimeBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    bool isAutoPlay() const;
    void initReadButtons();
    void initAutoPlayButtons();
    void initStory();
    rt::DisplayObject::Ptr onTap(const QString& item, Call call);
    void onPlayToggleChanged();
    void turnTo(const SceneData* page);

    StoryTimeView::Ptr mStoryTimeView;
    /// Those of its mode.
    plumo::SUContainer::Ptr _buttons;
    std::shared_ptr<rt::Toggle> mPlayAndPauseBtn;
    /// Only in read mode.
    std::shared_ptr<rt::Toggle> mHideAndShowTipBtn;
};

}  // namespace orvel::storyTimeV2
