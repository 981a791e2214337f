#pragma once

#include "runtime/base/Value.h"
#include "runtime/net/HttpClient.h"

namespace ane {

/// Recordings on their way to the speech service. It runs from its construction until it calls
/// onEnd, which may destroy it.
class SpeechRequest {
public:
    enum class Kind { Assessment, UploadOfOne, UploadOfList };
    struct Outcome {
        int code = 0;
        /// 0 without an answer.
        int status = 0;
        QString body{};
    };

    /// The fields travel as JSON; among them are the "recordings".
    SpeechRequest(Kind kind, const QString& url, const QString& userAgent, const rt::Value& fields);

    Kind kind() const { return _kind; }
    qint64 size() const { return _size; }
    void cancel();

    std::function<void(qint64 total, qint64 sent)> onProgress;
    std::function<void(const Outcome&)> onEnd;

private:
    Outcome outcomeOf(int status) const;
    /// Nothing unless the body names an address for each recording.
    std::optional<QString> addresses() const;
    void end(const Outcome& outcome);

    Kind _kind;
    int _recordingCount;
    qint64 _size = 0;
    QByteArray _body;
    rt::HttpClient _http;
};

}  // namespace ane
