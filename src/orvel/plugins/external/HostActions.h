#pragma once

#include "runtime/base/Value.h"

#include <QString>

namespace orvel {

/// What scenes ask of their host, through the inside MessagePipelinePlugin.
inline namespace MessagePipelineActionConst {

// With callAsync: the data, then the reply.

/// {book_id, results}
inline const QString COMMIT_ANSWER = "COMMIT_ANSWER";
inline const QString PREVIEW_WORKS = "PREVIEW_WORKS";
/// {book_id, template_module}; {qrcode}
inline const QString SHARE_WORKS = "SHARE_WORKS";
/// A JPEG in Base64; its URL.
inline const QString UPLOAD_UGC = "UPLOAD_UGC";
/// True for a new token; {access_token, passport_id}
inline const QString GET_MEDIA_ASSESS_AND_UPLOAD_PARAMS = "GET_ASSESS_AND_UPLOAD_PARAMS";
inline const QString GET_MEDIA_ASSESS_AND_UPLOAD_URL = "GET_MEDIA_ASSESS_AND_UPLOAD_URL";
/// Nothing; {token, passport_id, game_name}
inline const QString GET_MEDIA_UPLOAD_PARAMS = "GET_MEDIA_UPLOAD_PARAMS";
inline const QString GET_MEDIA_UPLOAD_URL = "GET_MEDIA_UPLOAD_URL";
/// {book_id, template_module}; the URL of the video that was made of the pupil's works.
inline const QString GET_UGC_VIDEO_URL = "GET_UGC_VIDEO_URL";
/// Nothing; {isAndroid, device_model, manufacturer, os}
inline const QString GET_DEVICE_INFO = "GET_DEVICE_INFO";
/// An AlertPanelVO; rejected when the pupil says no.
inline const QString SHOW_ALERT_PANEL = "SHOW_ALERT_PANEL";
/// A record for the log; never answered.
inline const QString SEND_LOG = "SEND_LOG";

// With call.

inline const QString SHOW_LOADING = "SHOW_LOADING";
inline const QString CLOSE_LOADING = "CLOSE_LOADING";
/// {videoUrl, qrCode, module, editCallback(module), closeCallback()}
inline const QString PLAY_UGC_VIDEO = "PLAY_UGC_VIDEO";
inline const QString QUIT_APP = "QUIT_APP";

}  // namespace MessagePipelineActionConst

struct AlertPanelVO : rt::SharedObject {
    /// With one button, and with yes and no.
    static inline const QString CONFIRM_ALERT = "confirmAlert";
    static inline const QString CONFIRM_CANCEL_ALERT = "confirmCancelAlert";

    explicit AlertPanelVO(QString type = CONFIRM_ALERT, QString text = "", QString heading = "")
        : alertType(std::move(type)), message(std::move(text)), title(std::move(heading)) {}

    QString alertType;
    QString message;
    QString title;
};

/// Whether an action was rejected because the network failed or is off. Anything else is the
/// server's fault.
bool isNetworkFailure(const rt::Value& reason);

}  // namespace orvel
