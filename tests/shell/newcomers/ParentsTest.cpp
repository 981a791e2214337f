/*
 * Drives the login that goes through a web page, and the view that shows such pages. The first
 * fixture brings the app to the parents' side of the login; its tests press buttons, act on the
 * authorize page and compare who is signed in with what the server was asked. The second works on
 * a bare StageWebViewDelegate, whose callbacks queue a word for each event so that a test can take
 * them off in order.
 */
#include "pupil/ways/Parents.h"
#include "runtime/base/Device.h"
#include "shell/newcomers/NewcomerTest.h"
#include "shell/utils/StageWebViewDelegate.h"

using namespace ways;

namespace {

class ParentsTest : public NewcomerTest {
protected:
    void SetUp() override {
        openApp(tablet);
        openLogin(pupil);
        turnToParents(pupil);
    }
    /// As the browser asks; whether it may go there.
    bool navigate(const QString& location) {
        // The event goes straight to the view's listeners without loading a page. A result of
        // false means that the app stopped the navigation.
        return pupil.waitFor("webView")->dispatchEventWith(rt::WebView::LOCATION_CHANGING, false,
                                                           location);
    }
};

class WebViewTest : public NewcomerTest {
protected:
    void SetUp() override {
        web.onComplete = [this] { heard += "complete"; };
        web.onError = [this](rt::Event&) { heard += "error"; };
    }
    // Waits for a callback and takes its word off the queue, so a second load cannot be satisfied
    // by the event of the first.
    QString next() {
        pupil.waitUntil("an event", [this] { return !heard.isEmpty(); });
        return heard.takeFirst();
    }

    // Declared before the view and so destroyed after it, because the view's callbacks write here.
    QStringList heard;
    StageWebViewDelegate web{screen.nativeStage().get()};
};

}  // namespace

TEST_F(ParentsTest, HerOwnAccountNeedsAPhoneNumber) {
    fillLogin(pupil, WANG);
    pupil.tap("btnLogin");
    pupil.waitToRead("tipError", "请输入正确的账号");
    pupil.tap("btnStudentLogin");
    pupil.waitToRead("txtTitle", "学生登录");
    turnToParents(pupil);
    signIn(pupil, "13900000001", PARENT_PASSWORD);
    waitForSignIn(WANG);
}

TEST_F(ParentsTest, QQSignsHerOnlyChildIn) {
    logEverything();
    openAuthorizePage(pupil, "btnQQLogin");
    authorize(pupil, "13900000001");
    waitForSignIn(WANG);
    waitForLobby(pupil);
    // The app takes the answer out of the address before the browser goes there, so the return
    // page itself is not requested.
    EXPECT_TRUE(server.requests("/qq_return").empty());
    const QString written = logs();
    EXPECT_TRUE(written.contains("GET_QQ_TOKEN_SUCCESS"));
    EXPECT_FALSE(written.contains("qq-wang"));
    EXPECT_FALSE(written.contains(PARENT_PASSWORD));
}

TEST_F(ParentsTest, WeiboLetsHerChooseAmongHerChildren) {
    openAuthorizePage(pupil, "btnWeiboLogin");
    tapWebPage(pupil, {0.5, 0.87});
    waitForWebPage(pupil, "/reg.php");
    pupil.tap("webViewUI/btnClose");
    EXPECT_FALSE(pupil.sees("webView"));

    openAuthorizePage(pupil, "btnWeiboLogin");
    authorize(pupil, "13900000002");
    pupil.tap("child_1");
    pupil.tap("selectChildren/btnLogin");
    waitForSignIn("20150003");
}

TEST_F(ParentsTest, TheWholeWindowOfQQIsOnWideScreensToo) {
    for (const QSize size : {QSize(1920, 1080), {1600, 720}}) {
        // SetUp has already opened the app at another size. It has to be closed and opened anew
        // for the pixels to count from the start.
        close();
        screen.setPixels(size);
        SetUp();
        openAuthorizePage(pupil, "btnQQLogin");
        const auto boundsOf = [&](const QString& name) {
            return pupil.waitFor(name)->getBounds(screen.stage().get());
        };
        // Bounds are measured in the stage's own units, so the limits 0 and 768 hold for both
        // pixel sizes.
        EXPECT_GE(boundsOf("webViewUI").top(), 0) << size.width();
        EXPECT_LE(boundsOf("webViewUI/foot").bottom(), 768) << size.width();
    }
}

TEST_F(ParentsTest, OnlyTheAnswerToHerOwnRequestCounts) {
    openAuthorizePage(pupil, "btnWeiboLogin");
    const QString state = server.requests("/authorize").back().fields["state"].text();
    const QString back = server.httpUrl("/zel/user/weibo_return");
    const QString answer = "?code=weibo-li&state=" + state;
    // A return address inside another page's query, or the path of the service that was not asked,
    // is an ordinary page and passes.
    EXPECT_TRUE(navigate(server.httpUrl("/elsewhere?to=") + back + answer));
    EXPECT_TRUE(navigate(server.httpUrl("/zel/user/qq_return") + answer));
    // The right path is stopped even when the state is missing or different, but no login may
    // follow; the empty request list below checks that.
    EXPECT_FALSE(navigate(back + "?code=weibo-li"));
    EXPECT_FALSE(navigate(back + "?code=weibo-li&state=another"));
    rt::device().manufacturer = "iOS";
    rt::device().os = "iPhone OS 8.1 iPad4,1";
    EXPECT_FALSE(navigate(server.httpUrl("/dpool/ttt/h5/reg.php")));
    rt::device() = rt::describeThisMachine();
    pupil.wait(100);
    EXPECT_TRUE(server.requests("_zel_oauth").empty());

    // The order of the fields and an additional one do not matter once the state fits. The code
    // goes to the server, which knows no user for it.
    EXPECT_FALSE(navigate(back + "?state=" + state + "&code=nobody&more=1"));
    pupil.waitToRead("tipError", "该账号没有绑定用户");
    EXPECT_EQ(server.requests("_zel_oauth").back().fields["code"].text(), "nobody");
}

TEST_F(WebViewTest, ItShowsATextAndNothingOfItAfterTheNextOpening) {
    EXPECT_THROW(StageWebViewDelegate(nullptr), rt::Error);
    web.loadString("too early");
    EXPECT_TRUE(rt::Errand::underWay().empty());

    const auto toolbar = std::make_shared<rt::Quad>(10, 10);
    web.setToolbarUI(toolbar);
    web.open();
    web.setStageViewProperties(5, 5, 300, 200);
    web.loadString("<h1>Hello</h1>");
    EXPECT_EQ(next(), "complete");
    waitForWebPage(pupil, "data:");
    EXPECT_EQ(web.stageWebView()->picture().size(), QSize(640, 480));
    EXPECT_TRUE(toolbar->stage());

    // Closing takes the toolbar off the stage and drops the picture, while the view port of 300 by
    // 200 is kept for the next opening.
    web.close();
    EXPECT_FALSE(toolbar->stage());
    web.open();
    pupil.wait(100);
    EXPECT_TRUE(web.stageWebView()->picture().isNull());
    EXPECT_EQ(web.stageWebView()->viewPort(), QRect(5, 5, 300, 200));
    web.dispose();
    EXPECT_THROW(web.open(), rt::Error);
}

TEST_F(WebViewTest, AHostThatTheAppDoesNotTrustIsAnError) {
    school::SchoolServer stranger;
    web.open();
    web.loadUrl(stranger.httpsUrl("/dpool/ttt/h5/reg.php"));
    EXPECT_EQ(next(), "error");
    EXPECT_TRUE(stranger.requests().empty());
}

TEST_F(WebViewTest, ABrowserThatEndsOrIsMissingIsAnError) {
    const QString program = "programs/kidora-browser";
    files.replace(program, "#!/bin/sh\nread order\n");
    // It must be executable, or the first case would be a failed start like the second instead of
    // a browser that ends after one order.
    QFile::setPermissions(files.folder() + "/app/" + program, QFile::ReadOwner | QFile::ExeOwner);
    web.open();
    web.loadUrl(server.httpUrl("/"));
    EXPECT_EQ(next(), "error");
    files.remove(program);
    web.loadUrl(server.httpUrl("/"));
    EXPECT_EQ(next(), "error");
}
