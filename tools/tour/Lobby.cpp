/*
 * Walks the running app from the launch picture through message panels, waiting signs, sign-in and
 * the lobby to a phone number that several pupils share, saving pictures on the way. What has no
 * button to tap is brought up by a notification to the app's facade; the rest is tapped by name.
 * One app and one school server serve the whole walk, so the order counts: signing in starts from
 * the guest's lobby, and the pupil's lobby needs that sign-in to have worked.
 */
#include "Lobby.h"

#include "app/KidoraStage.h"
#include "app/LogoPage.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Device.h"
#include "runtime/controls/TextInput.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "testing/AppFiles.h"

namespace {

// Goes through the same facade as the app's own messages, so a panel can be shown without the
// situation that would lead to it.
void tell(const QString& notification, const rt::Value& body = {}, const QString& type = {}) {
    KidoraFacade::getInstance().sendNotification(notification, body, type);
}

/// Null once it has gone.
const LogoPage* launchPicture() {
    // Searches just two levels: the sprites on the native stage and their children. A picture at
    // another depth would count as gone, and both waits in saveStart would end too early.
    for (const auto& child : rt::Screen::current().nativeStage()->children()) {
        const auto* layer = dynamic_cast<const rt::Sprite*>(child.get());
        for (const auto& inner : layer ? layer->children() : std::vector<rt::DisplayObject::Ptr>())
            if (const auto* picture = dynamic_cast<const LogoPage*>(inner.get())) return picture;
    }
    return nullptr;
}

/// The start-up screen is the launch picture, which gives way when the first page is there.
void saveStart(Tour& tour) {
    tour.saveAtOnce("launch");
    // A picture that has gone already counts as faded, so a quick start cannot leave the wait
    // hanging.
    const auto isFading = [] {
        const LogoPage* picture = launchPicture();
        return !picture || picture->alpha() < 0.7;
    };
    tour.waitUntil("the launch picture fades", isFading, 30);
    tour.saveAtOnce("start-up");
    tour.waitUntil("the lobby shows", [] { return !launchPicture(); });
}

void savePanels(Tour& tour) {
    struct Panel {
        const char* screen;
        QString type;
        const char* text;
        const char* title;
    };
    // One row for each message type; the first column becomes the name of the saved picture.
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
    // Each panel is closed, with a short rest, before the next is shown, so that no picture has
    // two of them.
    for (const Panel& panel : panels) {
        tell(NotificationName::SHOW_MSG_PANEL,
             std::make_shared<MessageVo>(panel.type, panel.text, panel.title, true));
        tour.save(panel.screen);
        tell(NotificationName::CLOSE_ALL_MSG_PANEL);
        tour.rest(100);
    }
}

void saveWaiting(Tour& tour) {
    tell(NotificationName::SHOW_LOADING);
    tour.save("loading-bar");
    tell(NotificationName::CLOSE_LAODING);
    tour.rest(1500);

    tell(NotificationName::SHOW_WAITING);
    tour.save("waiting");
    tell(NotificationName::CLOSE_WAITING);

    rt::dialogs::showAlert("", "确认退出么？", {"取消", "确认"}, {});
    tour.save("alert");
    tour.tap("取消");

    // The callback does nothing: the gate is here to be pictured and leads nowhere.
    tell(NotificationName::SHOW_PARENT_CONFIRM, rt::Value::callback([] {}));
    tour.waitFor("parentConfirm");
    tour.rest(600);
    tour.save("parent-gate");
    // The swipe passes the gate. It has to be gone before saveLogin, whose first tap is on the
    // lobby.
    tour.swipe();
    tour.waitUntilGone("parentConfirm");
}

void fill(Tour& tour, const QString& account, const QString& password) {
    for (const auto& [field, text] :
         {std::pair("pidInput", account), std::pair("pwInput", password)}) {
        // Emptied before typing, since saveLogin fills the same fields twice: without this,
        // hello123 would meet the hello124 of the first attempt.
        const auto input = std::dynamic_pointer_cast<rt::TextInput>(tour.waitFor(field));
        tour.tap(*input);
        input->setText("");
        tour.type(text);
    }
}

/// With something in the place of the keyboard that a tablet shows.
void saveAboveKeyboard(Tour& tour) {
    // The quad takes the lowest 45% of the stage: at a height of 1000 it is 450 high and begins at
    // y = 550. It is just something to see; the app learns of a keyboard through setSoftKeyboard.
    // Both are taken back before the next tap, or the quad would stay in later pictures.
    const auto& native = rt::Screen::current().nativeStage();
    const double height = native->stageHeight() * 0.45;
    const auto keyboard = std::make_shared<rt::Quad>(native->stageWidth(), height, 0xD5DAE2);
    keyboard->setY(native->stageHeight() - height);
    native->addChild(keyboard);
    rt::Screen::current().setSoftKeyboard(true);
    tour.save("login-keyboard");
    rt::Screen::current().setSoftKeyboard(false);
    keyboard->removeFromParent();
    tour.rest(600);
}

void setNetwork(bool hasNetwork) {
    rt::device().hasNetwork = hasNetwork;
    // The app looks at once when it is about to load much, else after some time.
    KidoraFacade::getInstance().proxy<ServiceProxy>()->checkUseWifiConnected([](bool) {}, {});
    // Closes what the check may have brought up, so that the next picture shows the answer to the
    // next tap.
    tell(NotificationName::CLOSE_ALL_MSG_PANEL);
}

void saveLogin(Tour& tour, school::SchoolServer& server) {
    // A guest who wants to see the own mistakes is asked to sign in.
    tour.tap("errorbank");
    tour.save("lobby-please-sign-in");
    tour.tap("btnLoginBlue");
    tour.waitFor("vantuLogin");
    tour.save("login");

    fill(tour, "20150001", "hello124");
    tour.save("login-filled");
    saveAboveKeyboard(tour);
    tour.tap("btnLogin");
    tour.waitFor("tipError");
    tour.save("login-wrong-password");

    // This right password stays in the fields for both attempts that follow: the first fails for
    // want of a network, the second signs the pupil in.
    fill(tour, "20150001", "hello123");
    setNetwork(false);
    tour.tap("btnLogin");
    tour.save("login-no-network");
    tell(NotificationName::CLOSE_ALL_MSG_PANEL);
    setNetwork(true);

    // Holds back one answer, long enough to picture the waiting. The login still succeeds, and the
    // page goes away by itself.
    server.setFault("/login", school::Fault::delay(3000).once());
    tour.tap("btnLogin");
    tour.save("login-waiting");
    tour.waitUntilGone("vantuLogin");
}

void saveLobby(Tour& tour) {
    // The houses and courses come in one after another; the rest lets them arrive before the
    // picture.
    tour.rest(2500);
    tour.save("lobby-pupil");

    tour.tap("exercise");
    tour.waitFor("selectCourseView");
    tour.rest(2500);
    tour.save("lobby-courses");
    tour.tap("touchBg");
    tour.waitUntilGone("selectCourseView");

    tour.tap("goldComp");
    tour.waitFor("goldUI");
    tour.save("gold");
    tour.tap("okBtn");
    tour.waitUntilGone("goldUI");
}

/// Several pupils have the same phone number.
void saveChildren(Tour& tour) {
    // The type of the notification chooses the login page. The second one, LOGIN_VANTU, brings the
    // fields that fill types into.
    tell(NotificationName::LOGIN, {}, LoginType::LOGIN_ZEL);
    tour.waitFor("vantuLogin");
    tour.save("login-parents");

    tell(NotificationName::LOGIN, {}, LoginType::LOGIN_VANTU);
    fill(tour, "13800000004", "hello123");
    tour.tap("btnLogin");
    tour.waitFor("child_0");
    tour.save("login-children");
    // The children are counted from 0, so this is the second. The login button is tapped twice in
    // all: first to get the choice of children, then to sign in the chosen one.
    tour.tap("child_1");
    tour.save("login-child-chosen");
    tour.tap("btnLogin");
    tour.waitUntilGone("selectChildren");
    tour.rest(2500);
    tour.save("lobby-other-pupil");
}

}  // namespace

void visitApp(Tour& tour) {
    // The order matters: the server gives the certificate authority and the environment, and both
    // are in place before the app starts. At the end they go in reverse, so the app is gone before
    // its files and its server.
    school::SchoolServer server;
    rt::trustCertificates(server.authority());
    const AppFiles files(server.environment());
    const KidoraStage app(rt::Screen::current());

    saveStart(tour);
    tour.rest(2500);
    tour.save("lobby-guest");
    // The start and the guest's lobby are pictured in any case; before each later part the tour is
    // asked whether it goes on.
    if (tour.goesOn()) savePanels(tour);
    if (tour.goesOn()) saveWaiting(tour);
    if (tour.goesOn()) saveLogin(tour, server);
    if (tour.goesOn()) saveLobby(tour);
    if (tour.goesOn()) saveChildren(tour);
}
