/*
 * Gives the learner a fixed time to study the tabs, then moves on without a button being pressed.
 * buildExercise() fills the tabs and sets the countdown, which starts on arrival. Its end leads to
 * onCountCompleteHandler(), which stores an answer and takes the step onward. Opening the exit
 * panel pauses the countdown, and a cancelled exit or a failed commit lets it go on.
 */
#include "praxo/interpretationPrep/InterpretationPrepController.h"

#include "learning/answers/SpeakingAnswers.h"

namespace praxo::interpretationPrep {

namespace {

struct CountDownLook {
    double y;
    quint32 labelColor;
};
constexpr CountDownLook KIDS_LOOK{98, 0x325FC8};
constexpr CountDownLook OTHER_LOOK{85, 0x666666};
constexpr double COUNT_DOWN_X = 425;
constexpr quint32 DIGIT_COLOR = 0xFF9900;

}  // namespace

void InterpretationPrepController::registerUiBuilder() {
    registerItem<TabCardView>("TabCardView");
    registerItem<MultiTabView>("MultiTabView");
}

void InterpretationPrepController::initSkin() {
    _tabs = skinItem<MultiTabView>("MultiTabView_1");
    _tabs->setApp(_app);
    const auto look = _app.appType() == LearningsMapping::TYPE_KIDS ? KIDS_LOOK : OTHER_LOOK;
    _countDown = std::make_shared<CountDownView>(look.labelColor, DIGIT_COLOR);
    _countDown->setPosition(COUNT_DOWN_X, look.y);
    _countDown->on(CountDownView::COUNT_DOWN_COMPLETE, _moduleLife,
                   [this] { onCountCompleteHandler(); });
    moduleSkin()->addChild(_countDown);
}

void InterpretationPrepController::releaseSkin() {
    _tabs.reset();
    _countDown.reset();
}

void InterpretationPrepController::buildExercise() {
    _tabs->setExerciseCells(exercise().exerciseCells);
    // The explanation's text is read as minutes: "3" gives 03:00. Without an explanation the total
    // is 0, and the countdown then never starts or ends by itself.
    _countDown->setMinute(exercise().explain ? rt::Value(exercise().explain->text).toInt() : 0);
}

void InterpretationPrepController::onCountCompleteHandler() {
    stopSounds();
    _app.isExternalData() ? checkRecordStatus() : processResult();
    // _currentAnswer is dereferenced, so the call above must have set it.
    fillAnswer(*_currentAnswer);
    // Asked before the step onward, which may change what hasNext() answers.
    const bool slidesOut = _status.hasNext();
    btnNextClickHandler();
    if (slidesOut) hideButtons();
}

BaseAnswer::Ptr InterpretationPrepController::createNewRecord() {
    return std::make_shared<learning::InterpretationPreAnswer>();
}

void InterpretationPrepController::fillAnswer(BaseAnswer& answer) {
    answer.updateAnswerData(learning::Interpretation{0, "Mock"});
}

void InterpretationPrepController::stopSounds() {
    // There are no tabs before initSkin() or after releaseSkin().
    if (_tabs) _tabs->stopSound();
}

void InterpretationPrepController::onExitPanelOpening() {
    stopSounds();
    if (_countDown) _countDown->pause();
}

void InterpretationPrepController::onExitCancelled() {
    // Once an answer exists the time is up and the countdown stands at 0, from where resume()
    // would start the whole total again.
    if (isOnScreen() && !_currentAnswer) _countDown->resume();
}

void InterpretationPrepController::onCommitFaildHandler(const rt::Value& failure) {
    ExerciseController::onCommitFaildHandler(failure);
    onExitCancelled();
}

void InterpretationPrepController::showReportPanel(const rt::Value& report,
                                                   ChoicePanel::Callback callback) {
    // Stopped first, so that the time cannot run out behind the report and trigger another step.
    if (_countDown) _countDown->stop();
    ExerciseController::showReportPanel(report, std::move(callback));
}

}  // namespace praxo::interpretationPrep
