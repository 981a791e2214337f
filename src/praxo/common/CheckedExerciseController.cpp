/*
 * Drives the cycle of answering, checking and feedback. check() counts the try, locks touches,
 * asks the type for its result and picks the verdict. A wrong try with tries left goes through
 * letTryAgain() back to answering; any other verdict goes through awaitNext() to settle(), which
 * offers the result. _round decides whether a check or a change of buttons is accepted, and
 * _feedbackLock spans the feedback.
 */
#include "praxo/common/CheckedExerciseController.h"

namespace praxo {

void CheckedExerciseController::initModuleUI() {
    ExerciseController::initModuleUI();
    btnCheck()->on(rt::events::TRIGGERED, _moduleLife, [this] { check(); });
}

void CheckedExerciseController::releaseModuleUI() {
    _feedbackLock.release();
    ExerciseController::releaseModuleUI();
}

void CheckedExerciseController::showReportPanel(const rt::Value& report,
                                                ChoicePanel::Callback callback) {
    _feedbackLock.release();
    ExerciseController::showReportPanel(report, std::move(callback));
}

// A lock may be left over from an exercise that was left during its feedback.
void CheckedExerciseController::beginExercise() {
    _feedbackLock.release();
    _round = Round::Answering;
    _tries = 0;
    setAnswerComplete(false);
}

// The value is stored in any round, but the buttons change only while answering. answerAgain()
// later uses the stored value.
void CheckedExerciseController::setAnswerComplete(bool isComplete) {
    _isComplete = isComplete;
    if (_round == Round::Answering) showButtons(isComplete);
}

// Without quick feedback a complete answer leads straight to the result. Where there is no Check
// button, Next is shown disabled.
void CheckedExerciseController::showButtons(bool isUsable) {
    if (!hasQuickFeedback()) return isUsable ? offerResult() : offerNext(false);
    hasCheckButton() ? offerCheck(isUsable) : offerNext(false);
}

// A second tap during feedback is ignored, so it does not use up a try.
void CheckedExerciseController::check() {
    if (!isAnswering()) return;
    _round = Round::Checking;
    ++_tries;
    _feedbackLock = _pace.locksPlayer ? lockPlayer() : rt::TouchLock(answerArea());
    showButtons(false);
    stopSounds();
    // With two tries allowed, the first wrong check has _tries 1 and gives TryAgain; the second
    // has 2 and gives Wrong.
    const Verdict verdict = isRight()             ? Verdict::Right
                            : _tries < maxTries() ? Verdict::TryAgain
                                                  : Verdict::Wrong;
    showVerdict(verdict);
    if (verdict == Verdict::TryAgain) return letTryAgain();
    _round = Round::Judged;
    playVerdictSound(verdict);
    awaitNext(verdict, _exerciseLife.bind([this, verdict] { settle(verdict); }));
}

void CheckedExerciseController::playVerdictSound(Verdict verdict) {
    switch (verdict) {
        case Verdict::Right:
            return playEffectSnd(LearningsConst::SND_RIGHT);
        case Verdict::TryAgain:
            return playEffectSnd(LearningsConst::SND_TRYAGAIN);
        case Verdict::Wrong:
            return playEffectSnd(LearningsConst::SND_ERROR);
    }
}

void CheckedExerciseController::awaitNext(Verdict verdict, const rt::Steps::Done& done) {
    after(verdict == Verdict::Right ? _pace.nextAfterRight : _pace.nextAfterWrong, done);
}

// The round stays Checking until answerAgain() runs. That happens once: after unlockAfter when it
// is positive, or after the badge when it is 0.
void CheckedExerciseController::letTryAgain() {
    after(_pace.resetAfter, [this] { resetAnswer(); });
    if (_pace.unlockAfter > 0) after(_pace.unlockAfter, [this] { answerAgain(); });
    after(_pace.popAfter, [this] {
        playVerdictSound(Verdict::TryAgain);
        popTryAgain(_pace.pop, [this] {
            if (_pace.unlockAfter == 0) answerAgain();
        });
    });
}

// The round changes before the buttons are shown. A choice that was kept leaves Check usable at
// once.
void CheckedExerciseController::answerAgain() {
    _feedbackLock.release();
    _round = Round::Answering;
    showButtons(_isComplete);
    onAnswerAgain();
}

// The touch lock goes, but the round is no longer Answering, so check() stays without effect.
void CheckedExerciseController::settle(Verdict verdict) {
    _feedbackLock.release();
    _round = Round::Settled;
    onSettled(verdict);
    offerResult();
}

}  // namespace praxo
