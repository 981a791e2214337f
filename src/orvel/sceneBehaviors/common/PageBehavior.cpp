/*
 * Ties the steps, the reward and the page's one sound to the life of the scene, and builds the
 * view with its shared buttons. showModuleView() has to come before any button is added, because
 * addButton() hangs them on mModuleView.
 */
#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel {

void PageBehavior::onInit() {
    ExerciseSceneBehavior::onInit();
    join(pageOf(*mEntity), _life);
    _reward.helper = mSceneHelperPlugin;
}

void PageBehavior::onReset(const rt::Value& restoreData) {
    ExerciseSceneBehavior::onReset(restoreData);
    _reward.clear(_reward.soundOutlastsReset);
    tellOfReset();
}

void PageBehavior::onDestroy() {
    // The steps end before the sounds are stopped, so that no step can answer to the stop.
    _pending.end();
    _reward.clear();
    oneSound().stop();
    ExerciseSceneBehavior::onDestroy();
}

void PageBehavior::showModuleView() {
    mModuleView = createDefaultModuleView();
    // A page without a layout gets an empty container, so that buttons and other children have a
    // parent.
    if (!mModuleView) mModuleView = std::make_shared<plumo::SUContainer>();
    mSceneContentView->addChild(mModuleView);
}

plumo::SUSButton::Ptr PageBehavior::addButton(const plumo::SUSButton::Ptr& button, Call onTap) {
    button->on(rt::events::TRIGGERED, _life, std::move(onTap));
    mModuleView->addChild(button);
    return button;
}

plumo::SUSButton::Ptr PageBehavior::addSubmitButton(Call onTap) {
    return addButton(mSceneHelperPlugin->createSceneCommonComponentItem_submit_btn(false), onTap);
}

plumo::SUSButton::Ptr PageBehavior::addShowAnswerButton(Call onTap) {
    return addButton(mSceneHelperPlugin->createSceneCommonComponentItem_show_answer_btn(false),
                     onTap);
}

plumo::SUSButton::Ptr PageBehavior::addResetButton(Call onTap) {
    // An empty call, which is the default, stands for a plain reset().
    if (!onTap) onTap = [this] { reset(); };
    return addButton(mSceneHelperPlugin->createSceneCommonComponentItem_reset_btn(false), onTap);
}

}  // namespace orvel
