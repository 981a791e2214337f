/*
 * Collects the strings that go to the analytics, as constants without state. A report combines two
 * of the groups: a kind says what sort of information it is, and an event or page says what it is
 * about. AppLink, for instance, sends UM_ANALYTICS_EVENT with KEY_CHANGE_PASSWD_DONE. The prefixes
 * UM_, KEY_, LABEL_ and PAGE_ tell the groups apart in code, since the values are all plain
 * QString and the compiler accepts any of them in any place.
 */
#pragma once

#include <QString>

/// What the analytics know: kinds of information, events and pages.
struct UMConst {
    // Kinds
    static inline const QString UM_ANALYTICS_EVENT = "UM_ANALYTICS_EVENT";
    static inline const QString UM_ANALYTICS_EVENT_WITH_LABEL = "UM_ANALYTICS_EVENT_WITH_LABEL";
    // Begin and end are separate kinds, so a page visit takes two reports, which belong together
    // by naming the same page.
    static inline const QString UM_ANALYTICS_PAGE_BEGIN = "UM_ANALYTICS_PAGE_BEGIN";
    static inline const QString UM_ANALYTICS_PAGE_END = "UM_ANALYTICS_PAGE_END";
    static inline const QString UM_ANALYTICS_EVENT_BEGIN = "UM_ANALYTICS_EVENT_BEGIN";
    // Like the other kinds, its value repeats the constant's name letter for letter. The events
    // below drop their prefix, except for KEY_CHANGE_BOOK_OK.
    static inline const QString UM_ANALYTICS_EVENT_END = "UM_ANALYTICS_EVENT_END";

    // Events: server calls and log
    static inline const QString KEY_ERROR_LOG = "error_log";
    static inline const QString KEY_WARN_LOG = "warn_log";
    static inline const QString KEY_INFO_LOG = "info_log";
    static inline const QString KEY_NET_STATUS_LOG = "net_status_log";

    // Events: start-up
    static inline const QString KEY_LAUNCHED = "launched";
    static inline const QString KEY_ACTIVE = "active";
    static inline const QString KEY_DEACTIVE = "deactive";

    // Events: lobby and courses
    static inline const QString KEY_BEFORE_ENTER_LOBBY = "before_enter_lobby";
    static inline const QString KEY_ENTER_CHANGE_BOOK = "enter_change_book";
    // The one event whose value keeps the prefix of its constant: it is "key_change_book_ok", not
    // "change_book_ok".
    static inline const QString KEY_CHANGE_BOOK_OK = "key_change_book_ok";
    static inline const QString KEY_CLICK_GOLD = "click_gold";
    // This value and the next three are in capitals, while their neighbours are in lower case.
    // QString compares with regard to case unless told otherwise, so "homework_icon_go" does not
    // equal KEY_HOMEWORK_ICON_GO.
    static inline const QString KEY_HOMEWORK_ICON_SHAKE = "HOMEWORK_ICON_SHAKE";
    static inline const QString KEY_HOMEWORK_ICON_GO = "HOMEWORK_ICON_GO";
    static inline const QString KEY_HOMEWORK_ICON_GOIR = "HOMEWORK_ICON_GOIR";
    static inline const QString KEY_LOBBY_HOMEWORK_RECEIVED = "LOBBY_HOMEWORK_RECEIVED";
    // Downloads have their events in pairs, the click and the end: click_download_x and
    // download_x_done. Courses, packages, units, groups, videos and the library each have such a
    // pair, so a new kind of download needs both.
    static inline const QString KEY_CLICK_DOWNLOAD_COURSE = "click_download_course";
    static inline const QString KEY_DOWNLOAD_COURSE_DONE = "download_course_done";
    static inline const QString KEY_CLICK_WEB_API_TEST = "click_web_api_test";
    static inline const QString KEY_CLICK_TEST = "click_test";

    // Events: accounts
    static inline const QString KEY_INFORMATION_BOARD = "information_board";
    static inline const QString KEY_CHANGE_PASSWD = "change_passwd";
    // AppLink sends it when it follows a link with from=reset, before it looks at the account that
    // the link names. It is therefore counted even when the passport_id is missing or refused.
    static inline const QString KEY_CHANGE_PASSWD_DONE = "change_passwd_done";
    static inline const QString KEY_FIND_PASSWD = "find_passwd";
    static inline const QString KEY_LOGOUT_USER = "logout_user";
    static inline const QString KEY_CHANGE_USER = "change_user";
    static inline const QString KEY_ENTER_USER_LIST = "enter_user_list";
    static inline const QString KEY_ADD_USER = "add_user";
    static inline const QString KEY_VISITOR_INFO_BOARD_REGISTER = "visitor_info_board_register";
    static inline const QString KEY_VISITOR_INFO_BOARD_LOGIN = "visitor_info_board_login";
    static inline const QString KEY_VISITOR_SUMMARY_BOARD = "visitor_summary_board";
    static inline const QString KEY_VISITOR_SUMMARY_BOARD_REGISTER =
        "visitor_summary_board_register";
    // The summary board has three events: the bare name and one each with _register and _login.
    // The visitor's info board has just the latter two.
    static inline const QString KEY_VISITOR_SUMMARY_BOARD_LOGIN = "visitor_summary_board_login";
    static inline const QString KEY_GET_WEIBO_TOKEN_SUCCESS = "GET_WEIBO_TOKEN_SUCCESS";
    static inline const QString KEY_GET_QQ_TOKEN_SUCCESS = "GET_QQ_TOKEN_SUCCESS";
    // The three differ in their number alone. Renumbering them would mix new counts with old ones
    // under the same name.
    static inline const QString KEY_REG_1 = "reg_1";
    static inline const QString KEY_REG_2 = "reg_2";
    static inline const QString KEY_REG_3 = "reg_3";
    static inline const QString KEY_CLICK_RATE = "click_rate";
    static inline const QString KEY_CLICK_FEEDBACK = "click_feedback";
    static inline const QString KEY_FEEDBACK_DONE = "feedback_done";

    // Events: classes and guidance
    static inline const QString KEY_MY_CLASS = "my_class";
    static inline const QString KEY_JOIN_CLASS_DONE = "join_class_done";
    static inline const QString KEY_INPUT_CLASS_CODE = "input_class_code";
    static inline const QString KEY_ENTER_REWARD = "enter_reward";
    // These three values write each word with a capital, as many page names do, and yet are
    // events.
    static inline const QString KEY_NEW_TUTOR_SHOW = "New_Tutor_Show";
    static inline const QString KEY_NEW_TUTOR_SKIP_ADDCLASS = "New_Tutor_Skip_Addclass";
    static inline const QString KEY_NEW_TUTOR_DONE = "New_Tutor_Done";

    // Events: homework and exercises
    static inline const QString KEY_BEFORE_ENTER_LEARNINGS = "before_enter_learnings";
    static inline const QString KEY_ENTER_HOMEWORK = "enter_homework";
    static inline const QString KEY_ENTER_MY_TASK = "enter_my_task";
    static inline const QString KEY_HOMEWORK_RCD_GO = "homework_rcd_go";
    static inline const QString KEY_HOMEWORK_RCD_SHOW = "homework_rcd_show";
    // Easily confused with the next event: this one is in capitals and ends in _ICON. Replacing
    // "homework_done" without regard to case would hit both.
    static inline const QString KEY_HOMEWORK_DONE_ICON = "HOMEWORK_DONE_ICON";
    static inline const QString KEY_HOMEWORK_DONE = "homework_done";
    static inline const QString KEY_ENTER_STUDYROOM = "enter_studyroom";
    static inline const QString KEY_BOX_OPEN = "box_open";
    static inline const QString KEY_ERRORBANK_LIST_HISTORY_ALL = "Errorbank_List_history_all";
    // The lower-case "history" in this event and the one before sets them apart from the page
    // "Errorbank_List_History".
    static inline const QString KEY_ERRORBANK_LIST_HISTORY_WRONG = "Errorbank_List_history_wrong";
    static inline const QString KEY_CLICK_DOWNLOAD_PACKAGE = "click_download_package";
    static inline const QString KEY_DOWNLOAD_PACKAGE_DONE = "download_package_done";
    static inline const QString KEY_CLICK_DOWNLOAD_UNIT = "click_download_unit";
    static inline const QString KEY_DOWNLOAD_UNIT_DONE = "download_unit_done";
    static inline const QString KEY_CLICK_DOWNLOAD_GROUP = "click_download_group";
    static inline const QString KEY_DOWNLOAD_GROUP_DONE = "download_group_done";

    // Events: videos and library
    static inline const QString KEY_ENTER_MV = "enter_MV";
    // MV stays in capitals here and in the play events, but the two download events write "mv".
    static inline const QString KEY_RECYCLE_MV = "recycle_MV";
    static inline const QString KEY_PLAY_MV = "play_MV";
    static inline const QString KEY_PLAY_MV_RECYCLE = "play_MV_recycle";
    static inline const QString KEY_PLAY_MV_PRE = "play_MV_pre";
    static inline const QString KEY_PLAY_MV_NEXT = "play_MV_next";
    static inline const QString KEY_CLICK_DOWNLOAD_MV = "click_download_mv";
    static inline const QString KEY_DOWNLOAD_MV_DONE = "download_mv_done";
    static inline const QString KEY_CLICK_DOWNLOAD_LIBRARY = "click_download_library";
    static inline const QString KEY_DOWNLOAD_LIBRARY_DONE = "download_library_done";

    // Events: pushes
    static inline const QString KEY_PUSH_NOTIFICATION_RECEIVED = "PUSH_NOTIFICATION_RECEIVED";
    static inline const QString KEY_PAYLOAD_RECEIVED = "PAYLOAD_RECEIVED";
    static inline const QString KEY_GETUI_OCCUR_ERROR = "GETUI_OCCUR_ERROR";

    // Events: message panels
    static inline const QString KEY_ERROR_MSG_PANEL = "error_msg_panel";
    static inline const QString KEY_WARN_MSG_PANEL = "warn_msg_panel";
    static inline const QString KEY_OTHER_MSG_PANEL = "other_msg_panel";

    // How a network test ended
    static inline const QString LABEL_STATUS_SUCCESS = "success";
    // Labels are not events: a label comes on top of an event, which is what
    // UM_ANALYTICS_EVENT_WITH_LABEL is for.
    static inline const QString LABEL_STATUS_FAIL = "fail";
    static inline const QString LABEL_STATUS_NO_WEB_CONNECTED = "no_web_connetcted";

    // Pages
    static inline const QString PAGE_LOBBY = "Lobby";
    static inline const QString PAGE_HOMEWORK_UNIT_LIST = "Homework_Unit_List";
    static inline const QString PAGE_HOMEWORK_PACKAGE_LIST = "Homework_Package_List";
    static inline const QString PAGE_HOMEWORK_EXERCISE = "Homework_Exercise";
    // Homework and PR have the same three pages, unit list, package list and exercise, told apart
    // only by the first word.
    static inline const QString PAGE_PR_UNIT_LIST = "PR_Unit_List";
    static inline const QString PAGE_PR_PACKAGE_LIST = "PR_Package_List";
    static inline const QString PAGE_PR_EXERCISE = "PR_Exercise";
    static inline const QString PAGE_MV_LIST = "MV_List";
    static inline const QString PAGE_MV_PLAY = "MV_Play";
    static inline const QString PAGE_PR_MV_PLAY = "PR_MV_Play";
    static inline const QString PAGE_ERRORBANK_LIST = "Errorbank_List";
    static inline const QString PAGE_ERRORBANK_EXERCISE = "Errorbank_Exercise";
    static inline const QString PAGE_ERRORBANK_LIST_HISTORY = "Errorbank_List_History";
    static inline const QString PAGE_ERRORBANK_EXERCISE_HISTORY = "Errorbank_Exercise_History";
    static inline const QString PAGE_REG_LUMO = "Reg_Lumo";
    static inline const QString PAGE_REG_PWD = "Reg_Pwd";
    static inline const QString PAGE_REG_FINISH = "Reg_Finish";
    static inline const QString PAGE_CLASS_REWARD = "Class_Reward";
    static inline const QString PAGE_MANAGE_COURSE = "Manage_Course";
    static inline const QString PAGE_LIBRARY_LIST = "Library_List";
    static inline const QString PAGE_SCAN_QR_CODE = "Scan_Qr_Code";
    // The one page whose value keeps the prefix, as "Page_".
    static inline const QString PAGE_LIBRARY_SUBAPP = "Page_Library_Subapp";
};
