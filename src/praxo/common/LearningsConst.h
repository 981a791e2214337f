/*
 * Keeps the fixed strings that the player's classes share: names of events and log steps, keys of
 * skin components and sounds, and the texts shown to the pupil. Some are compared with values from
 * elsewhere, such as the refusal reason of a failed commit, and must match them to the letter.
 */
#pragma once

#include <QString>

namespace praxo {

struct LearningsConst {
    // isProductionMode() compares the environment's mode with this whole string.
    static inline const QString MODE_PRODUCTION = "ipad-production";
    static inline const QString SKIN_URL_PREFIX = "mobile_learning/";

    // Events on the application.
    static inline const QString EVT_CHANGE_MODULE = "evt_change_module";
    static inline const QString EVT_MODULE_INIT_COMPLETE = "module_int_complete";

    // Steps in the log.
    static inline const QString EVT_ENTER_EXERCISE = "enter_exercise";
    static inline const QString EVT_NEXT_EXERCISE = "next_exercise";
    static inline const QString EVT_COMMIT_EXERISE = "commit_exercise";
    // Logged for any choice on the exit panel other than to continue.
    static inline const QString EVT_QUIT_EXERCISE_CONFIRM = "quit_exercise_confirm";
    static inline const QString EVT_QUIT_EXERCISE_CANCEL = "quit_exercise_cancel";

    // Components of the common skin.
    static inline const QString COMP_TOOLBAR_SKIN = "toolbarSkin";
    static inline const QString EXIT_CONFIRM_PANEL = "exitConfirmPanel";
    static inline const QString MSG_CONFIRM_PANEL = "msgConfirmPanel";
    static inline const QString TEST_TIME_CLOCK = "timerOfTest";
    static inline const QString REPORT_PANEL = "reportPanel";
    // Takes the place of REPORT_PANEL when the application's doRAExercise is set.
    static inline const QString REPORT_PANEL_FOR_RA = "reportPanelForRa";
    static inline const QString EXPLAIN_PANEL = "explainPanel";

    // Its sounds.
    static inline const QString SND_RIGHT = "snd_right";
    // This and the next are copies of SND_RIGHT, so they must stay below it; a new value there
    // changes all three.
    static inline const QString SND_FIRSTRIGHT = SND_RIGHT;
    static inline const QString SND_SECONDRIGHT = SND_RIGHT;
    static inline const QString SND_ERROR = "snd_error";
    static inline const QString SND_TRYAGAIN = "snd_tryagain";
    static inline const QString SND_FILL = "snd_fill";
    static inline const QString SND_COMPELTE = "snd_complete";

    /// Why the server refuses an answer that comes too late.
    static inline const QString REASON_MARKED = "cannot upload_answer after teacher marked";

    // Shown when the run ends with no exercise that could be played.
    static inline const QString MSG_EXERCISE_DATA_ERROR = "题目还没准备好哦~请到电脑上完成练习吧~";
    static inline const QString ASSETS_ERROR_MSG = "加载题目出错，请重试！";
    static inline const QString COMMIT_ERROR_MSG = "提交成绩失败，请重试！";
    // A question, not a notice: it asks whether to quit although the results are still not
    // submitted.
    static inline const QString MSG_LEAVE_UNSENT = "成绩还是没有提交成功，不提交就退出吗？";
};

}  // namespace praxo
