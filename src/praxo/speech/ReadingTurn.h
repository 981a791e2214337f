#pragma once

#include "praxo/common/view/McMicMdt.h"
#include "praxo/speech/Assessment.h"
#include "praxo/speech/SentenceAnalysis.h"
#include "praxo/speech/SpeakerView.h"
#include "praxo/speech/SpeechRecorder.h"
#include "runtime/display/TouchLock.h"

namespace praxo::speech {

/// The pupil's turn at one sentence: she hears the sample, reads, gets her feedback and hears
/// herself, as often as she likes. It begins with the sample, which its owner plays. What runs ends
/// with this object.
class ReadingTurn {
public:
    enum State {
        STATE_IDLE = 0,
        STATE_PLAY_SAMPLE = 1,
        STATE_WAIT_RECORD = 2,
        STATE_RECORDING = 3,
        STATE_PLAYBACK = 4,
        STATE_WAIT_PLAYBACK = 5,
        STATE_ASSESSING = 6,
        STATE_FEEDBACK = 9,
    };

    struct Setting {
        /// Has the pictures "fail_…".
        shellui::SUContainer::Ptr skin;
        /// Has "sampleMic", "speaker", "headset" and "feedback".
        shellui::SUContainer::Ptr parts;
        SpeechRecorder::Sentence sentence;
        VocetRecordMode mode;
        bool keepsFeedback = true;

        std::function<void(bool isUsable)> offerCheck{}, offerNext{};
        std::function<void()> onState{};
        /// A take has been assessed, with a result or without.
        std::function<void()> onAssessed{};
        /// The figure has come up; the owner may show something else in its place.
        std::function<void(Grade)> onFeedback{};
    };

    ReadingTurn(LearningBaseApp& app, SpeechRecorder& recorder, Setting setting);
    ~ReadingTurn();

    /// The recorder's mode with the times of the sentence. Where they give less than `least`, a
    /// take lasts as long as the sentence allows.
    static VocetRecordMode modeFor(const SpeechRecorder& recorder, const SentenceAnalysis& sentence,
                                   int least);

    void onSampleStart(bool isAskedFor);
    void onSampleEnd();
    /// Drops a take that is running or awaited.
    void cancleVocet();
    /// The same, and ends a playback. An assessment goes on.
    void onDeactivate();

    State state() const { return _state; }
    bool hasRecordedOnce() const { return _hasRecordedOnce; }
    /// Already during the first feedback.
    bool hasTake() const { return _hasRecordedOnce || _takes.count() > 0; }
    const Takes& takes() const { return _takes; }
    int recordTimes() const { return _recordTimes; }
    std::vector<WordRange> wordsIn(const QString& shown, RangeRules rules = {}) const;
    /// For the report.
    void recordfailWords() const;

private:
    void switchState(State state);
    void showControls();
    void showButtons();

    void startRecord();
    void onRecordStart();
    void finishRecord();
    void onRecordFinish(bool isKept);
    void dealWithResult(const VocetAnswer& answer);
    rt::DisplayObject::Ptr failReasonView() const;
    bool asksForAnotherTry() const;
    void playFeedback();
    void feedbackEnd();
    void btnPlaybackClickHandler();

    LearningBaseApp& _app;
    SpeechRecorder& _recorder;
    const Setting _setting;
    const Thresholds _thresholds;
    const SpeakerView::Ptr _speaker;
    const shellui::SUContainer::Ptr _headset, _feedback;
    McMicMdt _playbackMic;
    OwnPopUp _failReason;

    State _state = STATE_PLAY_SAMPLE;
    Takes _takes;
    int _recordTimes = 0;
    bool _hasRecordedOnce = false;
    bool _maySubmit = false;
    rt::TouchLock _stateLock;
    rt::Lifetime _stateLife;
    rt::Lifetime _life;
};

}  // namespace praxo::speech
