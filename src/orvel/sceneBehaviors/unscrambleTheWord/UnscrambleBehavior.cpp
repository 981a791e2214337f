/*
 * Runs the part of an ordering page that does not depend on the kind of pieces. onReady() builds
 * the stem, the subclass's pieces and a hidden answer panel from the first component of the first
 * question. A submitted answer goes through judge() to markPieces(); a right one gets the
 * checkmark and a sound before showAnswer() swaps the pieces for the panel.
 */
#include "orvel/sceneBehaviors/unscrambleTheWord/UnscrambleBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::unscrambleTheWord {

void UnscrambleBehavior::onReady() {
    FeedbackRound::onReady();
    showModuleView();
    addSubmitAndShowAnswer();
    addResetButton();
    addCheckmark(*mModuleView, false);
    const auto& questions = exercise().questions;
    // Without a component there is no stem, panel or pieces, which is why onReset() checks _stem.
    if (questions.empty() || questions.front()->questionComponents.empty()) return;

    _stem = makeView<common::QuestionView>(questions.front()->questionStem);
    mModuleView->addChild(_stem);

    const QuestionComponentVO& component = *questions.front()->questionComponents.front();
    // The pieces are built before setUpPanel() runs, so the panel is added after them and lies in
    // front.
    setUpPanel(buildPieces(component.text), component);
}

void UnscrambleBehavior::setUpPanel(const QString& answer, const QuestionComponentVO& component) {
    _panel = mModuleView->getItem<plumo::SUContainer>(_panelName);
    _panel->setVisible(false);
    mModuleView->addChild(_panel);
    const auto field = _panel->getItem<rt::TextField>("answerTF");
    field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    field->setAutoScale(true);
    field->setText(answer);

    const SoundObject::Ptr sound =
        component.resources ? soundOf(component.resources->soundPaths.value(0)) : nullptr;
    // A panel without a sound takes no touches, so the handler below has nothing to toggle.
    _panel->setTouchable(sound != nullptr);
    onRelease(*_panel, _life, [this, sound] {
        if (oneSound().toggle(sound)) _stem->stopImage();
    });
}

bool UnscrambleBehavior::judge() {
    _stem->stopAll();
    return markPieces();
}

void UnscrambleBehavior::showCorrect() {
    const QPointF place = checkmarkPlace();
    mCheckmarkMovie->setPosition(place);
    showCheckmark();
    // The answer waits for the sound, so the pupil first sees the marked pieces with the
    // checkmark.
    steps()
        .lockApp()
        .hear(Effect::CORRECT, PageSteps::WhenCut::GoOn)
        .then([this] { showAnswer(true); })
        .run();
}

void UnscrambleBehavior::showAnswer(bool) {
    _stem->stopAll();
    playEffect(Effect::SHOW_CORRECT);
    // The pieces close first, because the panel takes their room.
    closePieces();
    _panel->setVisible(true);
}

void UnscrambleBehavior::onReset(const rt::Value& restoreData) {
    FeedbackRound::onReset(restoreData);
    if (!_stem) return;
    resetPieces();
    enableSubmit(false);  // a piece that was let go may have filled the answer
    _panel->setVisible(false);
}

}  // namespace orvel::unscrambleTheWord
