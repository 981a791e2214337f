#include "LoginTest.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "runtime/controls/Toggle.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

using rt::Value;
using school::Fault;
using Names = NotificationName;

namespace {

/// Keeps the question for a parent open.
struct Gate : rt::Command {
    void execute(const rt::Notification& notification) override { answer = notification.body; }
    static inline Value answer;
};

}  // namespace

TEST_F(LoginPopupTest, APupilSignsInWithANumberAndThePassword) {
    int calls = 0;
    const auto cancelled = watch({Names::CANCEL_LOGIN});
    for (const char* account : {"20150002", "13800000001"}) {
        bool wasOpen = false;
        open(Value::callback([&] {
            ++calls;
            wasOpen = isOpen();
        }));
        touch("btnRecordPW");
        fillIn(account, PASSWORD);
        press(Qt::Key_Return, "\r");
        ASSERT_TRUE(passUntil([&] { return !isOpen() && !isWaiting(); }));
        EXPECT_TRUE(wasOpen);
        EXPECT_TRUE(isSignedInAs(account == QString("20150002") ? "20150002" : WANG));
        EXPECT_FALSE(user()->recordPw);
    }
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(*cancelled, QStringList());
}

TEST_F(LoginPopupTest, WhateverFailsThePupilReadsWhyAndCanGoOn) {
    const QString LIST = "/get_avatar_info_by_mobile", BY_PHONE = "/login_by_mobile";
    const QString BUSY = "访问出错啦, 过两分钟再试下~";
    const QString CLOSED = "服务器正在维护中，请过段时间再来!";
    const QString html = "<html>Welcome to our hotel</html>";
    struct Case {
        QString account;
        QString path;
        Fault fault;
        QString message;
        QString tip;
    };
    const QString phone = "13800000001";
    const Case cases[] = {
        {WANG, "/login", Fault::refuse("帐号或密码错误"), {}, LoginMdt::ERROR_MSG_2},
        {WANG, "/login", Fault::refuse("no"), LoginMdt::ERROR_MSG_4, {}},
        {WANG, "/login", Fault::httpStatus(503), CLOSED, {}},
        {WANG, "/login", Fault::silence(), BUSY, {}},
        {WANG, "/login", Fault::code("001"), LoginMdt::ERROR_MSG_4, {}},
        {WANG, "/login", Fault::answer(html), LoginMdt::ERROR_MSG_4, {}},
        {WANG, "/login_info_all_in_one", Fault::code("001").once(), LoginMdt::ERROR_MSG_4, {}},
        {phone, LIST, Fault::refuse("帐号或密码错误"), {}, LoginMdt::ERROR_MSG_2},
        {phone, LIST, Fault::refuse("号码停用"), "号码停用", {}},
        {phone, LIST, Fault::cut(), BUSY, {}},
        {phone, LIST, Fault::code("001", "坏了"), "坏了", {}},
        {phone, LIST, Fault::answer(html), LoginMdt::ERROR_MSG_4, {}},
        {"13800000000", LIST, {}, {}, LoginMdt::ERROR_MSG_2},
        {phone, BY_PHONE, Fault::refuse("号码停用"), "号码停用", LoginMdt::ERROR_MSG_2},
        {phone, BY_PHONE, Fault::httpStatus(503), CLOSED, {}},
        {phone, BY_PHONE, Fault::code("001", "坏了"), "坏了", LoginMdt::ERROR_MSG_2},
        {phone, BY_PHONE, Fault::answer("{}"), LoginMdt::ERROR_MSG_4, {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE((c.path + " " + c.message + c.tip).toStdString());
        server.setFault(c.path, c.fault);
        // A guest gets a new account in place of a message, but only once a minute.
        clock.advance(61'000);
        open();
        fillIn(c.account, PASSWORD);
        touch("btnLogin");
        EXPECT_TRUE(isWaiting());
        ASSERT_TRUE(passUntil([&] { return !isWaiting(); }, 200'000));
        server.clearFaults();
        EXPECT_EQ(message(), c.message);
        if (!c.message.isNull()) confirmMessage();
        ASSERT_TRUE(passUntil([&] { return !isWaiting() && message().isNull(); }));
        pass(1000);
        EXPECT_EQ(message(), QString());
        EXPECT_EQ(textOf("tipError"), c.tip);
        open();
        touch("btnLogin");
        EXPECT_EQ(textOf("tipError"), LoginMdt::ERROR_MSG_1);
        EXPECT_TRUE(user()->isGuest());
    }
}

TEST_F(LoginPopupTest, APupilIsToldOnceOfAnErrorOfTheServer) {
    open();
    fillIn(WANG, PASSWORD);
    touch("btnLogin");
    ASSERT_TRUE(passUntil([&] { return !isOpen(); }));
    for (const char* account : {"20150002", "13800000001"}) {
        open();
        fillIn(account, PASSWORD);
        for (const char* path : {"/login", "/get_avatar_info_by_mobile"})
            server.setFault(path, Fault::code("001", "坏了"));
        touch("btnLogin");
        ASSERT_TRUE(passUntil([&] { return !isWaiting(); }));
        EXPECT_EQ(message(), "坏了");
        confirmMessage();
        EXPECT_EQ(message(), QString());
        EXPECT_TRUE(isOpen());
    }
}

TEST_F(LoginPopupTest, AfterAFailedLoginRecordsAreAgainOfWhoIsThere) {
    open();
    fillIn(WANG, "wrong");
    touch("btnLogin");
    ASSERT_TRUE(passUntil([&] { return !isWaiting(); }));
    facade().proxy<LogStashProxy>()->logInfo("later");
    pass(20'000);
    QStringList owners;
    for (const school::Request& batch : server.requests("/data_array"))
        for (const Value& record : batch.fields.items())
            if (record["info_type"].text() == "later") owners += record["uid"].text();
    EXPECT_EQ(owners, QStringList(user()->passportId));
}

TEST_F(LoginPopupTest, AnAccountWithoutACharacterLeavesTheWayFree) {
    int calls = 0;
    open(Value::callback([&] { ++calls; }));
    fillIn("20150008", PASSWORD);
    touch("btnLogin");
    ASSERT_TRUE(passUntil([&] { return !isOpen() && !isWaiting(); }));
    pupil.waitToTouch("completeAvatar/account");
    open();
    fillIn(WANG, PASSWORD);
    touch("btnLogin");
    ASSERT_TRUE(passUntil([&] { return isSignedInAs(WANG) && !isOpen(); }));
    EXPECT_FALSE(pupil.sees("completeAvatar"));
    EXPECT_EQ(calls, 0);
}

TEST_F(LoginPopupTest, WithoutANetworkThePupilIsToldEachTime) {
    const QString offline = "网络好像有问题，检查下网络吧！";
    rt::device().hasNetwork = false;
    pass(21'000);
    const std::pair<QString, QString> attempts[] = {
        {WANG, offline}, {WANG, LoginMdt::ERROR_MSG_4}, {"13800000001", offline}};
    for (const auto& [account, text] : attempts) {
        open();
        fillIn(account, PASSWORD);
        touch("btnLogin");
        EXPECT_EQ(message(), text);
        EXPECT_FALSE(isWaiting());
        confirmMessage();
        EXPECT_EQ(message(), QString());
    }
    rt::device().hasNetwork = true;
    pass(21'000);
    touch("btnLogin");
    EXPECT_TRUE(passUntil([&] { return isSignedInAs(WANG) && !isOpen(); }));
}

TEST_F(LoginPopupTest, ClosingTellsWhoAskedAndForgetsWhatIsUnderWay) {
    QStringList calls;
    const auto noting = [&](const QString& name) {
        return Value::callback([&, name] { calls += name; });
    };
    const auto cancelled = watch({Names::CANCEL_LOGIN});
    open(Value::list({noting("after"), noting("close")}));
    touch("btnClose");
    EXPECT_FALSE(isOpen());
    open(noting("after"));
    touch("btnClose");
    EXPECT_EQ(calls, QStringList("close"));
    EXPECT_EQ(cancelled->size(), 1);

    for (const char* path : {"/get_avatar_info_by_mobile", "/login_by_mobile"}) {
        for (const Fault& fault : {Fault::delay(3000), Fault::refuse("no")}) {
            Fault late = fault;
            late.delayMs = 3000;
            server.setFault(path, late.once());
            server.clearRequests();
            open(Value::list({noting("after"), noting("close")}));
            fillIn("13800000001", PASSWORD);
            touch("btnLogin");
            ASSERT_TRUE(passUntil([&] { return !server.requests(path).empty(); }));
            popup().exitCallback();
            open();
            pass(5000);
            EXPECT_FALSE(isWaiting());
            EXPECT_TRUE(shown("pidInput"));
            EXPECT_EQ(textOf("tipError"), QString());
            EXPECT_EQ(message(), QString());
            popup().exitCallback();
        }
    }
    EXPECT_EQ(calls, QStringList("close"));
    EXPECT_EQ(cancelled->size(), 1);
    popup().exitCallback();
}

TEST_F(LoginPopupTest, OnlyAParentRegistersAPupilOrLooksForAnAccount) {
    facade().registerCommand<Gate>(Names::SHOW_PARENT_CONFIRM);
    QStringList pages;
    rt::application().browser = [&](const QString& url) { pages += url; };
    const auto seen = watch({Names::PAGE_ENTER, Names::CANCEL_LOGIN});

    open();
    for (const char* button : {"btnRetrieve", "btnRegister"}) {
        touch(button);
        Gate::answer.call({false});
    }
    EXPECT_TRUE(isOpen() && pages.isEmpty() && seen->isEmpty());
    touch("btnRetrieve");
    Gate::answer.call({true});
    EXPECT_TRUE(pages.value(0).contains("accountmanage/account_get_index_from_app"));
    EXPECT_TRUE(isOpen());
    touch("btnRegister");
    Gate::answer.call({true});
    EXPECT_FALSE(isOpen());
    Gate::answer.call({true});
    EXPECT_EQ(*seen, QStringList(Names::PAGE_ENTER));
    Gate::answer = {};
    rt::application().browser = nullptr;
}

TEST_F(LoginPopupTest, AKnownAccountNeedsOnlyItsPassword) {
    open(WANG);
    EXPECT_EQ(textOf("pidTxt"), WANG);
    touch("pwInput");
    type("wrong");
    press(Qt::Key_Return, "\r");
    ASSERT_TRUE(passUntil([&] { return !textOf("tipError").isNull(); }));

    touch("pidInput");
    pass(20);
    EXPECT_FALSE(shown("pidTxt"));
    press(Qt::Key_Backspace, "\b");
    type("2");
    press(Qt::Key_Return, "\r");
    press(Qt::Key_A, "\x01");
    type(PASSWORD);
    press(Qt::Key_Return, "\r");
    ASSERT_TRUE(passUntil([&] { return isSignedInAs("20150002") && !isOpen(); }));

    user()->recordPw = false;
    open(WANG, LoginType::VERIFY_PW);
    EXPECT_EQ(textOf("pidTxt"), "20150002");
    EXPECT_FALSE(shown<rt::Check>("btnRecordPW")->isSelected());
}

TEST_F(LoginPopupTest, OnlyWholeNumbersAreSentToTheServer) {
    const std::pair<QString, QString> refused[] = {{"", "x"},
                                                   {"20150001", ""},
                                                   {"01234567", "x"},
                                                   {"2015000", "x"},
                                                   {"23800000001", "x"},
                                                   {" 20150001", "x"},
                                                   {"138000000012", "x"}};
    server.clearRequests();
    for (const auto& [account, password] : refused) {
        open();
        fillIn(account, password);
        touch("btnLogin");
        EXPECT_EQ(textOf("tipError"), LoginMdt::ERROR_MSG_1) << account;
    }
    EXPECT_TRUE(server.requests("/login").empty());
    EXPECT_TRUE(server.requests("/get_avatar_info_by_mobile").empty());
}

TEST_F(LoginPopupTest, TheSoftKeyboardLiftsThePanel) {
    open();
    const rt::DisplayObject::Ptr panel = shown("vantuLogin");
    touch("pidInput");
    screen.setSoftKeyboard(true);
    pass(600);
    EXPECT_EQ(panel->y(), -99);
    EXPECT_FALSE(shown("btnRegister")->touchable());
    touch("pwInput");
    pass(600);
    EXPECT_EQ(panel->y(), -99);
    screen.setSoftKeyboard(false);
    pass(100);
    screen.setSoftKeyboard(true);
    pass(250);
    EXPECT_EQ(panel->y(), -99);
    screen.setSoftKeyboard(false);
    pass(600);
    EXPECT_EQ(panel->y(), 0);
    EXPECT_TRUE(panel->touchable() && shown("btnRegister")->touchable());

    screen.setSoftKeyboard(true);
    pass(350);
    popup().exitCallback();
    pass(600);
    EXPECT_FALSE(isOpen());
}
