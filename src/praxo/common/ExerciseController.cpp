/*
 * Drives one exercise at a time through the stages Empty, Arriving, OnScreen and Leaving.
 * doExercise() clears the former one, locks the player and loads; showExercise() then builds it
 * and slides it in. Bindings and tweens hang on _exerciseLife, which is restarted on leaving and
 * on clearing, so that nothing late reaches the next exercise.
 */
#include "praxo/common/ExerciseController.h"

namespace praxo {

void ExerciseController::initModuleUI() {
    createModuleSkin(_course.skin);
    moduleSkin()->setVisible(false);
    initSkin();
}

void ExerciseController::releaseModuleUI() {
    clearExercise();
    releaseSkin();
}

void ExerciseController::doExercise(const ExerciseQueueCell::Ptr& cell) {
    clearExercise();
    AllInOneBaseController::doExercise(cell);
    _playerLock = lockPlayer();
    beginExercise();
    loadAndCleanExeRes([this] { showExercise(); });
}

std::optional<QString> ExerciseController::tryToBuild() {
    try {
        if (!isPlayable()) return "its data do not fit the type";
        // Set before building, so that clearExercise() also calls releaseExercise() for a building
        // that throws half way. An exercise that is not playable stays Empty and has nothing to
        // release.
        _stage = Stage::Arriving;
        buildExercise();
        return {};
    } catch (const std::exception& error) {
        return error.what();
    }
}

void ExerciseController::showExercise() {
    if (const auto fault = tryToBuild()) {
        clearExercise();
        return passOver(*fault);
    }
    moduleSkin()->setVisible(true);
    showProgress();
    slide(_course.slideIn + _app.baseLayer()->x(), 0, [this] {
        _stage = Stage::OnScreen;
        _playerLock.release();
        backgroundLoadNext();
        onArrived();
    });
}

void ExerciseController::slide(double from, double to, std::function<void()> done) {
    Views views = slidingViews();
    // Nulls go first, so that the last view is a real one: its tween is the step that done waits
    // for.
    std::erase(views, nullptr);
    rt::Steps steps(_exerciseLife);
    for (const auto& view : views) {
        view->setX(from);
        if (view == views.back())
            steps.tween(view, SlidingContainer::TweenTime, {{"x", to}});
        else
            steps.startTween(view, SlidingContainer::TweenTime, {{"x", to}});
    }
    steps.then(std::move(done)).run();
}

void ExerciseController::recordAnswer() {
    dropRecord();
    processResult();
    if (_currentAnswer) fillAnswer(*_currentAnswer);
}

void ExerciseController::recordAsAtNext() {
    if (_course.recordsAtNext && (_course.recordsExternalData || !_app.isExternalData()))
        recordAnswer();
}

void ExerciseController::recordOpenAnswer() {
    if (isOnScreen() && isAnswered()) recordAsAtNext();
}

void ExerciseController::offerResult() {
    if (_course.offersExplanation) showExplainBtn();
    offerNext(true);
}

void ExerciseController::after(qint64 ms, std::function<void()> call) {
    rt::Steps(_exerciseLife).wait(ms).then(std::move(call)).run();
}

void ExerciseController::btnNextClickHandler() {
    playClickSndEffect();
    // Finish is also offered by a commit that failed, whatever became of the exercise.
    const bool onlyCommits = !_status.hasNext() && !(isOnScreen() && isNextOffered());
    if (onlyCommits) {
        recordOpenAnswer();
        return commitResult();
    }
    if (!isOnScreen()) return;

    hideExplainBtn();
    stopSounds();
    recordAsAtNext();
    _stage = Stage::Leaving;
    // Drops pending after() calls; the slide out below hangs on the restarted life.
    _exerciseLife.restart();
    // Held until clearExercise(), so the pupil cannot change an answer already recorded, even
    // while a commit is repeated.
    _recordedLock = rt::TouchLock(moduleSkin());
    onLeaving();
    if (!_status.hasNext()) return commitResult();

    _playerLock = lockPlayer();
    _app.LearningCfg().quickFeedback ? hideButtons() : offerNext(false);
    slide(0, -_course.slideOut - _app.baseLayer()->x(), [this] { nextExercise(); });
}

void ExerciseController::showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) {
    _playerLock.release();
    AllInOneBaseController::showReportPanel(report, std::move(callback));
}

void ExerciseController::clearExercise() {
    _playerLock.release();
    _recordedLock.release();
    // A second call stops here, so releaseExercise() runs once for each building.
    if (std::exchange(_stage, Stage::Empty) == Stage::Empty) return;
    _exerciseLife.restart();
    stopSounds();
    releaseExercise();
    moduleSkin()->setVisible(false);
}

}  // namespace praxo
