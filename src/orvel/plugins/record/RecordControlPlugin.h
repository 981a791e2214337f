#pragma once

#include "orvel/plugins/event/EventEmitterPlugin.h"

#include <array>

namespace orvel {

class MessagePipelinePlugin;

/// Records the pupil's voice into tracks, plays them back, and has them assessed or uploaded. A
/// page prepares it when it is entered and listens to its events; leaving the page releases it and
/// takes all listeners. Times are seconds. This base keeps the state and makes no sound.
///
/// Every take, playback, upload and assessment ends in exactly one of the finish events, never
/// inside the call that starts it. What ends in the background is told on the app's return, but for
/// "assess_finish", which may come at once.
class RecordControlPlugin : public EventEmitterPlugin {
public:
    enum State { STATE_IDLE, STATE_RECORD, STATE_PLAYBACK, STATE_ASSESS_AND_UPLOAD, STATE_UPLOAD };

    /// The device has started; one of the next two follows.
    static inline const QString AUDIO_START = "audio_start";
    static inline const QString START_RECORD = "start_record";
    static inline const QString START_PLAYBACK = "start_playback";
    /// The level, from 0 to 1.
    static inline const QString RECORD_VOLUME = "record_volume";
    /// {success}, both; a take or a playback that the page stopped is a success. A take that fails
    /// leaves the track as it was.
    static inline const QString RECORD_FINISH = "record_finish";
    static inline const QString PLAYBACK_FINISH = "playback_finish";
    /// {success, data}
    static inline const QString ASSESS_FINISH = "assess_finish";
    /// {success, dsr_result, upload_result, sentence, trackIndex}
    static inline const QString ASSESS_AND_UPLOAD_FINISH = "assess_and_upload_finish";
    /// {success, upload_result, error_display}
    static inline const QString UPLOAD_FINISH = "upload_finish";
    /// Reserved.
    static inline const QString RECORD_ERROR = "record_error";

    using OnAnswer = std::function<void(bool isRecorded)>;

    /// With useVadMood a take ends after `gap` of silence behind speech or after `wait` without
    /// any; it always ends at `duration`. isBeta has no effect.
    virtual void initRecord(const QString& gameName, bool isBeta = true, double gap = 1,
                            double wait = 5, double duration = 60, int trackNums = 1,
                            bool useVadMood = true);
    virtual void destroyRecord();
    virtual void changeRecordMode(double gap = 1, double wait = 5, double duration = 60,
                                  bool useVadMood = true);
    bool isRecordInited() const { return mIsRecordInited; }
    State state() const { return mState; }
    /// An assessment that the server fails on counts as a success, until destroyRecord().
    void setIgnoreServeError(bool ignores) { mIgnoreServeError = ignores; }

    virtual void startRecord(int trackIndex = 0);
    virtual void stopRecord(int trackIndex = 0);
    virtual void pauseRecord(int /*trackIndex*/ = 0) {}
    virtual void resumeRecord(int /*trackIndex*/ = 0) {}
    virtual void startPlayback(int trackIndex = 0);
    virtual void stopPlayback(int trackIndex = 0);

    virtual void startAssess(const QString& /*sentence*/, int /*trackIndex*/ = 0) {}
    virtual void startUpload(int /*trackIndex*/ = 0) {}
    virtual void startAssessAndUpload(const QString& /*sentence*/, const QString& /*display_text*/,
                                      const rt::Value& /*eid*/, const rt::Value& /*qid*/,
                                      int /*trackIndex*/ = 0, bool /*generateNewToken*/ = false) {}

    /// The answer comes later. True when the question could not be asked.
    virtual bool isTrackRecorded(int /*track*/, const OnAnswer&) { return false; }
    /// All of them, whatever the count.
    virtual void resetTracks(int /*trackCount*/ = 1) {}
    /// Milliseconds.
    virtual double getTrackDuration(int /*track*/) const { return 0; }

protected:
    void onInit() override;
    void onDestroy() override;

    /// The weighted mean of the last five levels.
    double getSmoothVolume(double value);
    virtual void recordLogstash(const QString& event, rt::Value record, bool refreshDevice = false);
    // Descriptions of the devices, for the log.
    virtual QString audio_inputs() { return ""; }
    virtual QString audio_outputs() { return ""; }

    MessagePipelinePlugin* mAppMessagePipelinePlugin = nullptr;
    QString mGameName;
    double mGapTime = 0, mWaitTime = 0, mDurationTime = 0;
    int mTrackNums = 0;
    bool mUseVadMood = true;
    int mTrackIndex = 0;
    bool mStopAutomatic = true;
    bool mIgnoreServeError = false;
    State mState = STATE_IDLE;
    std::optional<QString> mAudioInputs, mAudioOutputs;

private:
    bool mIsRecordInited = false;
    std::array<double, 5> mVolumeArr{};
};

}  // namespace orvel
