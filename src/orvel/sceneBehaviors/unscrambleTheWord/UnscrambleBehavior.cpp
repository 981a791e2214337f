#include "orvel/sceneBehaviors/unscrambleTheWord/UnscrambleBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"

namespace orvel::unscrambleTheWord {

using plumo::UIHelper;

void UnscrambleBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    const auto& questions = exercise().questions;
    if (questions.empty() || questions.front()->questionComponents.empty()) return;

    _submitButton = addSubmitButton([this] { submit(); });
    addResetButton();
    _showAnswerButton = addShowAnswerButton([this] { onShowAnswer(); });
    enableSubmit(false);
    UIHelper::btnDisable(_showAnswerButton.get());
    _stem = makeView<common::QuestionView>(questions.front()->questionStem);
    mModuleView->addChild(_stem);

    const QuestionComponentVO& component = *questions.front()->questionComponents.front();
    const QString answer = buildPieces(component.text);
    _checkmark = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_movie();
    mModuleView->addChild(_checkmark);
    setUpPanel(answer, component);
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
    _panel->setTouchable(sound != nullptr);
    onRelease(*_panel, _life, [this, sound] {
        if (oneSound().toggle(sound)) _stem->stopImage();
    });
}

void UnscrambleBehavior::enableSubmit(bool isEnabled) {
    (isEnabled ? UIHelper::btnEnable : UIHelper::btnDisable)(_submitButton.get());
}

void UnscrambleBehavior::submit() {
    if (isHeld()) return;
    --_triesLeft;
    _stem->stopAll();
    enableSubmit(false);
    judge() ? praise() : letTryAgain();
}

void UnscrambleBehavior::praise() {
    closeButtons();
    if (_triesLeft >= 0) {
        _checkmark->setPosition(checkmarkPlace().x(), checkmarkPlace().y());
        steps().watch(_checkmark).run();
    }
    steps()
        .lockApp()
        .hear(Effect::CORRECT, PageSteps::WhenCut::GoOn)
        .then([this] { showRightAnswer(); })
        .run();
}

void UnscrambleBehavior::letTryAgain() {
    steps()
        .lockApp()
        .wrongBlinkTryAgain([this](bool isShown) { showWrongPieces(isShown); })
        .then([this] { UIHelper::btnEnable(_showAnswerButton.get()); })
        .then([this] { sendBack(); })
        .run();
}

void UnscrambleBehavior::closeButtons() {
    _submitButton->setVisible(false);
    UIHelper::btnDisable(_showAnswerButton.get());
}

void UnscrambleBehavior::onShowAnswer() {
    // A finger that rested on the button gets through the lock of a blink.
    cancelSteps();
    closeButtons();
    _stem->stopAll();
    showRightAnswer();
}

void UnscrambleBehavior::showRightAnswer() {
    playEffect(Effect::SHOW_CORRECT);
    closePieces();
    _panel->setVisible(true);
}

void UnscrambleBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    if (!_stem) return;
    _triesLeft = MAX_TRY_TIMES;
    resetPieces();
    _checkmark->setVisible(false);
    _panel->setVisible(false);
    _submitButton->setVisible(true);
    enableSubmit(false);
    UIHelper::btnDisable(_showAnswerButton.get());
}

}  // namespace orvel::unscrambleTheWord
