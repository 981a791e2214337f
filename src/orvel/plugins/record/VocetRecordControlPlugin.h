#pragma once

#include "ane/AneVocet.h"
#include "ane/VocetUtils.h"
#include "orvel/plugins/record/RecordControlPlugin.h"

namespace orvel {

/// The recorder over the speech extension. Addresses and tokens come from the host, which also
/// shows the pupil what went wrong.
class VocetRecordControlPlugin : public RecordControlPlugin {
public:
    void initRecord(const QString& gameName, bool isBeta = true, double gap = 1, double wait = 5,
                    double duration = 60, int trackNums = 1, bool useVadMood = true) override;
    void destroyRecord() override;
    void changeRecordMode(double gap = 1, double wait = 5, double duration = 60,
                          bool useVadMood = true) override;

    void startRecord(int trackIndex = 0) override;
    void stopRecord(int trackIndex = 0) override;
    void pauseRecord(int trackIndex = 0) override;
    void resumeRecord(int trackIndex = 0) override;
    void startPlayback(int trackIndex = 0) override;
    void stopPlayback(int trackIndex = 0) override;

    void startAssess(const QString& sentence, int trackIndex = 0) override;
    void startUpload(int trackIndex = 0) override;
    void startAssessAndUpload(const QString& sentence, const QString& display_text,
                              const rt::Value& eid, const rt::Value& qid, int trackIndex = 0,
                              bool generateNewToken = false) override;

    bool isTrackRecorded(int track, const OnAnswer& callback) override;
    void resetTracks(int trackCount = 1) override;
    double getTrackDuration(int track) const override;

protected:
    void onActive() override;
    /// Ends a take or a playback as a failure; uploads go on.
    void onDeactive() override;

    void recordLogstash(const QString& event, rt::Value record,
                        bool refreshDevice = false) override;
    QString audio_inputs() override;
    QString audio_outputs() override;

private:
    /// A take, a playback or a request. A finish may come when the next one has begun.
    struct Job {
        int number;
        int track;
        qint64 startTime = 0;
    };
    struct Assessment {
        QString sentence, displayText;
        rt::Value eid, qid;
    };

    void openBridge();
    void closeBridge();
    void askForUrl(const QString& action, void (AneVocet::*set)(const QString&));
    void applyRecordMode();

    Job begin(State state, int track);
    void end(const Job& job);
    /// The app has gone to the background since the job began.
    bool isInterrupted(const Job& job) const {
        return !mIsActivate || job.number == _interruptedJob;
    }
    /// When `start` answers an error, the event reports the failure.
    void launch(const Job& job, const QString& step, const QString& finishEvent,
                const std::function<int(AneVocet&)>& start);
    void fail(const Job& job, const QString& finishEvent);
    void report(const QString& event, const rt::Value& payload);

    void onAudioStart(int code);
    void onAudioFinish(const Job& job, const QString& event, const QString& step, int code);
    void upload(Job job, const rt::Value& params);
    void onUploadFinish(const Job& job, int code, const QString& response);
    void assessAndUpload(Job job, const Assessment& assessment, const rt::Value& access);
    void onAssessAndUploadFinish(const Job& job, const Assessment& assessment, int status,
                                 const QString& response);

    void vocetCheckError(int code, const QString& step);
    void alert(const QString& text);

    AneVocet::Ptr mVocet;
    VocetStatusCheck _statusCheck;
    bool mIsActivate = true;
    int _lastJob = 0;
    int _interruptedJob = 0;
    std::vector<std::pair<QString, rt::Value>> _heldReports;
    /// From one initRecord() to its destroyRecord().
    rt::Lifetime _session;
};

}  // namespace orvel
