/*
 * Runs the exercise from listening to the solved word. Drops on the board decide whether
 * submitting is possible; a submission either blinks the wrong groups and sends them home, or
 * leads to the ending that showing the answer also uses. Delayed work goes through the page's
 * steps, which are cancelled where it would disturb a new state. The toggle selects the question,
 * and the board is rebuilt from it.
 */
#include "orvel/sceneBehaviors/segmentTheWord/SegmentTheWordBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "plumo/UIHelper.h"

namespace orvel::segmentTheWord {

namespace {

using plumo::UIHelper;

constexpr double BUTTON_GAP = 20;

}  // namespace

void SegmentTheWordBehavior::onReady() {
    PageBehavior::onReady();
    // Leaves the board unset, which is why onReset() checks for it.
    if (exercise().questions.empty()) return;
    addBoard();
    showModuleView();
    // The buttons come before the question, since question() asks the toggle.
    addButtons();
    _board->buildQuestion(question());
    onReset({});
}

const QuestionVO& SegmentTheWordBehavior::question() const {
    // The toggle is hidden unless there is a second question to switch to.
    return *exercise().questions[_toggle->isVocabulary() ? 1 : 0];
}

void SegmentTheWordBehavior::addBoard() {
    _soundView = makeSoundView();
    _soundView->on(SoundView::SOUND_VIEW_CLICKED, _life, [this] { onSoundClickedHandler(); });
    _speaker.onStoppedByTap = [this] { playEffect(Effect::DESELECT); };
    _board = makeView<WordBoard>(_soundView);
    _board->on(WordBoard::GROUP_DROPPED, _life, [this] { updateSubmit(); });
    mSceneContentView->addChild(_board);
}

void SegmentTheWordBehavior::addButtons() {
    _submitButton = addSubmitButton([this] { onSubmitHandler(); });
    _showAnswerButton = addShowAnswerButton([this] { onShowAnswerHandler(); });
    addResetButton();

    const auto button = [this](const QString& name) {
        return mViewAssetsBundlePlugin->createComponentItemByName("ResourceLib", name);
    };
    _hintButton = button("BtnHint");
    _toggle = std::make_shared<ToggleButton>(button("BtnLetter"), button("BtnPhonics"));
    _toggle->setVisible(exercise().questions.size() > 1);

    const auto addLeftOf = [this](const auto& neighbour, const auto& view, Call onTap) {
        // With the neighbour at 600 and a hint button 80 wide, the hint stands at 600 - 80 - 20 =
        // 500 and the toggle at 400. The hint must be placed first, as the toggle is measured from
        // it.
        view->setPosition(neighbour->x() - _hintButton->width() - BUTTON_GAP, neighbour->y());
        view->on(rt::events::TRIGGERED, _life, std::move(onTap));
        mModuleView->addChild(view);
    };
    addLeftOf(_showAnswerButton, _hintButton, [this] { onShowTipHandler(); });
    addLeftOf(_hintButton, _toggle, [this] { onSwitchMode(); });
}

void SegmentTheWordBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    if (!_board) return;
    _board->reset(pageOptions().isOn("isOptionShuffle"));
    loadSpeaker(BEFORE_ANSWER);
    // Only key letters have tips, so without a key component there is nothing to hint at.
    _hintButton->setVisible(
        std::ranges::any_of(question().questionComponents, &QuestionComponentVO::isKey));
    UIHelper::btnEnable(_hintButton.get());
    // Enabled by a wrong submission.
    UIHelper::btnDisable(_showAnswerButton.get());
    _submitButton->setVisible(true);
    updateSubmit();
}

void SegmentTheWordBehavior::loadSpeaker(StemSound which) {
    const QStringList paths = question().questionStem->resources.value_or(ResourcesVO()).soundPaths;
    // The stem needs exactly two sounds, as `which` is an index into them; with any other number
    // the speaker gets none.
    _speaker.attach(_soundView, {paths.size() == 2 ? soundOf(paths[which]) : nullptr}, &oneSound());
}

void SegmentTheWordBehavior::onSoundClickedHandler() {
    _board->stopDragSound();
    if (!_speaker.sounds().hasSound()) oneSound().stop();
}

void SegmentTheWordBehavior::updateSubmit() {
    const bool isFull = _board->answerBar().isFinish();
    shellui::setUsable(_submitButton, isFull);
}

void SegmentTheWordBehavior::onSubmitHandler() {
    // A submission while a letter is held is ignored, so the answer is not judged in the middle of
    // a drag.
    if (_board->isHeld()) return;
    // Blocks a second submission; updateSubmit() decides when the button is usable again.
    UIHelper::btnDisable(_submitButton.get());
    const std::vector<LetterGroup*> wrong = _board->answerBar().getWrongBox();
    if (!wrong.empty()) return showUnCorrect(wrong);

    disableHelp();
    // The board takes no input while the sound plays, so the judged answer stays in place.
    _board->input = WordBoard::Input::None;
    steps()
        .hear(Effect::CORRECT, PageSteps::WhenCut::GoOn)
        .then([this] { onCorrectSoundComplete(); })
        .run();
}

void SegmentTheWordBehavior::showUnCorrect(const std::vector<LetterGroup*>& wrong) {
    UIHelper::btnEnable(_showAnswerButton.get());
    // Copies the list, as the steps run after this method has returned. The pointers are still
    // borrowed, so the groups must live until the steps end or are cancelled.
    const auto showWrong = [wrong](bool isShown) {
        for (LetterGroup* group : wrong)
            isShown ? group->wrong() : group->empty();
    };
    const auto sendHome = [this, wrong] {
        for (LetterGroup* group : wrong)
            _board->sendHome(*group);
    };
    steps().lockApp().wrongBlinkTryAgain(showWrong).then(sendHome).run();
}

void SegmentTheWordBehavior::disableHelp() {
    UIHelper::btnDisable(_showAnswerButton.get());
    UIHelper::btnDisable(_hintButton.get());
}

// Cancelling also drops a pending sendHome, which would otherwise pull groups out of the word just
// shown.
void SegmentTheWordBehavior::onShowAnswerHandler() {
    // A finger that rested on the button gets through the lock of a blink.
    cancelSteps();
    disableHelp();
    onCorrectSoundComplete();
}

void SegmentTheWordBehavior::onCorrectSoundComplete() {
    playEffect(Effect::SHOW_CORRECT);
    _submitButton->setVisible(false);
    _board->showWord();
    // The sound with the answer replaces the earlier one before play() is called.
    loadSpeaker(WITH_ANSWER);
    _speaker.play();
}

void SegmentTheWordBehavior::onShowTipHandler() {
    UIHelper::btnDisable(_hintButton.get());
    _board->showTip();
    // Asks the board again, since showing tips may change what lies in the row.
    updateSubmit();
}

void SegmentTheWordBehavior::onSwitchMode() {
    // Pending steps may hold pointers to the groups that the board is about to replace.
    cancelSteps();
    // Switched before the rebuild, because question() reads the toggle.
    _toggle->setVocabulary(!_toggle->isVocabulary());
    _board->buildQuestion(question());
    reset();
}

}  // namespace orvel::segmentTheWord
