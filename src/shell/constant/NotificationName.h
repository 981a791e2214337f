#pragma once

#include <QString>

/// The names of the shell's notifications: what its parts tell each other through the facade. The
/// body that goes with a name is described where it is handled.
struct NotificationName {
    // Start-up, version and device checks
    static inline const QString COMMAND_STARTUP = "COMMAND_STARTUP";
    static inline const QString COMMAND_STARTUP_PRELOAD = "COMMAND_STARTUP_PRELOAD";
    static inline const QString COMMAND_DEPOSE = "COMMAND_DEPOSE";
    static inline const QString PRELOAD_COMPLETE = "PRELOAD_COMPLETE";
    static inline const QString STARTUP_LOADING_END = "START_LOADING_END";
    static inline const QString LOGO_DISPLAY_COMPLETE = "LOGO_DISPLAY_COMPLETE";
    static inline const QString LOGO_FADE_IN_COMPLETE = "LOGO_FADE_IN_COMPLETE";
    static inline const QString STARTUP_LOADING_FADE_COMPLETE = "STARTUP_LOADING_FADE_COMPLETE";
    static inline const QString CHECK_VERSION_FIRST = "CHECK_VERSION_FIRST";
    static inline const QString CHECK_VERSION_FIRST_DONE = "CHECK_VERSION_FIRST_DONE";
    static inline const QString CHECK_VERSION = "CHECK_VERSION";
    static inline const QString CHECK_VERSION_UPDATE = "CHECK_VERSION_UPDATE";
    static inline const QString COMMAND_CHECK_SPACE_AVAILABLE = "COMMAND_CHECK_SPACE_AVAILABLE";
    static inline const QString COMMAND_CHECK_ANDROID_SCREEN_SIZE =
        "COMMAND_CHECK_ANDROID_SCREEN_SIZE";
    static inline const QString COMMAND_CHECK_EVN_ANDX86 = "COMMAND_CHECK_EVN_ANDX86";
    static inline const QString COMMAND_CHECK_CDN_INFO = "COMMAND_CHECK_CDN_INFO";

    // Layers, pages and pop-ups
    static inline const QString ADD_PAGE_VIEW = "ADD_PAGE_VIEW";
    static inline const QString REMOVE_PAGE_VIEW = "REMOVE_PAGE_VIEW";
    static inline const QString REMOVE_COMMON_PAGES = "REMOVE_COMMON_PAGES";
    static inline const QString REMOVE_COMMONPOPS = "REMOVE_COMMONPOPS";
    static inline const QString NFT_SHOW_POPUP_LAYER = "NFT_SHOW_POPUP_LAYER";
    static inline const QString NFT_HIDE_POPUP_LAYER = "NFT_HIDE_POPUP_LAYER";
    static inline const QString NFT_SHOW_BG_LAYER = "NFT_SHOW_BG_LAYER";
    static inline const QString NFT_HIDE_BG_LAYER = "NFT_HIDE_BG_LAYER";
    static inline const QString SET_BACKGROUND = "set_background";
    static inline const QString CLEAN_BACKGROUND = "clean_background";
    static inline const QString ADD_POPUP = "add_popup";
    static inline const QString REMOVE_POPUP = "remove_popup";
    static inline const QString PAGE_ENTER = "PAGE_ENTER";
    static inline const QString PAGE_BACK = "PAGE_BACK";
    static inline const QString POPUP = "POPUP";
    static inline const QString CLOSE_POPUP = "CLOSE_POPUP";
    static inline const QString MDT_RESET = "RESET";
    static inline const QString SUB_MDT_SHOW = "SHOW_SUB_MDT";
    static inline const QString SUB_MDT_HIDE = "HIDE_SUB_MDT";
    static inline const QString SUB_MDT_CLOSE = "CLOSE_SUB_MDT";
    static inline const QString LOCK_SCREEN = "lock_screen";
    static inline const QString UNLOCK_SCREEN = "unlock_screen";
    static inline const QString SHOW_DISPLAY_LIST_INFO = "SHOW_DISPLAY_LIST_INFO";

    // Panels, alerts and loading views
    static inline const QString SHOW_MSG_PANEL = "SHOW_MSG_PANEL";
    static inline const QString SHOW_ERROR_MSG_PANEL = "SHOW_ERROR_MSG_PANEL";
    static inline const QString SHOW_WARN_MSG_PANEL = "SHOW_WARN_MSG_PANEL";
    static inline const QString CLOSE_MSG_PANEL = "CLOSE_MSG_PANEL";
    static inline const QString CLOSE_ALL_MSG_PANEL = "CLOSE_ALL_MSG_PANEL";
    static inline const QString SHOW_ALERT = "SHOW_ALERT";
    static inline const QString SHOW_LOADING = "show_loading";
    static inline const QString UPDATE_LOADING = "update_loading";
    static inline const QString CLOSE_LAODING = "close_loading";
    static inline const QString SHOW_WAITING = "show_waiting";
    static inline const QString CLOSE_WAITING = "close_waiting";
    static inline const QString SHOW_PARENT_CONFIRM = "show_parent_confirm";

    // Resources
    static inline const QString LOAD_UI = "load_ui";
    static inline const QString CLEAR_RES_GROUP = "clear_res_group";
    static inline const QString SHOW_RES_INFO = "show_res_info";
    static inline const QString LOAD_RES = "load_res";
    static inline const QString LOAD_RES_LIST = "load_res_list";
    static inline const QString LOAD_SAVE_REMOTE_RES_LIST = "load_save_remote_res_list";
    static inline const QString SAVE_REMOTE_RES_LIST = "save_remote_res_list";
    static inline const QString STOP_CURT_REMOTE_LOAD = "STOP_CURT_REMOTE_LOAD";
    static inline const QString STOP_ALL_REMOTE_LOAD = "STOP_ALL_REMOTE_LOAD";

    // Sound
    static inline const QString PLAY_SOUND = "play_sound";
    static inline const QString STOP_SOUND = "stop_sound";
    static inline const QString PLAY_SND_EFFECT = "play_sound_effect";
    static inline const QString STOP_SND_EFFECT = "stop_sound_effect";
    static inline const QString PLAY_SND_BG = "play_sound_bg";
    static inline const QString STOP_SND_BG = "stop_sound_bg";
    static inline const QString STOP_GROUP_SOUND = "stop_group_sound";

    // Users, classes and sub-apps
    static inline const QString LOGIN = "LOGIN";
    static inline const QString CANCEL_LOGIN = "CANCEL_LOGIN";
    static inline const QString COMMAND_CHECK_USER = "COMMAND_CHECK_USER";
    static inline const QString COMMAND_CHECK_LAST_USER = "COMMAND_CHECK_LAST_USER";
    static inline const QString ADD_CLASS = "ADD_CLASS";
    static inline const QString QUIT_CLASS = "QUIT_CLASS";
    static inline const QString COMMAND_RUN_SUBAPP = "COMMAND_RUN_SUBAPP";
    static inline const QString COMMAND_EXIT_SUBAPP = "COMMAND_EXIT_SUBAPP";
    static inline const QString CMD_CHECK_QRCODE_OPERATE = "CMD_CHECK_QRCODE_OPERATE";

    // Configuration, downloads, lobby and courses
    static inline const QString CMD_UPDATE_COURSE_CFG = "CMD_UPDATE_COURSE_CFG";
    static inline const QString CMD_MACRO_UPDATE_EXERCISE_CFG = "CMD_MACRO_UPDATE_EXERCISE_CFG";
    static inline const QString COMPLETE_MACRO_UPDATE_EXERCISE_CFG =
        "COMPLETE_MACRO_UPDATE_EXERCISE_CFG";
    static inline const QString LOAD_TASK_PROGRESS = "LOAD_TASK_PROGRESS";
    static inline const QString LOAD_TASK_COMPLETE = "LOAD_TASK_COMPLETE";
    static inline const QString LOAD_TASK_FAIL = "LOAD_TASK_FAIL";
    static inline const QString LOAD_TASK_INTERRUPT = "LOAD_TASK_INTERRUPT";
    static inline const QString CHANGE_USER_COURSE_COMPLETE = "USER_COURSE_CHANGE_COMPLETE";
    static inline const QString LOAD_USER_COURSE_COVER_COMPLETE = "LOAD_USER_COURSE_COVER_COMPLETE";
    static inline const QString CHECK_SCHOOL_CHANGE = "CHECK_SCHOOL_CHANGE";
    static inline const QString UPDATE_SCHOOL_LOGOS = "UPDATE_SCHOOL_LOGOS";
    static inline const QString UPDATE_LOBBY_ICON_EFFECT = "UPDATE_LOBBY_ICON_EFFECT";
    static inline const QString CLEAN_LOBBY_EFFECT = "CLEAN_LOBBY_EFFECT";
    static inline const QString START_LOBBY_BUSINESS_INFO_UPDATE =
        "START_LOBBY_BUSINESS_INFO_UPDATE";
    static inline const QString UPDATE_RECOMMEND_COURSE = "UPDATE_RECOMMEND_COURSE";
    static inline const QString GET_GOLD_REFRESH = "GET_GOLD_REFRESH";

    // Kept for later use
    static inline const QString COMMAND_WEB_API_TEST = "COMMAND_WEB_API_TEST";
    static inline const QString SHOW_COMMON_MSG = "show_common_msg";
    static inline const QString UI_READY = "ui_ready";
    static inline const QString PLAY_THIS = "play_this";
    static inline const QString PLAY_NEXT = "play_next";
    static inline const QString PLAY_START = "play_start";
    static inline const QString PLAY_COMPLETE = "play_complete";
    static inline const QString VIDEO_CLOSE = "video_close";
    static inline const QString VIDEO_PAUSE = "video_pause";
    static inline const QString DEBUG_TOGGLE_CENTER_LINE = "DEBUG_TOGGLE_CENTER_LINE";
    static inline const QString DEBUG_HTTP_TEST = "DEBUG_HTTP_TEST";
    static inline const QString LOAD_TASK_LIST = "LOAD_TASK_LIST";
    static inline const QString LOAD_TASK_START = "LOAD_TASK_START";
    static inline const QString LOAD_TASK_EXIT = "LOAD_TASK_EXIT";
    static inline const QString UPDATE_NEW_COURSE_NUM = "UPDATE_NEW_COURSE_NUM";
    static inline const QString LOGIN_COMPLETE = "LOGIN_COMPLETE";

    // Sort keys of pop-up windows; a greater key lies higher.
    static constexpr int PRIORITY_LOW = 0xFFFFF;
    static constexpr int PRIORITY_NORMAL = 0xFFFFFF;
    static constexpr int PRIORITY_HIGH = 0xFFF0000;
    static constexpr int PRIORITY_EXTRA_HIGH = 0xFFFF000;
};
