/*
 * Holds the state of one dialogue exercise, shared by its turn methods and its controls. Three
 * values decide what comes next: the current line, the side the app speaks and the number of lines
 * read. The optionals live as long as the skin, the bubbles as long as the exercise. The overrides
 * start, interrupt or end the chain of turns that the private methods form.
 */
#pragma once

#include "praxo/common/ExerciseController.h"
#include "praxo/common/view/ScrollArea.h"
#include "praxo/common/view/SkeletonItem.h"
#include "praxo/readAndDialogue/BubbleItem.h"
#include "praxo/speech/ColorHelp.h"
#include "praxo/speech/SpeakerView.h"
#include "praxo/speech/SpeechRecorder.h"

namespace praxo::readAndDialogue {

using ImageItem = SkeletonItem;

/// The app speaks one role of a dialogue and the pupil the other, two lines at a time; then they
/// change roles. A list shows how each line went.
class ReadAndDialogueController : public ExerciseController {
public:
    explicit ReadAndDialogueController(LearningBaseApp& app)
        : ExerciseController(app, {.skin = "readAndDialogue_skin"}) {}

    bool isAnswered() const override;
    void onActivate() override;
    void onDeactivate() override;
    void onCommitFaildHandler(const rt::Value& failure) override;

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    void beginExercise() override { hideButtons(); }
    bool isPlayable() const override;
    void buildExercise() override;
    void onArrived() override { beginPass(false); }
    void onLeaving() override;
    void releaseExercise() override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;
    void onExitPanelOpening() override { cancleVocet(); }
    void btnExplainClickHandler() override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

private:
    // A recording or the playback can start only from IDLE; GRAY covers the app's own speech and
    // the change of roles. WAIT_RECORD lasts from the tap until the recorder reports its start.
    enum State {
        STATE_IDLE = 0,
        STATE_GRAY = 1,
        STATE_WAIT_RECORD = 2,
        STATE_RECORDING = 3,
        STATE_PLAYBACK = 4,
        STATE_ASSESSING = 6,
    };

    void initBubbles();
    void showRunningView();
    void switchState(State state);
    int lineCount() const { return int(_bubbles.size()); }
    // Needs at least one bubble, which isPlayable ensures by refusing an empty dialogue.
    BubbleItem& currentBubble() const { return *_bubbles[_curtBubbleIndex]; }
    bool isAppLine(const BubbleItem& bubble) const;

    // The dialogue runs.
    void beginPass(bool isExchanged);
    void updateItems();
    void updateBubbleTextSize(const std::vector<BubbleItem::Ptr>& pair);
    void beginLine();
    void questionPlayComplete();
    void nextLine();
    void nextStep();
    void whenActive(std::function<void()> step);

    // The pupil's line.
    void speakerClickHandler();
    void startRecord();
    void onRecordFinish(bool isKept);
    void assessFinish();
    void cancleVocet();

    // The list.
    void showDialogueResult();
    void btnPlaybackClickHandler();
    void playTrack(int track);
    void stopPlayback();
    void btnRetryClickHandler();

    speech::SpeakerView::Ptr _speaker;
    std::shared_ptr<ImageItem> _picture;
    ScrollArea::Ptr _resultList;
    std::optional<McMicMdt> _playbackMic;
    std::optional<speech::SpeechRecorder> _recorder;
    std::optional<speech::ColorHelp> _help;
    speech::OwnPopUp _exchangeSign{_app.popUpDelegate()};

    std::vector<BubbleItem::Ptr> _bubbles;
    State _state = STATE_GRAY;
    int _curtBubbleIndex = 0;
    // Lines the pupil has read in both passes together; only a retry or a new exercise sets it
    // back.
    int _completeNum = 0;
    // False while the app speaks the left side, true after the roles have changed.
    bool _exchange = false;
    bool _hasImage = false;
    learning::Statistics _statistics;
    bool isActivate = true;
    // The next step of the dialogue, kept while isActivate is false.
    std::function<void()> _heldStep;
    // Restarted at each switchState, so it covers only work of the current state.
    rt::Lifetime _stateLife;
};

}  // namespace praxo::readAndDialogue
