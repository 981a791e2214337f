/*
 * Gathers the strings by which one area of the shell asks for a screen of another; enterPage()
 * hands such a name to MdtClass::named(). Some values are CamelCase and others snake_case, so use
 * the constants rather than derive a name.
 */
#pragma once

#include <QString>

/// The registry names of the screens that are entered from other areas of the shell.
struct ScreenName {
    static inline const QString LOBBY = "LobbyMdt";
    static inline const QString LOGIN = "LoginMdt";
    static inline const QString REGISTER = "register_mdt";
    static inline const QString COMPLETE_AVATAR = "CompleteAvatarMdt";
    static inline const QString USER_LIST = "UserListMdt";
    static inline const QString USER_PANEL = "UserPanelMdt";
    static inline const QString GOLD_PANEL = "GoldPanelMdt";
    static inline const QString CLASS_REWARD = "class_reward_mdt";
    static inline const QString COURSE_LIST = "course_list_mdt";
    static inline const QString QR_CODE_SCAN = "qr_code_scan_mdt";
    static inline const QString WEB_API_TEST = "web_api_test_mdt";
    static inline const QString EXERCISE_LIST = "exercise_list_mdt";
    static inline const QString ERROR_BANK = "errorbank_list_mdt";
    static inline const QString VIDEO_LIST = "video_list_ex_mdt";
    static inline const QString LIBRARY = "library_mdt";
    // The value shares only the word "video" with the constant, so a search for one does not find
    // the other.
    static inline const QString WORK_VIDEO = "stage_video_player_mdt";
};
