#pragma once

#include "runtime/base/Value.h"

#include <optional>

/// What exercises and books need alike around their AneVocet.
struct VocetUtils {
    static inline const QString VOCET_ERROR_NETWORK = "网络出错啦，请检查后再试吧。";
    static inline const QString VOCET_ERROR_REMOTE_SERVER = "远程访问出错啦，过会儿再试吧。";
    static inline const QString VOCET_ERROR_NOT_PERMISSION_IOS =
        "您关闭了应用的录音权限。请您在“设置”->“隐私”->“麦克风”里重新打开它再开始录音吧。";
    static inline const QString VOCET_ERROR_NOT_PERMISSION_ANDROID =
        "没有录音权限诶……让爸爸/妈妈帮你打开吧。";

    /// The identifier to construct an AneVocet with.
    static QString getVocetName(const QString& passportId = {});
    /// What the pupil may be told of a failed network, a failed server or a refused microphone;
    /// null for other codes. Which of them are shown is the caller's choice.
    static QString textForPupil(int errorCode);
};

/// Judges the HTTP statuses of assessments. A refused token is renewed twice, and then no more
/// until an answer has been accepted.
class VocetStatusCheck {
public:
    enum class Verdict { Accept, RenewToken, Reject };

    Verdict judge(int status, bool acceptsServerFailure);

private:
    int _tokenOverdue = 0;
};

/// How the school scored a take.
struct DsrResult {
    struct Score {
        double score = 0;
        /// The score itself where the service names none to show.
        double displayScore = 0;
        /// "perfect", "failed" or another word for a pass; empty where the service names none.
        QString passResult{};
    };
    struct Word : Score {
        /// In upper case.
        QString word{};
    };

    Score whole{};
    QString sentence{};
    /// "ok", "loud", "noisy" or "soft".
    QString audioQuality{};
    /// The length of the take in seconds.
    double frames = 0;
    std::vector<Word> frameStats{};
    /// All of it as it came, for answer records and logs.
    rt::Value json{};
};

/// The response text of an assessment.
struct VocetAnswer {
    /// Null when the text is no JSON.
    rt::Value json = nullptr;
    /// The address of the stored take.
    QString uploadResult{};
    /// Nothing when "dsr_result" is missing or cannot be read.
    std::optional<DsrResult> dsrResult{};

    static VocetAnswer read(const QString& response);
};
