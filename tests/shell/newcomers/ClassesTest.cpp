#include "pupil/ways/Users.h"
#include "runtime/display/MovieClip.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/joinclass/ClassOptionPanelMdt.h"
#include "shell/newcomers/NewcomerTest.h"

using namespace ways;

namespace {

class ClassesTest : public NewcomerTest {
protected:
    std::vector<int>& classes() { return server.school().pupil(WANG)->clazzs; }
    void openJoining() {
        tablet.tell(NotificationName::ADD_CLASS,
                    Value::callback([this](const Value& joined) { heard += joined.toText(); }));
    }
    QStringList heard;
};

class RewardsTest : public NewcomerTest {
protected:
    /// From the left; the first is of 2 March 2015, a Monday.
    void openWith(const std::vector<int>& sums) {
        QStringList days;
        for (const int sum : sums)
            days.prepend(QString(R"(["2015-03-%1", {"sum": %2, "121": %2}])")
                             .arg(days.size() + 2, 2, 10, QChar('0'))
                             .arg(sum));
        server.setFault(
            "/homework_rewards_list",
            Fault::content(R"({"reward_amount": 12.5, "rewards": [)" + days.join(',') + "]}"));
        inLobbyAs(WANG);
        openRewards(pupil);
    }
    QString row() {
        QStringList gold;
        for (int place = 0; place < 7; ++place)
            gold +=
                pupil.sees(flower(place)) ? pupil.read(Thing("txtGold").in(flower(place))) : "-";
        return gold.join(' ');
    }
    std::shared_ptr<rt::MovieClip> head(int place) {
        return pupil.waitFor<rt::MovieClip>(Thing("goldShell").in(flower(place)));
    }
};

using UserListTest = NewcomerTest;

}  // namespace

TEST(TeachersTest, TheirNamesAreJoinedByCommas) {
    const auto names = [](const char* json) {
        return ClassOptionPanelMdt::getTeachersNameStr(rt::Value::fromJson(json));
    };
    EXPECT_EQ(names(R"([{"name": "张"}, {"name": "李"}])"), "张,李");
    EXPECT_EQ(names(R"([{"name": " "}])"), "暂无教师");
    EXPECT_EQ(names("[]"), "暂无教师");
}

TEST_F(ClassesTest, ASearchTellsWhyAClassCannotBeJoined) {
    classes() = {1, 3, 5, 6, 7, 8};
    inLobbyAs(WANG);
    openJoining();
    for (const auto& [number, objection] : {std::pair{"", "您输入的不是正确的班级号！"},
                                            {"10030201", "您已经加入这个班级啦！"},
                                            {"12345678", "您输入的不是正确的班级号！"},
                                            {"20010007", "不能加入已经结束的班级哦！"},
                                            {"4304997497", "您输入的不是正确的班级号！"},
                                            {"10050101", "全日制学校班级只能加一个,不能再加了〜"},
                                            {"20010002", "培训学校班级已满,不能再加了〜"}}) {
        searchClass(pupil, number);
        pupil.waitToRead("txt_error_info", objection);
    }
    EXPECT_EQ(server.requests("/get_clazz_info").size(), 4u);
    pupil.tap("closeBtn");
    EXPECT_EQ(heard, QStringList{"false"});
}

TEST_F(ClassesTest, TheListLeadsToJoiningAndLeavingAndComesBack) {
    inLobbyAs(WANG);
    const auto changes = watch({NotificationName::CHECK_SCHOOL_CHANGE});
    openClassList(tablet);
    EXPECT_EQ(pupil.read("item0/classCode"), "10030201");
    EXPECT_FALSE(pupil.sees("item3"));
    pupil.tap("item2/btnAddPrivateClass");
    joinClass(pupil, "20010003");
    pupil.waitToRead("item2/className", "英语儿歌班");

    pupil.tap("item0/btnQuitClass");
    pupil.tap("quitPanel/cancelBtn");
    pupil.tap("item0/btnQuitClass");
    pupil.waitFor(Thing::textWith("你想退出 三年级二班 吗？"));
    pupil.tap("quitBtn");
    pupil.waitToTouch("item0/btnAddPublicClass");
    EXPECT_EQ(classes(), (std::vector{3, 5}));
    EXPECT_EQ(changes->size(), 2);
}

TEST_F(ClassesTest, WhateverFailsOnTheWayThePopupStaysAndTakesTouches) {
    inLobbyAs(WANG);
    openJoining();
    searchClass(pupil, "20010003");
    pupil.waitToRead("txt_class_type", "培训学校");
    for (const auto& [path, message] : {std::pair{"/join_clazz", "出错了，无法操作哦！"},
                                        {"/clazz_list", "获取班级列表失败！"},
                                        {"/course_list", ""}}) {
        classes() = {1, 3};
        server.setFault(path, Fault::refuse("no").once());
        pupil.tap("joinBtn");
        if (*message) {
            EXPECT_EQ(dismissPanel(), message);
        }
        pupil.waitToTouch("joinBtn");
        EXPECT_TRUE(heard.isEmpty()) << path;
    }
    classes() = {1, 3};
    pupil.tap("joinBtn");
    waitForLobby(pupil);
    EXPECT_EQ(heard, QStringList{"true"});
}

TEST_F(ClassesTest, AJoinWhoseListFailedDoesNotEndTheNextOpening) {
    inLobbyAs(WANG);
    openJoining();
    server.setFault("/clazz_list", Fault::refuse("no").once());
    searchClass(pupil, "20010003");
    pupil.tap("joinBtn");
    dismissPanel();
    pupil.tap("closeBtn");

    openJoining();
    pupil.waitToTouch("classNoInput");
    const rt::Lifetime life;
    bool isLoaded = false;
    facade().proxy<ClassesProxy>()->getClasses(life, [&] { isLoaded = true; });
    pupil.waitUntil("the list has come", [&] { return isLoaded; });
    pupil.wait(2000);
    EXPECT_EQ(heard, QStringList{"false"});
    EXPECT_TRUE(pupil.sees("classNoInput"));
}

TEST_F(RewardsTest, ALateFailureClosesNobodyElsesPage) {
    inLobbyAs(WANG);
    server.setFault("/homework_rewards_list", Fault::silence());
    pupil.tap("reward");
    pupil.waitFor("classRewardList");
    tablet.tell(NotificationName::PAGE_BACK);
    openUserList(tablet);
    pupil.wait(120'000);
    EXPECT_TRUE(pupil.sees("UserList"));
    EXPECT_FALSE(pupil.sees(Thing::text("获取数据出错了！！")));
}

TEST_F(RewardsTest, TheNewestDaysShowFirstAndTheBestStandOut) {
    openWith({7, 20, 10, 0, 20, 5});
    EXPECT_EQ(row(), "7 20 10 0 20 5 -");
    EXPECT_EQ(pupil.read("txtTotalGold"), "13");
    EXPECT_EQ(pupil.read(Thing("txtDate1").in(flower(1))).simplified(), "3月3日 星期二");
    EXPECT_EQ(head(1)->y(), -320);
    EXPECT_EQ(head(2)->y(), -160);
    EXPECT_EQ(head(1)->currentFrame(), 1);
    EXPECT_EQ(head(2)->currentFrame(), 0);

    pupil.swipe(Direction::Right);
    pupil.wait(2000);
    EXPECT_EQ(row(), "- 7 20 10 0 20 5");
    EXPECT_FALSE(pupil.sees("recordTip"));
}

TEST_F(RewardsTest, ATapOpensATipAndAnyOtherClosesIt) {
    openWith({5, 5, 5, 5});
    EXPECT_EQ(row(), "- 5 5 5 5 - -");
    EXPECT_EQ(head(1)->currentFrame(), 0);
    pupil.doubleTap(head(1));
    EXPECT_EQ(pupil.read("recordTip"), "最佳进步奖: +5");
    EXPECT_EQ(pupil.find("tipBg")->scaleX(), -1);
    pupil.tap(head(4));
    EXPECT_EQ(pupil.waitFor("tipBg")->scaleX(), 1);
    pupil.tap(head(4));
    EXPECT_FALSE(pupil.sees("recordTip"));
    pupil.tap(head(4));
    pupil.tap({950, 300});
    EXPECT_FALSE(pupil.sees("recordTip"));
    pupil.tap(head(4));
    pupil.waitFor("recordTip");
    pupil.tap("btnBack");
    waitForLobby(pupil);
}

TEST_F(RewardsTest, WithoutRewardsItLeadsOn) {
    inLobbyAs("");
    openRewards(pupil);
    EXPECT_TRUE(server.requests("/homework_rewards_list").empty());
    school::Pupil& wang = *server.school().pupil(WANG);
    wang.clazzs.clear();
    wang.rewards.clear();
    pupil.tap("noRewardGuest/btnLogin");
    signIn(pupil, WANG);

    server.setFault("/homework_rewards_list", Fault::refuse("no").once());
    pupil.tap("reward");
    EXPECT_EQ(dismissPanel(), "获取数据出错了！！");
    openRewards(pupil);
    pupil.tap("btnJoinClass");
    joinClass(pupil, "10030201");
    pupil.waitFor("noReward");
}

TEST_F(UserListTest, ATapHandsTheTabletToAnotherPupil) {
    inLobbyAs(WANG);
    const User::Ptr wang = user();
    inLobbyAs("20150002");
    wang->usedAt = QDate(2015, 3, 7).startOfDay();
    wang->recordPw = true;
    facade().proxy<DBProxy>()->updateUser(wang, false);

    openUserList(tablet);
    EXPECT_EQ(pupil.all("userCard").size(), 2u);
    EXPECT_EQ(pupil.read(userCard(WANG)), "王小雨 20150001 2015-03-07");
    EXPECT_EQ(pupil.read(userCard("20150002")), "李子涵 20150002 今天");
    pupil.tap(userCard(WANG));
    waitForSignIn(WANG);
    waitForLobby(pupil);

    EXPECT_TRUE(pupil.sees("library"));
    switchTo(tablet, "20150002");
    waitForLobby(pupil);
    EXPECT_FALSE(pupil.sees("library"));

    openUserList(tablet);
    pupil.tap("btnAdd");
    signIn(pupil, "20150003");
    logEverything();
    server.setFault("/login_by_token", Fault::silence());
    switchTo(tablet, WANG);
    EXPECT_TRUE(isWaiting());
    pupil.waitUntil(
        "the spinner ends", [this] { return !isWaiting(); }, 120'000);
    const QString token = server.requests("/login_by_token").back().fields["login_token"].text();
    EXPECT_FALSE(logs().contains(token));
}
