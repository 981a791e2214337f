#pragma once

#include <QString>

/// The keys of the messages between the sub-apps and their host, each with what is sent and, after
/// the arrow, what is answered. A failure is answered with a PlatformFailure.
struct SubAppMessageConstant {
    // From the exercise player, by message2platform().

    static inline const QString A2P_LEARN_NEED_LOGIN = "A2P_LEARN_NEED_LOGIN";
    /// [exercise ids] → [exercises]. Without onFail, a failure ends the run.
    static inline const QString A2P_LEARN_GET_EXECISE_DATA = "A2P_LEARN_GET_EXECISE_DATA";
    /// [exported answers] → the server's result, with "isGuest".
    static inline const QString A2P_LEARN_FINISH_EXERCISE = "A2P_LEARN_FINISH_EXERCISE";
    /// Of the timed test, which this shell never starts.
    static inline const QString A2P_LEARN_QUIT_EXERCISE_CONFIRM_TYPE =
        "A2P_LEARN_QUIT_EXERCISE_CONFIRM_TYPE";
    /// One answer for a teacher to mark → the server's result.
    static inline const QString A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE =
        "A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE";
    /// Says that the teacher has marked it, and offers the study report; "no" calls onFail.
    static inline const QString A2P_LEARN_SHOW_YES_NO_PANEL = "A2P_LEARN_SHOW_YES_NO_PANEL";
    /// → whether the pupil may go on.
    static inline const QString A2P_LEARN_SHOW_PARENT_CONFIRM = "A2P_LEARN_SHOW_PARENT_CONFIRM";
    /// Opens the study report in the browser.
    static inline const QString A2P_LEARN_GET_REPORTS_URL = "A2P_LEARN_GET_REPORTS_URL";
    static inline const QString A2P_LEARN_CLICK_SND_EFFECT = "A2P_LEARN_CLICK_SND_EFFECT";
    static inline const QString A2P_LEARN_SHOW_REPORT_PANEL = "A2P_LEARN_SHOW_REPORT_PANEL";
    static inline const QString A2P_LEARN_GUEST_TO_REG = "A2P_LEARN_GUEST_TO_REG";
    static inline const QString A2P_LEARN_GUEST_TO_LOGIN = "A2P_LEARN_GUEST_TO_LOGIN";
    /// The id of a package that has to be downloaded again.
    static inline const QString A2P_LEARN_PACK_ASSETS_ERROR = "A2P_LEARN_PACK_ASSETS_ERROR";
    /// → {device_model, manufacturer}
    static inline const QString A2P_LEARN_GET_DEVICE_INFO = "A2P_LEARN_GET_DEVICE_INFO";

    // From the exercise player, by message2platformSync().

    /// → the style of the course; empty without one.
    static inline const QString A2P_LEARN_GET_APP_TYPE = "A2P_LEARN_GET_APP_TYPE";
    /// → the TemplateManager, or null.
    static inline const QString A2P_LEARN_GET_TEMPLATE_MANAGER = "A2P_LEARN_GET_TEMPLATE_MANAGER";
    /// → 0: a take ends with the voice; 1: after a fixed time.
    static inline const QString A2P_LEARN_GET_SAS_RECORD_MODE = "A2P_LEARN_GET_SAS_RECORD_MODE";
    /// → the seconds of that time for each word.
    static inline const QString A2P_LEARN_GET_RECORD_MODE_FIXED_FACTOR =
        "A2P_LEARN_GET_RECORD_MODE_FIXED_FACTOR";

    // From both players, by message2platform().

    /// [text, title, optional type] from the exercise player, [type, text, title] from the library.
    static inline const QString A2P_LEARN_SHOW_MSG_PANEL = "A2P_LEARN_SHOW_MSG_PANEL";
    /// → {token, passport_id, game_name}
    static inline const QString A2P_LEARN_GET_UPLOAD_PARAMS = "A2P_LEARN_GET_UPLOAD_PARAMS";
    /// Whether to make a new token → {access_token, passport_id}
    static inline const QString A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS =
        "A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS";
    static inline const QString A2P_LEARN_GET_UPLOAD_URL = "A2P_LEARN_GET_UPLOAD_URL";
    static inline const QString A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL =
        "A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL";

    // From the library, by message2platform().

    /// {book_id, results} → the server's answer.
    static inline const QString A2P_LIBRARY_COMMIT_ANSWER = "COMMIT_ANSWER";
    static inline const QString A2P_LIBRARY_PREVIEW_WORKS = "PREVIEW_WORKS";
    /// {book_id, template_module} → the server's answer, with "qrcode".
    static inline const QString A2P_LIBRARY_SHARE_WORKS = "SHARE_WORKS";
    /// {book_id, template_module} → the address; fails with the reason "timeout" or "no_url".
    static inline const QString A2P_LIBRARY_GET_VIDEO_URL = "LB_GET_VIDEO_URL";
    /// A drawing as Base64 → its address.
    static inline const QString A2P_LIBRARY_UPLOAD_UGC = "UPLOAD_UGC";
    /// → {isAndroid, device_model, manufacturer, os}
    static inline const QString A2P_LIBRARY_GET_DEVICE_INFO = "A2P_LIBRARY_GET_DEVICE_INFO";

    // From the library, by message2platformSync().

    /// {videoUrl, qrCode, module, editCallback, closeCallback}
    static inline const QString A2P_LIBRARY_PLAY_VIDEO = "PLAY_VIDEO";

    // To the exercise player, by message2app().

    static inline const QString P2A_LEARN_BACK = "P2A_LEARN_BACK";

    // The types of a message panel.

    static inline const QString MSG_TYPE_CONFIRM = "MSG_TYPE_CONFIRM";
    static inline const QString MSG_TYPE_YES_NO = "MSG_TYPE_YES_NO";

    /// In a book's answers, the address of a picture that could not be uploaded while the book was
    /// open begins with this and goes on with the picture in Base64.
    static inline const QString UNSENT_PICTURE = "data:image/jpeg;base64,";
};

/// The name under which the exercise player knows the keys.
using LearningMessageConst = SubAppMessageConstant;
