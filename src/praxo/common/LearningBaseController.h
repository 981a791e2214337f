#pragma once

#include "praxo/common/LearningBaseApp.h"
#include "praxo/common/view/ChoicePanel.h"
#include "runtime/display/TouchLock.h"

namespace praxo {

class ExplainPanel;

/// The root of all controllers. It walks the queue, keeps one record for each exercise, and
/// handles the buttons, panels and sounds that all exercises share.
class LearningBaseController {
public:
    explicit LearningBaseController(LearningBaseApp& app);
    virtual ~LearningBaseController() = default;

    LearningBaseApp& app() const { return _app; }
    const ExerciseQueueCell::Ptr& curtExe() const { return _curtExe; }
    void setCurtExe(ExerciseQueueCell::Ptr cell) { _curtExe = std::move(cell); }

    /// A module begins, at the queue's current exercise.
    void initialize();
    /// After the last one it commits.
    void nextExercise();
    void preExercise();

    /// What Back does: the exit panel, and the commit when the pupil leaves.
    void askToLeave();
    void commitResult(AfterCommit then = AfterCommit::Stay);
    /// The run ends without her doing: records an answer that only waits for Next.
    virtual void recordOpenAnswer() {}
    void showReport(const rt::Value& report);
    virtual void onCommitFaildHandler(const rt::Value& failure);
    /// Sends one answer for a teacher to mark.
    void commitSubjectiveExe(const rt::Value& record,
                             std::function<void(const rt::Value&)> onSuccess);
    /// The run ends without her doing: sends the one that has not reached the teacher once more.
    void resendSubjectiveExe();
    /// Where the teacher has an answer already, asks first whether to send another.
    void sendUnlessDeclined(std::function<void()> send, std::function<void()> onDeclined);

    // The panels are gone when their callback runs, and go with the controller.
    void showMsgPanel(const QString& text, ChoicePanel::Callback callback);
    /// Ignored while one is open.
    void showExitPanel(ChoicePanel::Callback callback);
    void playClickSndEffect();

    /// Overrides call these first.
    virtual void onActivate();
    virtual void onDeactivate();
    /// Overrides call this last. No callback that is bound to _life runs afterwards.
    virtual void destroy();

protected:
    // The walk.
    virtual void startExercise();
    virtual void beforeDoExercise(const ExerciseQueueCell::Ptr& cell) { doExercise(cell); }
    /// Overrides call this first.
    virtual void doExercise(const ExerciseQueueCell::Ptr& cell);
    /// Goes on without a record, as the exercise cannot be done. A run that held no other ends with
    /// a message.
    void passOver(const QString& fault);
    /// Next, Finish, and the button that skips an exercise.
    virtual void btnNextClickHandler() {}
    const learning::ExerciseData& exercise() const { return _curtExe->exerciseData; }

    // The answer.
    /// An empty record of the type's class.
    virtual BaseAnswer::Ptr createNewRecord() { return nullptr; }
    /// Makes the exercise's record the current answer, a new one if it has none.
    void checkRecordStatus();
    /// The same, and notes the time spent. Overrides call this first, then fill the record.
    virtual void processResult();
    /// Takes the exercise's record out of the results.
    void dropRecord();
    template <class Answer>
    Answer& currentAnswer() const {
        return dynamic_cast<Answer&>(*_currentAnswer);
    }

    // Leaving through the exit panel.
    /// Ends what the type plays: before the exit panel, the explanation and the report open.
    virtual void stopSounds() {}
    virtual void onExitPanelOpening() { stopSounds(); }
    virtual void onExitCancelled() {}
    /// The commit follows.
    virtual void onExitConfirmed() {}
    /// Overrides call this last.
    virtual void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback);
    virtual void onCommitSubjectiveFailedHandler(const rt::Value& failure);
    /// Asks the parents, then opens the study report.
    void btnReportsClickHandler();

    // Check, Next and Finish share one place. What may not be used yet is grey for teens, and
    // hidden for the younger ones.
    void offerCheck(bool isUsable);
    /// Finish on the last exercise.
    void offerNext(bool isUsable);
    bool isNextOffered() const { return _isNextOffered; }
    /// The same rule for any button; it leaves the others alone.
    void offerButton(const rt::DisplayObject::Ptr& button, bool isUsable);
    void hideButtons();
    /// Hides the three, in the middle of the screen's bottom.
    void arrangeButtons();

    // The explanation.
    /// Only where the run and the exercise have one.
    void showExplainBtn();
    void hideExplainBtn();
    bool isExplanationOpen() const { return btnExplain()->currentFrame() == 1; }
    virtual void btnExplainClickHandler();
    void stopExplainSound();

    void playEffectSnd(const QString& name,
                       const QString& group = VantuAssetManager::GROUP_DEFAULT);
    /// Milliseconds since 1970.
    static double getCurrentTime();

    // Parts of the common skin.
    ToolbarSkin& toolbarSkin() const { return *_app.skin(); }
    rt::TextField::Ptr txtTitle() const { return toolbarSkin().getItem<rt::TextField>("txtTitle"); }
    rt::TextField::Ptr txtName() const { return toolbarSkin().getItem<rt::TextField>("txtName"); }
    rt::DisplayObject::Ptr btnBack() const { return toolbarSkin().getItem("btnBack"); }
    rt::DisplayObject::Ptr btnNext() const { return toolbarSkin().getItem("btnNext"); }
    rt::DisplayObject::Ptr btnComplete() const { return toolbarSkin().getItem("btnFinish"); }
    rt::DisplayObject::Ptr btnCheck() const { return toolbarSkin().getItem("btnSubmit"); }
    rt::DisplayObject::Ptr btnForceNext() const { return toolbarSkin().getItem("btnForceNext"); }
    rt::DisplayObject::Ptr tryAgain() const { return toolbarSkin().getItem("tryAgain"); }
    rt::MovieClip::Ptr btnExplain() const {
        return toolbarSkin().getItem<rt::MovieClip>("btnExplain");
    }

    LearningBaseApp& _app;
    ExercisesManager& _status;
    ExerciseQueueCell::Ptr _curtExe;
    BaseAnswer::Ptr _currentAnswer;
    /// Until the exercise is left, or the report opens.
    rt::Lifetime _exerciseLife;
    rt::Lifetime _life;

private:
    void setTitle();
    void offerForceNext();
    void openExplanation();
    void showPanel(const ChoicePanel::Ptr& panel, ChoicePanel::Callback callback);
    void removePanel(ChoicePanel::Ptr panel);
    void onReportClosed(const QString& choice);
    void tellFailure(const rt::Value& failure);

    qint64 _startTime = -1;  // run time at which the exercise began
    bool _isCheckOffered = false;
    bool _isNextOffered = false;
    bool _doingExitConfirm = false;
    rt::Value _unsentSubjective;
    std::vector<ChoicePanel::Ptr> _panels;
    std::shared_ptr<ExplainPanel> _explainPanel;
    rt::TouchLock _finishLock;
    rt::Lifetime _explainLife;
    rt::Lifetime _forceNextLife;
};

}  // namespace praxo
