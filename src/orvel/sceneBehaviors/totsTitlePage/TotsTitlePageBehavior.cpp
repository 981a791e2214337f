/*
 * Builds a tappable picture from the first question and lets a toggle show its markers. A moving
 * figure, the timer and a reset end the hint by unselecting the toggle, and rely on its CHANGE
 * event to reach onToggled(), where the markers are hidden.
 */
#include "orvel/sceneBehaviors/totsTitlePage/TotsTitlePageBehavior.h"

#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"

namespace orvel::totsTitlePage {
namespace {

using Page = TotsTitlePageBehavior;

constexpr double HINT_SECONDS = 3;
constexpr size_t FEWEST_MARKERS = 2;

}  // namespace

void Page::onReady() {
    PageBehavior::onReady();
    if (!exercise().questions.empty()) addPicture(*exercise().questions.front());
    showModuleView();
    _hintToggle = mModuleView->getItem<plumo::SUFCheck>("hideAndShowBtn");
    _hintToggle->on(rt::events::CHANGE, _life, [this] { onToggled(); });
}

void Page::addPicture(const QuestionVO& question) {
    const auto picture =
        MainArmature::of(*mViewAssetsBundlePlugin, question.questionStem->imagePath);
    // Without a picture _player stays empty, so its other uses have to test it first.
    if (!picture.armature) return;
    std::vector<SoundObject::Ptr> sounds;
    for (const QuestionComponentVO::Ptr& component : question.questionComponents)
        sounds.push_back(soundOf(component->soundPath));
    // One sound still gets two markers, for "mc-2" and "mc-3".
    _player.emplace(picture.armature, sounds, makeMarkers(std::max(sounds.size(), FEWEST_MARKERS)));
    _player->onPlayStart = [this] { _hintToggle->setSelected(false); };
    picture.showBackgroundOn(*mSceneContentView);
    mSceneContentView->addChild(picture.armature->display());
}

std::vector<HintView::Ptr> Page::makeMarkers(size_t count) const {
    std::vector<HintView::Ptr> markers;
    while (markers.size() < count)
        markers.push_back(std::make_shared<HintView>(
            mViewAssetsBundlePlugin->createComponentItemByName<rt::MovieClip>(
                sceneData->moduleData->uiName, "hintMC", false)));
    return markers;
}

void Page::onToggled() {
    // Drops the wait of an earlier hint, which would otherwise cut a new one short.
    cancelSteps();
    if (_player) _hintToggle->isSelected() ? _player->showTip() : _player->hideTip();
    if (!_hintToggle->isSelected()) return;
    mSceneHelperPlugin->playSoundEffect_hint();
    // The markers would blink for 3.5 s, so this ends them after the eighth flip, at 2.8 s, and
    // before the ninth, at 3.15 s.
    steps().wait(HINT_SECONDS).then([this] { _hintToggle->setSelected(false); }).run();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _hintToggle->setSelected(false);
    if (_player) _player->stop();
}

void Page::onDestroy() {
    _player.reset();
    PageBehavior::onDestroy();
}

}  // namespace orvel::totsTitlePage
