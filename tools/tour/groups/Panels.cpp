/*
 * Brings up the message panels and the waiting indicators, mostly by sending the notifications for
 * them instead of playing up to the situations that cause them. What is shown is closed again
 * before the next thing comes, so that no picture has two of them on top of each other.
 */
#include "pupil/ways/Lobby.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "tour/Tour.h"

TOUR(Panels, "panel-") {
    struct Panel {
        const char* picture;
        QString type;
        const char* text;
        const char* title;
    };
    const Panel panels[] = {
        {"panel-confirm", MessageVo::MSG_TYPE_CONFIRM, "网络好像有问题，检查下网络吧！", ""},
        {"panel-big", MessageVo::MSG_TYPE_BIG_COMFORM, "你的账号在别的地方登录了，请重新登录！",
         ""},
        {"panel-yes-no", MessageVo::MSG_TYPE_YES_NO, "还没有做完，真的要离开吗？", ""},
        {"panel-no-wifi", MessageVo::MSG_TYPE_NO_USE_WIFI, "现在没有Wi-Fi，要继续下载吗？",
         " 提  示"},
        {"panel-guest", MessageVo::MSG_TYPE_GUEST_MSG_NOLOGIN, "登录以后才能做作业哦！", "你好"},
        {"panel-invitation", MessageVo::MSG_TYPE_JOIN_CLASS_INVITE, "王老师邀请你加入三年级二班",
         "班级邀请"},
    };
    ways::openApp(tablet);
    for (const Panel& panel : panels) {
        tablet.tell(NotificationName::SHOW_MSG_PANEL,
                    std::make_shared<MessageVo>(panel.type, panel.text, panel.title, true));
        pupil.look(panel.picture);
        tablet.tell(NotificationName::CLOSE_ALL_MSG_PANEL);
        // The next panel has to wait until the old one has left, or both could be in its picture.
        pupil.waitUntilGone("msgUI");
    }
}

TOUR(Waiting, "loading-bar", "waiting", "alert", "parent-gate") {
    ways::openApp(tablet);
    tablet.tell(NotificationName::SHOW_LOADING);
    pupil.look("loading-bar");
    tablet.tell(NotificationName::CLOSE_LAODING);
    ways::waitForLobby(pupil);

    tablet.tell(NotificationName::SHOW_WAITING);
    pupil.look("waiting");
    tablet.tell(NotificationName::CLOSE_WAITING);

    // Back brings up the alert, and cancelling it keeps the app open for the parent gate.
    pupil.pressBack();
    pupil.look("alert");
    pupil.tap("取消");

    // The callback is empty because only the way through the gate matters here, not what it would
    // open.
    tablet.tell(NotificationName::SHOW_PARENT_CONFIRM, rt::Value::callback([] {}));
    ways::passParentGate(pupil);
}
