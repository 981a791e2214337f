/*
 * Checks how the tablet keeps a pupil's list of classes in step with the school. The tests sign
 * in, let calls to the classes proxy fail, come late or succeed, and then look at the list, at the
 * callbacks and at what the server was sent. Some hand a list straight to the proxy's success
 * handler, which spares them the server and lets them choose the class codes.
 */
#include "AccountTest.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/config/UpdateConfigProxy.h"

using rt::Value;
using school::Fault;

class ClassesTest : public AccountTest {
protected:
    /// The outcome of a call that tells it later.
    QString outcomeOf(const std::function<void(const OnSuccess&, const OnFail&)>& call) {
        // Stays empty until one of the callbacks is called, so a failure with an empty reason
        // would count as no answer.
        QString outcome;
        call([&](const Value&) { outcome = "done"; },
             [&](const KidoraErrorEvent::Ptr& failure) { outcome = failure->reason; });
        EXPECT_TRUE(finish([&] { return !outcome.isEmpty(); }));
        return outcome;
    }
    void refresh() {
        classes->getClasses();
        ASSERT_TRUE(settle());
    }
};

TEST_F(ClassesTest, APupilJoinsAndLeavesAClass) {
    // The second round finds no classes at its start only because the first one quits the class at
    // its end.
    for (const char* scheme : {"http", "https"}) {
        useScheme(scheme);
        ASSERT_TRUE(signIn("20150007"));
        EXPECT_EQ(classes->numOfAllCla(), 0);
        Value found;
        // The class is looked up by its code, but joining and quitting take the id, which this
        // answer brings.
        classes->getClassInfo(10030201, [&](const Value& answer) { found = answer; });
        ASSERT_TRUE(finish([&] { return !found.isUndefined(); }));
        const unsigned id = ClassesVo(found).id;

        EXPECT_EQ(outcomeOf([&](const auto& done, const auto& failed) {
                      classes->joinClass(id, done, failed);
                  }),
                  "done");
        refresh();
        EXPECT_TRUE(classes->checkExistByCode(10030201));
        ASSERT_TRUE(classes->publicClass());
        EXPECT_EQ(classes->publicClass(), classes->getClaVoById(id));
        EXPECT_EQ(classes->publicClass()->schoolCode, "sunshine");
        EXPECT_EQ(classes->publicClass()->courseId(), 11);
        EXPECT_FALSE(classes->canJoinPublicClass());
        EXPECT_TRUE(classes->supportSubjectiveUpload(11));
        EXPECT_FALSE(classes->supportSubjectiveUpload(21));
        EXPECT_EQ(outcomeOf([&](const auto& done, const auto& failed) {
                      classes->joinClass(2, done, failed);
                  }),
                  "too many public clazzs");

        EXPECT_EQ(outcomeOf([&](const auto& done, const auto& failed) {
                      classes->quitClass(id, done, failed);
                  }),
                  "done");
        refresh();
        EXPECT_FALSE(classes->publicClass());
        EXPECT_TRUE(classes->canJoinPublicClass());
    }
}

TEST_F(ClassesTest, TheSchoolIsToldLargeIdsWhole) {
    ASSERT_TRUE(signIn(AMY));
    // Above 2147483647, the largest signed 32-bit number; read as one it would turn into
    // -1294967296. The outcomes are ignored, as only what the server was sent counts.
    const unsigned id = 3'000'000'000;
    outcomeOf([&](const auto& done, const auto& failed) { classes->joinClass(id, done, failed); });
    outcomeOf([&](const auto& done, const auto& failed) { classes->quitClass(id, done, failed); });
    for (const char* path : {"/join_clazz", "/quit_clazz"})
        EXPECT_EQ(server.requests(path).back().fields["id"].toInt64(), id) << path;
}

TEST_F(ClassesTest, WhoWaitsForTheListHearsOfTheNextOneOfTheSamePupil) {
    ASSERT_TRUE(signIn(AMY));
    rt::Lifetime life;
    int continued = 0;
    // Leaves a callback waiting: the list fails once, the pupil sees the message, and the two
    // classes from the sign-in stay.
    const auto failOnce = [&] {
        screen->seen.clear();
        server.setFault("/clazz_list", Fault::refuse("no").once());
        classes->getClasses(life, [&] { ++continued; });
        ASSERT_TRUE(settle());
        EXPECT_EQ(screen->seen, QStringList("SHOW_MSG_PANEL"));
        EXPECT_EQ(classes->numOfAllCla(), 2);
    };
    const Value nextList = Value::list();
    failOnce();
    // The second list shows that the first one has used up the callback.
    classes->getClasses_successHandler(nextList);
    classes->getClasses_successHandler(nextList);
    EXPECT_EQ(continued, 1);

    // The empty lists above have cleared the classes, and failOnce expects two, so Amy signs in
    // again.
    ASSERT_TRUE(signIn(AMY));
    failOnce();
    // Ben's list must not run what Amy waits for, and her own next sign-in must not bring it back
    // either.
    ASSERT_TRUE(signIn(BEN));
    EXPECT_EQ(continued, 1);
    ASSERT_TRUE(signIn(AMY));
    failOnce();
    // With its lifetime over, the callback stays silent though the next list does arrive.
    life.end();
    refresh();
    EXPECT_EQ(continued, 1);
}

TEST_F(ClassesTest, AListThatComesLateIsNotTheNextPupils) {
    ASSERT_TRUE(signIn(AMY));
    server.setFault("/clazz_list", Fault::delay(10'000).once());
    classes->getClasses();
    login->userLoginWithPW(typed("20150007"));
    // On a busy machine the list comes first, and ends the spinner.
    ASSERT_TRUE(finish([&] { return db->currentUserPassportId() == "20150007"; }));
    // Passes the 10 seconds of the delay. Amy has two classes and this pupil none, so a count of 0
    // shows that the late list was dropped.
    wait(12'000);
    EXPECT_EQ(classes->numOfAllCla(), 0);
}

TEST_F(ClassesTest, SomeClassesSeeTheLibrary) {
    const auto showsLibrary = [&](unsigned code) {
        classes->getClasses_successHandler(Value::list({Value::object({{"code", code}})}));
        return classes->needShowLibrary();
    };
    EXPECT_TRUE(showsLibrary(66271736));
    EXPECT_FALSE(showsLibrary(4'000'000'000));
    const auto config = std::make_shared<UpdateConfigProxy>();
    const auto modules = std::make_shared<ModuleCfgVo>();
    facade.registerProxy(config);
    EXPECT_FALSE(showsLibrary(4'000'000'000));
    modules->parseData(Value::fromJson(R"({"library_classes": [4000000000]})"));
    config->getCfgFileVoByKey(ConfigFileVo::KEY_MODULE_CFG)->cfgData = modules;
    EXPECT_TRUE(showsLibrary(4'000'000'000));
    // The codes from the file add to those known without it: this one is not in the file and still
    // counts.
    EXPECT_TRUE(showsLibrary(19086129));
    classes->clearClassList();
    EXPECT_FALSE(classes->needShowLibrary());
}

TEST(ClassesVoTest, ReadsWhatTheServerTells) {
    const ClassesVo full(Value::fromJson(R"({"start_time": "2015-09-01 08:00:00", "end_time": "",
        "state": 2, "course": {"id": 11}})"));
    // Month and day lose their leading zeros, and an empty time stays empty instead of turning
    // into some date.
    EXPECT_EQ(full.startTimeStr(), "2015年9月1日");
    EXPECT_EQ(full.endTimeStr(), "");
    EXPECT_EQ(full.state, ClassesVo::ENDED);
    EXPECT_EQ(ClassesVo(Value::object()).courseId(), -1);
}
