/*
 * Walks the pupil through the exercise queue and takes her answers to the host. initialize()
 * starts at the current index, nextExercise() moves on by one, and after the last exercise it
 * hands over to the application's commit. On the way an exercise gets its record through
 * checkRecordStatus() and processResult(), and the buttons, panels and explanation hang on the
 * common skin and the pop-up delegate. Late callbacks are held back by lifetimes: _exerciseLife
 * restarts with a new exercise or the report, while _life lasts until destroy(). The order matters
 * in a commit: Finish is locked first and released when nothing is under way or the commit has
 * failed.
 */
#include "praxo/common/LearningBaseController.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "praxo/common/view/ExitConfirmPanel.h"
#include "praxo/common/view/ExplainPanel.h"
#include "praxo/common/view/MsgConfirmPanel.h"
#include "praxo/common/view/ReportPanel.h"
#include "runtime/display/LastTap.h"

using rt::Value;
using shellui::UIHelper;

namespace praxo {

namespace {

using Message = LearningMessageConst;

constexpr double BUTTONS_ABOVE_EDGE = 20;
constexpr double KIDS_RA_REPORT_LIFT = 30;
constexpr quint32 VEIL_COLOR = 0xFFFFFF;
constexpr double VEIL_ALPHA = 0.4;
constexpr qint64 FORCE_NEXT_DELAY = 1000;  // ms

// A titleFunction in the config goes first. Otherwise the title takes the first two words of the
// unit name: "Unit 3 Animals" with package "Words" gives "Unit 3 > Words". value() yields an empty
// string for a word that is not there, so a shorter unit name does no harm.
QString titleOf(const learning::ExercisePackage& package, const LearningConfig& config) {
    if (config.titleFunction)
        return config.titleFunction(Value::object({{"name", package.name},
                                                   {"unit_name", package.unit_name},
                                                   {"package_name", package.package_name}}));
    const QStringList unit = package.unit_name.split(' ');
    const QString name = package.package_name == "error bank" ? "错题库" : package.package_name;
    return unit.value(0) + " " + unit.value(1) + " > " + name;
}

}  // namespace

LearningBaseController::LearningBaseController(LearningBaseApp& app)
    : _app(app), _status(app.status()) {}

void LearningBaseController::initialize() {
    _app.learningsLoader().clearPreExerciseRes();
    setTitle();
    startExercise();
}

void LearningBaseController::setTitle() {
    if (const auto title = txtTitle())
        title->setText(titleOf(_status.currentPackage(), _app.LearningCfg()));
}

// Steps back by one because nextExercise() steps forward again: index 4 becomes 3, then 4. For the
// first exercise the index is set to -1 and stays there while nextExercise() waits for a
// background load, so code that runs in between must not use it to fetch an exercise.
void LearningBaseController::startExercise() {
    _status.setCurtExeIndex(_status.curtExeIndex() - 1);
    nextExercise();
}

void LearningBaseController::nextExercise() {
    hideExplainBtn();
    LearningsLoader& loader = _app.learningsLoader();
    // While a background load runs, nothing has been moved yet, so the whole method can simply run
    // again when it ends. The binding to _life keeps it from running on a destroyed controller.
    if (loader.doingBackgroundLod())
        return loader.waitForBackgroundLoad(_life.bind([this] { nextExercise(); }));
    if (!_status.hasNext()) return commitResult();

    _status.setCurtExeIndex(_status.curtExeIndex() + 1);
    // Set before the log entry below, as exercise() reads through _curtExe.
    _curtExe = _status.getCurtExe();
    _app.logstashProxy().updateExerciseStep(
        LearningsConst::EVT_NEXT_EXERCISE,
        Value::object({{"exercise_id", exercise().code}, {"module", _curtExe->module()}}));
    beforeDoExercise(_status.getCurtExe());
}

// Example with three exercises that all fail: the first two go on to the next, and the third, with
// no result recorded, abandons the run with a message. Had the first one left a result, the third
// would go to nextExercise(), which finds no next one and commits.
void LearningBaseController::passOver(const QString& fault) {
    _app.logger().error("exercise {0} ({1}) is skipped: {2}",
                        {exercise().code, _curtExe->module(), fault});
    hideButtons();
    const bool nothingWasPlayed = !_status.hasNext() && _status.results().empty();
    nothingWasPlayed ? _app.abandonRun(LearningsConst::MSG_EXERCISE_DATA_ERROR) : nextExercise();
}

void LearningBaseController::preExercise() {
    if (_status.curtExeIndex() == 0) return;
    _status.setCurtExeIndex(_status.curtExeIndex() - 1);
    beforeDoExercise(_status.getCurtExe());
}

// Restarting _exerciseLife cuts off the callbacks of the exercise before. The current answer is
// the one recorded at this index, so a pupil who comes back finds her earlier record. An unsent
// answer of the former exercise is forgotten here, and resendSubjectiveExe() can no longer send
// it.
void LearningBaseController::doExercise(const ExerciseQueueCell::Ptr& cell) {
    _exerciseLife.restart();
    _unsentSubjective = {};
    _startTime = rt::clock().runTime();
    _curtExe = cell;
    _currentAnswer = _status.getAnswerAt(_status.curtExeIndex());
    if (_app.isExternalData() && btnForceNext()) offerForceNext();
}

// Runs again for a new exercise on the same button. Restarting _forceNextLife drops the former
// timer and listener, otherwise one tap would call the handler several times.
void LearningBaseController::offerForceNext() {
    const auto button = btnForceNext();
    _forceNextLife.restart();
    button->setVisible(_status.hasNext());
    button->setTouchable(false);
    if (!button->parent()) toolbarSkin().addChild(button);
    // The button ignores touches for the first 1000 ms, so a quick second tap after a skip does
    // not skip the next exercise too.
    rt::clock().after(FORCE_NEXT_DELAY, _forceNextLife, [button] { button->setTouchable(true); });
    button->on(rt::events::TRIGGERED, _forceNextLife, [this] {
        btnForceNext()->setTouchable(false);
        btnNextClickHandler();
    });
}

// createNewRecord() may return null, as the base version does. The current answer is then null as
// well, so callers must check it before use. A new record is stored in the results at once, before
// anything has been filled in.
void LearningBaseController::checkRecordStatus() {
    _currentAnswer = _status.getAnswerAt(_status.curtExeIndex());
    if (_currentAnswer) return;
    _currentAnswer = createNewRecord();
    if (_currentAnswer) _currentAnswer->setExerciseData(_curtExe);
    _status.setAnswerAt(_status.curtExeIndex(), _currentAnswer);
}

// The time is overwritten and not added up: with a start at 5000, a call at 12000 notes 7000 and a
// later one at 15000 notes 10000. A start time of -1 means that no exercise has begun, and then no
// time is noted.
void LearningBaseController::processResult() {
    checkRecordStatus();
    if (_currentAnswer && _startTime >= 0)
        _currentAnswer->statistics().spendTime = double(rt::clock().runTime() - _startTime);
}

void LearningBaseController::dropRecord() {
    _currentAnswer = nullptr;
    _status.setAnswerAt(_status.curtExeIndex(), nullptr);
}

// Does nothing while the exit panel is open or once the answers are sent or on their way.
// onExitConfirmed() runs before the commit, so what an override records there is still sent.
void LearningBaseController::askToLeave() {
    if (_doingExitConfirm || !_app.isOpen()) return;
    onExitPanelOpening();
    showExitPanel([this](const QString& choice) {
        if (choice == ExitConfirmPanel::CHOICE_CONTINUE) return onExitCancelled();
        onExitConfirmed();
        commitResult(AfterCommit::Leave);
    });
}

void LearningBaseController::commitResult(AfterCommit then) {
    // Locked before the application is called, so that a second tap on Finish cannot start another
    // commit. The lock stays on while the answers are under way; onCommitFaildHandler() or
    // destroy() releases it.
    _finishLock = rt::TouchLock(btnComplete());
    _app.commitResult(then);
    // A test that is not complete sends nothing.
    if (_app.isOpen()) _finishLock.release();
}

// Unlocks Finish and, on the last exercise, shows it again so that the pupil can retry.
void LearningBaseController::onCommitFaildHandler(const Value& failure) {
    tellFailure(failure);
    _finishLock.release();
    // Finish would lie over Check, and end the run without the answer that waits for it.
    if (!_status.hasNext() && !_isCheckOffered) offerButton(btnComplete(), true);
    _app.platform().closeWaiting();
}

void LearningBaseController::tellFailure(const Value& failure) {
    if (!PlatformFailure::of(failure)->hasShowMsgPanel)
        _app.showMessage(LearningsConst::COMMIT_ERROR_MSG);
}

// The callbacks are bound to _life and not to _exerciseLife, so the waiting sign is closed even if
// the exercise has been left by then. On failure closing it is up to
// onCommitSubjectiveFailedHandler(), which an override must keep up.
void LearningBaseController::commitSubjectiveExe(const Value& record,
                                                 std::function<void(const Value&)> onSuccess) {
    _unsentSubjective = {};
    _app.platform().showWaiting();
    _app.platform().message2platform(Message::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE, record,
                                     _life.bind([this, onSuccess](const Value& result) {
                                         _app.platform().closeWaiting();
                                         if (onSuccess) onSuccess(result);
                                     }),
                                     _life.bind([this, record](const Value& failure) {
                                         // A declined answer is not kept, since sending the same
                                         // record again would be pointless. Any other failure
                                         // leaves it for resendSubjectiveExe().
                                         if (!PlatformFailure::of(failure)->isDeclined)
                                             _unsentSubjective = record;
                                         onCommitSubjectiveFailedHandler(failure);
                                     }));
}

// The record is taken out as it is sent, so a second call sends nothing. No callbacks are passed:
// the outcome is not followed up.
void LearningBaseController::resendSubjectiveExe() {
    if (!_unsentSubjective.isNone())
        _app.platform().message2platform(Message::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE,
                                         std::exchange(_unsentSubjective, {}));
}

// Asks only when the exercise's status is UPLOADED. Any choice but No sends. If the exercise is
// left while the panel is open, neither function runs.
void LearningBaseController::sendUnlessDeclined(std::function<void()> send,
                                                std::function<void()> onDeclined) {
    if (_curtExe->subjectiveStatus() != learning::SubjectiveStatus::UPLOADED) return send();
    showMsgPanel("You have already sent your answers. Do you want to send again?",
                 _exerciseLife.bind([send, onDeclined](const QString& choice) {
                     choice == MsgConfirmPanel::CHOICE_NO ? onDeclined() : send();
                 }));
}

// When the teacher has marked the exercise already, a retry cannot succeed, so Next is offered
// whichever way the pupil answers; Yes also leads to the reports. Other failures, and those with a
// panel of their own, go to tellFailure() and leave the buttons as they are.
void LearningBaseController::onCommitSubjectiveFailedHandler(const Value& failure) {
    _app.platform().closeWaiting();
    const auto cause = PlatformFailure::of(failure);
    const bool isMarked = cause->reason == LearningsConst::REASON_MARKED;
    if (!isMarked || cause->hasShowMsgPanel) return tellFailure(failure);
    _app.platform().message2platform(Message::A2P_LEARN_SHOW_YES_NO_PANEL, {},
                                     _life.bind([this](const Value&) {
                                         offerNext(true);
                                         btnReportsClickHandler();
                                     }),
                                     _life.bind([this](const Value&) { offerNext(true); }));
}

void LearningBaseController::btnReportsClickHandler() {
    _app.platform().message2platform(
        Message::A2P_LEARN_SHOW_PARENT_CONFIRM, {}, _life.bind([this](const Value& mayGoOn) {
            if (mayGoOn.toFlag())
                _app.platform().message2platform(Message::A2P_LEARN_GET_REPORTS_URL);
        }));
}

// Ends the callbacks of the last exercise and its sounds before the panel opens, so nothing of it
// can bring a button back over the report. The waiting sign closes last, when the panel is in
// place.
void LearningBaseController::showReport(const Value& report) {
    _exerciseLife.restart();
    stopSounds();
    hideButtons();
    hideExplainBtn();
    showReportPanel(report, [this](const QString& choice) { onReportClosed(choice); });
    _app.platform().closeWaiting();
}

void LearningBaseController::showReportPanel(const Value& report, ChoicePanel::Callback callback) {
    _app.platform().message2platform(Message::A2P_LEARN_SHOW_REPORT_PANEL);
    const bool isReadAloud = _app.doRAExercise;
    const auto panel = _app.uiFactory().createComponetByName<ReportPanel>(
        isReadAloud ? LearningsConst::REPORT_PANEL_FOR_RA : LearningsConst::REPORT_PANEL);
    panel->initData(report, _status.isSubjectivePackage(), _app.isTeens());
    if (isReadAloud)
        panel->updateForRa(_app.failedWords, _app.LearningCfg().score_style["panel"].text());
    playEffectSnd(LearningsConst::SND_COMPELTE);
    showPanel(panel, std::move(callback));
    // Moved only after showPanel(), from the position that it has by then: a y of 100 becomes 70.
    if (isReadAloud && _app.appType() == LearningsMapping::TYPE_KIDS)
        panel->setY(panel->y() - KIDS_RA_REPORT_LIFT);
}

// Registering leaves the run open. Logging in ends it whether the host reports success or failure,
// as both callbacks are the same. Any other choice quits at once.
void LearningBaseController::onReportClosed(const QString& choice) {
    if (choice == ReportPanel::CHOICE_REG)
        return _app.platform().message2platform(Message::A2P_LEARN_GUEST_TO_REG);
    if (choice != ReportPanel::CHOICE_LOGIN) return _app.selfQuit();
    const auto quit = _life.bind([this](const Value&) { _app.selfQuit(); });
    _app.platform().message2platform(Message::A2P_LEARN_GUEST_TO_LOGIN, {}, quit, quit);
}

void LearningBaseController::showMsgPanel(const QString& text, ChoicePanel::Callback callback) {
    const auto panel =
        _app.uiFactory().createComponetByName<MsgConfirmPanel>(LearningsConst::MSG_CONFIRM_PANEL);
    panel->initData(text);
    showPanel(panel, std::move(callback));
}

void LearningBaseController::showExitPanel(ChoicePanel::Callback callback) {
    // Sets the flag and tests its old value in one step, so a second call returns before it builds
    // a panel.
    if (std::exchange(_doingExitConfirm, true)) return;
    stopExplainSound();
    const auto panel =
        _app.uiFactory().createComponetByName<ExitConfirmPanel>(LearningsConst::EXIT_CONFIRM_PANEL);
    panel->setHead(_app.avatarType());
    panel->initData(_status.curtExeIndex(), _status.totalExeNum(),
                    _app.LearningCfg().curtMode == LearningConfig::FOROVINA);
    showPanel(panel, [this, callback = std::move(callback)](const QString& choice) {
        const bool goesOn = choice == ExitConfirmPanel::CHOICE_CONTINUE;
        _app.logstashProxy().updateExerciseStep(goesOn ? LearningsConst::EVT_QUIT_EXERCISE_CANCEL
                                                       : LearningsConst::EVT_QUIT_EXERCISE_CONFIRM);
        // Cleared before the callback, which may then open the exit panel again.
        _doingExitConfirm = false;
        callback(choice);
    });
}

void LearningBaseController::showPanel(const ChoicePanel::Ptr& panel,
                                       ChoicePanel::Callback callback) {
    panel->platform = _app.platformProxy();
    // The panel owns this callback, so it holds the panel by a weak pointer; a shared one would
    // make a cycle that keeps both alive. The panel is removed first, so that the callback may
    // open another.
    panel->callback =
        _life.bind([this, shown = std::weak_ptr(panel), callback](const QString& choice) {
            removePanel(shown.lock());
            if (callback) callback(choice);
        });
    _panels.push_back(panel);
    _app.popUpDelegate().addPopUp(panel, true, shellui::PopUpDelegate::PRIORITY_NORMAL, true,
                                  VEIL_COLOR, VEIL_ALPHA, false);
}

// Takes the pointer by value on purpose: destroy() passes _panels.back(), and a reference to that
// element would no longer be valid after the erase.
void LearningBaseController::removePanel(ChoicePanel::Ptr panel) {
    std::erase(_panels, panel);
    _app.popUpDelegate().removePopUp(panel);
    panel->dispose();
}

void LearningBaseController::offerCheck(bool isUsable) {
    hideButtons();
    offerButton(btnCheck(), isUsable);
    // Set after hideButtons(), which clears both flags. A button that is only shown in grey does
    // not count as offered.
    _isCheckOffered = isUsable;
}

void LearningBaseController::offerNext(bool isUsable) {
    hideButtons();
    offerButton(_status.hasNext() ? btnNext() : btnComplete(), isUsable);
    _isNextOffered = isUsable;
}

void LearningBaseController::offerButton(const rt::DisplayObject::Ptr& button, bool isUsable) {
    button->setVisible(isUsable || _app.isTeens());
    shellui::setUsable(button, isUsable);
}

void LearningBaseController::hideButtons() {
    _isCheckOffered = _isNextOffered = false;
    for (const auto& button : {btnNext(), btnCheck(), btnComplete()})
        button->setVisible(false);
}

// On a screen of 1024 by 768, a button of 200 by 60 is put at x = 412 and y = 688. All three are
// placed alike, so only one should be visible at a time.
void LearningBaseController::arrangeButtons() {
    hideButtons();
    for (const auto& button : {btnNext(), btnCheck(), btnComplete()}) {
        toolbarSkin().addChild(button);
        UIHelper::btnEnable(button.get());
        button->setPosition((UIHelper::screenWidth - button->width()) / 2,
                            UIHelper::screenHeight - button->height() - BUTTONS_ABOVE_EDGE);
    }
}

void LearningBaseController::showExplainBtn() {
    const auto button = btnExplain();
    if (!_app.LearningCfg().needExplain || !button || !_curtExe->hasExplain()) return;
    // Drops the touch listener of an earlier call; with two of them, one tap would open the
    // explanation and close it again.
    _explainLife.restart();
    shellui::onTouch(*button, rt::TouchPhase::Ended, _explainLife,
                     [this] { btnExplainClickHandler(); });
    _app.baseLayer()->addChild(button);
}

void LearningBaseController::btnExplainClickHandler() {
    rt::LastTap::current().changeMeaning();
    playClickSndEffect();
    stopSounds();
    // Read before the frame changes, because the frame itself is the record of open (1) or closed
    // (0). Closing only takes the panel off the screen, and the next opening uses it again.
    const bool wasOpen = isExplanationOpen();
    btnExplain()->setCurrentFrame(wasOpen ? 0 : 1);
    if (!wasOpen) return openExplanation();
    _explainPanel->stop();
    _explainPanel->removeFromParent();
}

void LearningBaseController::openExplanation() {
    if (!_explainPanel) {
        _explainPanel =
            _app.uiFactory().createComponetByName<ExplainPanel>(LearningsConst::EXPLAIN_PANEL);
        _explainPanel->initUI(*exercise().explain, _app.soundManager());
    }
    _app.baseLayer()->addChild(_explainPanel);
    // Added after the panel so that it lies on top and can be tapped to close it.
    _app.baseLayer()->addChild(btnExplain());
}

void LearningBaseController::stopExplainSound() {
    if (_explainPanel) _explainPanel->stop();
}

// The panel holds the explanation of one exercise, so it is let go here and openExplanation()
// builds a new one for the next. Can be called when nothing is shown.
void LearningBaseController::hideExplainBtn() {
    _explainLife.restart();
    if (const auto panel = std::exchange(_explainPanel, nullptr)) panel->removeFromParent(true);
    if (const auto button = btnExplain()) {
        button->setCurrentFrame(0);
        button->removeFromParent();
    }
}

void LearningBaseController::playClickSndEffect() {
    _app.platform().message2platform(Message::A2P_LEARN_CLICK_SND_EFFECT);
}

void LearningBaseController::playEffectSnd(const QString& name, const QString& group) {
    if (const auto& sounds = _app.soundManager()) sounds->playSound(name, group);
}

double LearningBaseController::getCurrentTime() {
    return double(rt::clock().wallTime());
}

void LearningBaseController::onActivate() {
    if (const auto& sounds = _app.soundManager()) sounds->resumePlaying();
}

void LearningBaseController::onDeactivate() {
    if (const auto& sounds = _app.soundManager()) sounds->pausePlaying();
}

// The lifetimes end first, so no bound callback can run into the half-closed controller. Finish is
// unlocked because the skin belongs to the application and can serve a later controller. Each
// removePanel() shortens the list, which ends the loop. The loader may still hold the callback
// from nextExercise(), so it is cleared too.
void LearningBaseController::destroy() {
    for (rt::Lifetime* life : {&_life, &_exerciseLife, &_forceNextLife})
        life->end();
    hideExplainBtn();
    _finishLock.release();
    while (!_panels.empty())
        removePanel(_panels.back());
    _app.learningsLoader().clearLoadPendingCallback();
}

}  // namespace praxo
