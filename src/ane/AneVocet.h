#pragma once

#include "ane/AneVocetContext.h"
#include "ane/extension/VocetErrorCode.h"
#include "ane/extension/VocetRecordMode.h"

/// A step of the speech extension without which nothing can go on has failed.
class VocetError : public rt::Error {
public:
    VocetError(const QString& step, int code) : Error("Vocet error when " + step), code(code) {}
    int code;
};

/// Records the pupil's speech into tracks, plays them back, and has them assessed and uploaded.
///
/// Operations answer at once with a VocetErrorCode. One that starts something and answers 0 ends in
/// exactly one onFinish from the event loop, which also carries its failures, unless reset() or
/// destroy() comes first. Every callback may be empty. Keep one object at a time: all share their
/// tracks and callbacks.
class AneVocet : public rt::EventDispatcher {
public:
    using Ptr = std::shared_ptr<AneVocet>;
    using OnFinish = std::function<void(int errorCode)>;
    /// Volumes from 0 to 1, the duration in ms.
    using OnVolume = std::function<void(double volume, double peak, double duration)>;
    /// The status is that of the HTTP answer, 0 without one.
    using OnAnswer = std::function<void(int errorCode, int statusCode, const QString& response)>;
    using OnProgress = std::function<void(qint64 total, qint64 now)>;

    /// Throws VocetError.
    static int initialize();
    static int terminate();
    static bool isSupported();
    static QString version();
    /// For logs; VocetUtils has the texts for the pupil.
    static QString getErrorString(int code);
    static int MAX_TRACK_COUNT();
    static int DEFAULT_TRACK_COUNT();
    static QString DEFAULT_ASSESS_URL();
    static QString DEFAULT_ASSESS_URL_DEV();
    static QString DEFAULT_ASSESS_URL_PRD();
    static QString DEFAULT_UPLOAD_URL();
    static QString DEFAULT_UPLOAD_URL_DEV();
    static QString DEFAULT_UPLOAD_URL_PRD();

    /// Throws VocetError.
    explicit AneVocet(const QString& identifier = {});
    ~AneVocet() override;
    /// Throws VocetError. A second call does nothing.
    void destroy(bool needTerminate = true);
    /// Destroys it and throws nothing.
    void dispose() override;

    // The setters throw VocetError.
    QString assessUrl() const;
    void setAssessUrl(const QString& url);
    QString uploadUrl() const;
    void setUploadUrl(const QString& url);

    VocetRecordMode recordMode() const;
    void setRecordMode(const VocetRecordMode& mode);
    /// Called whenever a recording or a playback really starts; a reset forgets it.
    void setAudioStartCallback(const OnFinish& callback);
    QStringList getAudioCurrentInputs() const;
    QStringList getAudioCurrentOutputs() const;

    /// Empties all tracks. Throws rt::Error above MAX_TRACK_COUNT.
    int prepare(int trackCount = 1);
    /// The same, and no callback given so far is called any more.
    int reset(int trackCount = 1);
    void trackReset(int track);
    void trackAllReset();
    int setMetaDataAtTrackIndex(int track, const rt::Value& metaData);
    int isTrackTecorded(int track, const std::function<void(bool recorded)>& callback);
    /// Milliseconds.
    double getTrackDuration(int track) const;
    /// A wav file; empty for an empty track.
    QByteArray getRecord(int track, int sampleRate = 16000);
    QList<QByteArray> getRecords(const QList<int>& tracks, int sampleRate = 16000);

    int startRecord(int track, const OnFinish& onFinish = {}, const OnVolume& onVolume = {});
    /// A VAD take then finishes with RECORD_CANCELLED, a FIXED one with 0; both are kept.
    int stopRecord(int track);
    /// The same for a take that is not to be kept, also when it has just ended: the track gets back
    /// what it held before.
    int dropRecord(int track);
    void pauseRecord(int track);
    void resumeRecord(int track);

    int startPlayback(int track, const OnFinish& onFinish = {}, const OnVolume& onVolume = {});
    /// Start and end in ms.
    int startPlaybackRange(int track, double start, double end, const OnFinish& onFinish = {},
                           const OnVolume& onVolume = {});
    int stopPlayback(int track);
    void puasePlayback(int track);
    void resumePlayback(int track);

    /// Names no pupil, so the take is scored but not kept.
    int assessRecord(int track, const QString& sentence, const OnAnswer& onFinish = {},
                     const OnProgress& onProgress = {});
    /// Parameters, if given, need "access_token", "passport_id", "app_name", "file_ext",
    /// "exercise_id" and "question_id". VocetAnswer reads the response.
    int assessAndUploadRecord(int track, const QString& sentence, const OnAnswer& onFinish = {},
                              const OnProgress& onProgress = {}, const rt::Value& params = {});
    int onlyAssessRecord(int track, const QString& sentence, const OnAnswer& onFinish = {},
                         const OnProgress& onProgress = {}, const rt::Value& params = {});
    int onlyUploadRecord(int track, const QString& sentence, const OnAnswer& onFinish = {},
                         const OnProgress& onProgress = {}, const rt::Value& params = {});
    int assessCancel(int track);

    /// Parameters, if given, need "token", "passport_id" and "game_name". The response is the
    /// address of the recording, for a list a JSON array of addresses.
    int uploadRecord(int track, const OnAnswer& onFinish = {}, const OnProgress& onProgress = {},
                     const rt::Value& params = {});
    int uploadRecord(const QList<int>& tracks, const OnAnswer& onFinish = {},
                     const OnProgress& onProgress = {}, const rt::Value& params = {});
    int uploadCancel(int track);
    int uploadCancel(const QList<int>& tracks);

    void printLog(const QString& text = {}) const;

private:
    struct Service {
        bool upload;
        bool recognize;
    };

    static void onStatus(const QString& code, const QString& level);
    static void handleExternalEvents(const QString& code, const QString& level);
    void setUserAgent(const QString& userAgent);
    /// The index is a track or a list of tracks.
    int checkTrackIndex(const rt::Value& index) const;
    /// Sends the order if its "index" is good, and then sets the flag.
    int send(const char* function, const rt::Value& order, bool& flag, bool value);
    int startAudio(const char* function, rt::Value order, bool& flag, const OnFinish& onFinish,
                   const OnVolume& onVolume);
    int startRequest(const char* function, rt::Value order, bool& flag, const OnAnswer& onFinish,
                     const OnProgress& onProgress);
    int assessWith(Service service, int track, const QString& sentence, const OnAnswer& onFinish,
                   const OnProgress& onProgress, const rt::Value& params);
    int upload(const rt::Value& index, const OnAnswer& onFinish, const OnProgress& onProgress,
               const rt::Value& params);
    rt::Value whileAlive(const rt::Value& function) const;

    static inline bool _isInitialized = false;
    bool _hasInstance = false;
    int _trackCount = 1;
    // Whether volume and progress reach the caller.
    bool _isRecording = false;
    bool _isPlaying = false;
    bool _isAssessing = false;
    bool _isUploading = false;
    rt::Lifetime _life;
};
