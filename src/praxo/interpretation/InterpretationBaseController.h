#pragma once

#include "praxo/common/ExerciseController.h"
#include "praxo/common/view/McMicMdt.h"
#include "praxo/speech/SpeakerView.h"
#include "praxo/speech/SpeechRecorder.h"

namespace praxo::interpretation {

/// She speaks against a countdown, hears herself and, where a teacher marks the exercise, sends the
/// recording. No machine scores it.
///
/// What the controls show follows from the state and a few facts, all in showState().
class InterpretationBaseController : public ExerciseController {
public:
    explicit InterpretationBaseController(LearningBaseApp& app)
        : ExerciseController(app, {.skin = "interpretation_skin"}) {}

    bool isAnswered() const override;
    void onDeactivate() override;

protected:
    enum State {
        STATE_IDLE = 0,
        STATE_PLAY_QUESTION = 1,
        STATE_WAIT_RECORD = 2,
        STATE_RECORDING = 3,
        STATE_PLAYBACK = 4,
        STATE_WAIT_PLAYBACK = 5,
        STATE_TESTROCORD = 9,
        /// The beep after a take.
        STATE_CLOSING = 11,
    };

    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    void beginExercise() override { hideButtons(); }
    void buildExercise() override;
    void onLeaving() override { halt(); }
    void releaseExercise() override { halt(); }
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;
    void onExitPanelOpening() override {}
    void onExitConfirmed() override { dropTake(); }
    void onCommitSubjectiveFailedHandler(const rt::Value& failure) override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

    /// Builds the question area.
    virtual void resetUI() = 0;
    virtual int trackCount() const { return 1; }
    virtual void showState();
    virtual void showButtons();
    /// Ends all that runs or plays. Overrides call this last.
    virtual void halt();

    void switchState(State state);
    /// Next or Finish is shown, and is grey while something runs.
    void offerUnlessBusy(const rt::DisplayObject::Ptr& button);
    void stopRecord();
    /// The spoken directions of the exercise's code.
    void playDirection(std::function<void()> onEnd);
    /// The texts of all cells.
    QString questionText() const;
    shellui::SUContainer::Ptr questionContainer() const {
        return skinItem<shellui::SUContainer>("questionContainer");
    }
    shellui::SUContainer::Ptr questionMicContainer() const {
        return questionContainer()->getItem<shellui::SUContainer>("questionMicContainer");
    }

    speech::SpeakerView::Ptr _speaker;
    State _state = STATE_IDLE;
    int trackIndex = 0;
    bool _hasRecord = false;
    bool _hasUpload = false;
    bool _canUpload = false;
    /// The teacher has marked it, and it is only shown.
    bool _hasClosed = false;
    /// It takes an upload, but she may go on without another.
    bool _isExcused = false;

private:
    void playModuleSound(const QString& name, std::function<void()> onEnd);
    void stopModuleSound();
    bool hasUsableTake() const;

    void btnRecordClickHandler();
    void startRecord();
    int countDownSeconds() const;
    void countDownPlay();
    void onRecordFinish(bool isKept);
    void dropTake();
    void btnPlayBackClickHandler();

    void btnCheckClidkHandler();
    void doUpload();
    void onUploadFinish(const QStringList& addresses);
    void commitAddresses();
    void countAsSent();

    std::optional<speech::SpeechRecorder> _recorder;
    std::optional<McMicMdt> _playbackMic;
    speech::OwnPopUp _popUp{_app.popUpDelegate()};
    SoundObject::Ptr _moduleSound;
    QStringList _urlArr;
    int _recordTimes = 0;
    rt::Lifetime _soundLife;
    rt::Lifetime _cdTime;
};

}  // namespace praxo::interpretation
