#pragma once

#include "shell/constant/ScreenName.h"

/// The rows of configs/subapp.xml.
struct SubAppName {
    static inline const QString LEARNINGS = "learnings";
    static inline const QString LIBRARY = "library";
};

/// The "curtMode" of a run: how it is set up, and where its answers go.
struct RunMode {
    static inline const QString HOMEWORK = "mode_homework";
    static inline const QString PR_EXERCISE = "mode_pr_exercise";
    static inline const QString ERRORBANK = "mode_errorbank";
    static inline const QString HISTORY_ERRORBANK = "mode_history_errorbank";
    static inline const QString LIBRARY = "MODE_LIBRARY";

    static bool isErrorBank(const QString& mode) {
        return mode == ERRORBANK || mode == HISTORY_ERRORBANK;
    }
};

/// The "source" of a run: the screen that it leads back to.
struct RunSource {
    static inline const QString EXERCISE_LIST = ScreenName::EXERCISE_LIST;
    static inline const QString ERRORBANK = ScreenName::ERROR_BANK;
    static inline const QString HISTORY_ERRORBANK = "history_errorbank_list_mdt";
    static inline const QString LIBRARY = ScreenName::LIBRARY;
    static inline const QString JUMP_TO_LIBRARY = "jump_to_library_mdt";
};
