#pragma once

#include "ane/AneVocet.h"
#include "ane/VocetUtils.h"
#include "praxo/common/LearningBaseApp.h"
#include "praxo/speech/OwnPopUp.h"
#include "praxo/speech/RAMetaDataVo.h"
#include "praxo/speech/VocetLogConst.h"

namespace praxo::speech {

/// The recorder of one module. It sets the AneVocet up, gets addresses and tokens from the host,
/// writes the log records and tells the pupil what has failed.
///
/// One thing runs at a time, and ends in exactly one call unless it is abandoned. Off a device
/// there is no AneVocet: nothing may be started then.
class SpeechRecorder {
public:
    static constexpr int DEFAULT_DURATION = 60000;  // ms
    static constexpr int DEFAULT_GAP = 1000;
    static constexpr int DEFAULT_WAIT = 5000;
    /// Before the pupil may end a take.
    static constexpr int MIN_RECORD_TIME = 2000;

    /// The types differ in the failures that they show, and in what they log.
    enum class Kind { ReadAloud, Dialogue, FlashCard, Interpretation };

    struct Take {
        std::function<void()> onStart{};
        std::function<void(double average)> onVolume{};
        /// False when it has failed.
        std::function<void(bool isKept)> onFinish{};
    };
    struct Sentence {
        QString assessed;
        QString shown;
    };
    /// Nothing when it has failed. An answer need not hold a result.
    using OnAssessed = std::function<void(const std::optional<VocetAnswer>&)>;
    struct Upload {
        /// For the log: the track that was in use, and whether the start names them all instead.
        int trackIndex = 0;
        bool logsEveryTrack = false;
        std::function<void(double ratio)> onProgress;
        /// The addresses in the order of the tracks; none when it has failed.
        std::function<void(const QStringList&)> onFinish;
        /// The host gave no parameters, and nothing was sent.
        std::function<void()> onRefused;
    };

    /// When the AneVocet cannot be made, the pupil is told and the run ends.
    SpeechRecorder(LearningBaseApp& app, Kind kind);
    ~SpeechRecorder();

    bool exists() const { return bool(_vocet); }
    bool isBroken() const { return _isBroken; }

    /// For each exercise: abandons what runs, and makes an empty track for each entry.
    void prepare(std::vector<RAMetaDataVo> tracks);
    /// Metadata for a track of the current exercise.
    RAMetaDataVo newMetaData(int componentId = 0) const;
    void notePlayedSample(int track);
    bool hasSound(int track) const { return _vocet && _vocet->getTrackDuration(track) > 0; }

    /// As the host asks for it, with the default times.
    const VocetRecordMode& usualMode() const { return _usualMode; }
    /// How long a take of fixed length lasts for so many words, in ms.
    int timeForWords(int count) const { return int(count * _record_mode_fixed_factor * 1000); }

    void record(int track, const VocetRecordMode& mode, Take take);
    /// A short take that only finds out whether the microphone works. The track stays as it is.
    void testMicrophone(int track, int ms, std::function<void(bool works)> onFinish);
    /// Ends the take now, and keeps it.
    void stopRecord(bool isByPupil);

    void play(int track, std::function<void()> onStart, std::function<void()> onFinish);
    void stopPlayback();

    /// Assesses and uploads a track. An expired token is renewed.
    void assess(int track, Sentence sentence, OnAssessed onAssessed);
    /// All tracks.
    void upload(Upload upload);

    /// Ends what runs, and closes the microphone. Its callbacks never come, and a take that it ends
    /// leaves the former one of its track.
    void abandon();

    void vocetLogstash(const QString& event, rt::Value data);

private:
    using Code = VocetErrorCode;
    using Event = VocetLogConst;
    using Message = LearningMessageConst;

    static const rt::Logger logger;
    /// How long a text is shown where no host shows it, in ms.
    static constexpr qint64 SHORT_NOTE = 500, LONG_NOTE = 2000;

    enum class Work { None, Test, Take, Playback, Assessment, Upload };

    void initVocet();
    void askForUrl(const QString& key, void (AneVocet::*set)(const QString&));
    void begin(Work work, int track);
    void end();
    void updateMetaData(int track);
    void logRecordFinish(int code);
    rt::Value trackFields() const;

    void askForParams(const QString& key, const rt::Value& data,
                      std::function<void(const rt::Value&)> onParams,
                      std::function<void()> onRefused);
    void startAssessAndUpload(bool generateNewToken);
    rt::Value assessParams(const rt::Value& credentials) const;
    void onAssessFinish(int code, int status, const QString& response);
    void reject(int code, int status);
    void logAssessment(const VocetAnswer& answer);
    void finishAssessment(const std::optional<VocetAnswer>& answer);
    void sendTracks(const rt::Value& params, const Upload& upload);

    /// Logs and shows a failure; answers whether the code is one.
    bool checkError(int code, const QString& flag);
    QString getErrorString(int code) const;
    void logError(int code, const QString& text, const QString& flag, rt::Value more);
    void catchNativeError(const VocetError& error, bool forceQuit);
    void tell(const QString& text, qint64 msWhenAlone);

    LearningBaseApp& _app;
    const Kind _kind;
    AneVocet::Ptr _vocet;
    bool _isBroken = false;
    VocetRecordMode _usualMode{VocetRecordMode::VANTU_SAS_RECORD_MODE_VAD, DEFAULT_DURATION,
                               DEFAULT_GAP, DEFAULT_WAIT};
    double _record_mode_fixed_factor = 5;
    std::vector<RAMetaDataVo> _metaData;

    Work _work = Work::None;
    int _trackIndex = 0;
    std::function<void()> _onAudioStart;
    Sentence _sentence;
    OnAssessed _onAssessed;
    VocetStatusCheck _statusCheck;
    qint64 _sentAt = 0;

    struct Devices {
        QString inputs, outputs;
    };
    std::optional<Devices> _devices;
    OwnPopUp _note;
    rt::Lifetime _workLife;
    rt::Lifetime _life;
};

}  // namespace praxo::speech
