#pragma once

#include "orvel/plugins/behavior/ExerciseSceneBehavior.h"
#include "orvel/sceneBehaviors/common/PageTools.h"
#include "orvel/sceneBehaviors/common/Reward.h"

namespace orvel {

/// The base of the families' pages. A reset, which also follows whenever the page is left, ends all
/// steps, locks, sounds of oneSound() and the reward; an override of onReset() calls it first and
/// then has only the looks and its own state to put back.
class PageBehavior : public ExerciseSceneBehavior, protected PageTools {
protected:
    using Call = std::function<void()>;

    ExerciseVO& exercise() const { return *sceneData->exercise; }

    /// Builds mModuleView from the layout, or empty for a page without one, and shows it.
    void showModuleView();

    // The shared buttons, at their places on top of mModuleView.
    plumo::SUSButton::Ptr addSubmitButton(Call onTap);
    plumo::SUSButton::Ptr addShowAnswerButton(Call onTap);
    /// Unless told otherwise it calls reset().
    plumo::SUSButton::Ptr addResetButton(Call onTap = {});

    Reward& reward() { return _reward; }

    void onInit() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    friend class PageView;

    plumo::SUSButton::Ptr addButton(const plumo::SUSButton::Ptr& button, Call onTap);

    Reward _reward;
};

}  // namespace orvel
