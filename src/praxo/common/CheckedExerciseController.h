#pragma once

#include "praxo/common/ExerciseController.h"

namespace praxo {

/// What follows a check, in milliseconds from it.
struct Pace {
    qint64 nextAfterRight = 500;
    qint64 nextAfterWrong = 500;
    // After a wrong try that was not the last:
    qint64 popAfter = 0;
    qint64 resetAfter = 0;
    /// 0: when the badge has gone.
    qint64 unlockAfter = 0;
    PopTimes pop{};
    /// Whether all of the player takes no touches meanwhile, Back included, or only answerArea().
    bool locksPlayer = false;
};

/// An exercise that is checked, with a limited number of tries:
///
///     Right:     showVerdict, "snd_right" … onSettled, Next
///     TryAgain:  showVerdict … resetAnswer … the badge with "snd_tryagain" … onAnswerAgain
///     Wrong:     showVerdict, "snd_error" … onSettled, Next
///
/// The type tells with setAnswerComplete() when there is something to check. In a run without
/// quick feedback nothing is checked, and Next takes the place of Check.
class CheckedExerciseController : public ExerciseController {
public:
    enum class Verdict { Right, TryAgain, Wrong };

    CheckedExerciseController(LearningBaseApp& app, Course course, Pace pace)
        : ExerciseController(app, std::move(course)), _pace(pace) {}

    /// Whether the pupil may change her answer now.
    bool isAnswering() const { return isOnScreen() && _round == Round::Answering; }
    /// The last check is over, and Next is offered.
    bool isSettled() const { return _round == Round::Settled; }
    /// From the last verdict on.
    bool isAnswered() const override { return _round == Round::Judged || isSettled(); }

protected:
    virtual bool isRight() = 0;
    /// At once. Later steps of the type's own use after().
    virtual void showVerdict(Verdict verdict) = 0;
    /// Takes back what may not stay for the next try.
    virtual void resetAnswer() {}
    virtual void onAnswerAgain() {}
    /// The answer area takes touches again, so that it can be scrolled; the answer must stay.
    virtual void onSettled(Verdict) {}

    virtual rt::DisplayObject::Ptr answerArea() const { return moduleSkin(); }
    /// False where a choice calls check() itself.
    virtual bool hasCheckButton() const { return true; }
    virtual void playVerdictSound(Verdict verdict);
    /// Calls `done` when Next is due after a Right or a Wrong.
    virtual void awaitNext(Verdict verdict, const rt::Steps::Done& done);

    /// False for each new exercise. After a wrong try it holds as it was last set.
    void setAnswerComplete(bool isComplete);
    /// What Check does.
    void check();
    /// The checks of this exercise so far.
    int tries() const { return _tries; }
    bool hasQuickFeedback() const { return _app.LearningCfg().quickFeedback; }

    void beginExercise() override;
    void initModuleUI() override;
    void releaseModuleUI() override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

private:
    enum class Round { Answering, Checking, Judged, Settled };

    void letTryAgain();
    void answerAgain();
    void settle(Verdict verdict);
    void showButtons(bool isUsable);

    Pace _pace;
    Round _round = Round::Answering;
    int _tries = 0;
    bool _isComplete = false;
    rt::TouchLock _feedbackLock;
};

}  // namespace praxo
