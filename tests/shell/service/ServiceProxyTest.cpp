/*
 * Runs the calls of the service against a test school and checks what is sent and how each call
 * ends. Most tests sign in or store a token, then use a fault or a delay to make answers fail or
 * overtake each other. Callbacks note their ends in a list, whose order and brackets are compared,
 * while the server's record shows how often a path was really asked.
 */
#include "ServiceTest.h"
#include "shell/constant/LoginType.h"
#include "shell/core/model/service/CustomerFeedbackVo.h"

using rt::Value;
using school::Fault;
using testing::ElementsAre;
using testing_support::waitUntil;

namespace {

class ServiceProxyTest : public ServiceTest {
protected:
    User::Ptr user(const QString& passportId) {
        const auto user = std::make_shared<User>();
        user->passportId = passportId;
        return user;
    }
};

}  // namespace

TEST_F(ServiceProxyTest, TheSchoolUnderstandsEveryCall) {
    ASSERT_TRUE(signIn(AMY));
    const int course = 11, unitId = 1101, package = 110101;
    const int homework =
        server.school().homeworkOf(*server.school().pupil(AMY)).front().units.front().id;
    const Value units = Value::list({unitId});
    const Value results = Value::object({{"results", Value::list()}, {"id", homework}});
    const CustomerFeedbackVo feedback{AMY, "好 & 多"};
    // Read when the call runs, not when the table is built: a registration has to exist by then,
    // since begin() of an empty map must not be dereferenced.
    const auto code = [&] { return server.school().registrations.begin()->second.code; };
    ServiceProxy& api = *service;
    // Each entry passes on the two callbacks that ask makes. The default outcome is the text that
    // done() notes; another text is the reason of an expected failure, and without brackets it is
    // one the pupil is not told of.
    struct Case {
        const char* path;
        std::function<void(const OnSuccess&, const OnFail&)> call;
        const char* outcome = "done";
    };
    // The entries run in this order against one school and one pupil, so later ones meet what
    // earlier ones did: course 21 is removed before it is added, and class 3 is left before it is
    // joined.
    const Case calls[] = {
        {"/get_login_token", [&](auto... f) { api.getLoginTokenFromServer(f...); }},
        {"/avatar", [&](auto... f) { api.getAvatar(f...); }},
        {"/avatar_edit", [&](auto... f) { api.editAvatarName("小雨", f...); }},
        {"/upload_client_id",
         [&](auto... f) { api.uploadClientPushNotificationClientId("1", f...); }},
        {"/register_token", [&](auto... f) { api.getRegisterToken(f...); }},
        {"/register_code_image", [&](auto... f) { api.getRegisterCodeImage(f...); }},
        {"/register",
         [&](auto... f) { api.getRegisterCommit("小明", "hello123", 1, code(), f...); }},
        {"/verify_name", [&](auto... f) { api.getVerifyName("小明", f...); }},
        {"/init_avatar", [&](auto... f) { api.getInitAvatar("小雨", 1, f...); }},
        {"/get_avatar_info_by_mobile",
         [&](auto... f) { api.getAvatarsByPhoneNum("13800000001", "hello123", false, f...); }},
        {"/get_avatar_info_by_zel_oauth",
         [&](auto... f) { api.getAvatarByZelOauth("qq-li", "qq", f...); }},
        {"/clazz_list", [&](auto... f) { api.getClassList(f...); }},
        {"/get_clazz_info", [&](auto... f) { api.getClassInfo("10030201", f...); }},
        {"/quit_clazz", [&](auto... f) { api.quitClass(3, f...); }},
        {"/join_clazz", [&](auto... f) { api.joinClass(3, f...); }},
        {"/get_last_invite_message", [&](auto... f) { api.getJoinClassInviteMessage(f...); }},
        {"/homework_rewards_list", [&](auto... f) { api.getClassRewards(AMY, f...); }},
        {"/homework_course_list", [&](auto... f) { api.getHomeworkcourseList(f...); }},
        {"/get_daily_homework_finished", [&](auto... f) { api.getDailyHomeworkFinished(f...); }},
        {"/course_list", [&](auto... f) { api.getCourseList(f...); }},
        {"/remove_course", [&](auto... f) { api.removeCourse(21, f...); }},
        {"/add_course", [&](auto... f) { api.addCourse(21, 2, f...); }},
        {"/course_info", [&](auto... f) { api.getCourseInfo(course, f...); }},
        {"/unit_list", [&](auto... f) { api.getUnitList(course, f...); }},
        {"/package_list", [&](auto... f) { api.getUnitPackages(units, f...); }},
        {"/package_bin_resource_list", [&](auto... f) { api.getDlcInfo(course, f...); }},
        {"/all_homework_list", [&](auto... f) { api.getAllHomeworkList({}, f...); }},
        {"/homework_package_list", [&](auto... f) { api.getHomeworkPackages(homework, f...); }},
        {"/gain_homework_reward", [&](auto... f) { api.gainHomeworkReward(homework, f...); },
         "the score is too low"},
        {"/commit_homework_results", [&](auto... f) { api.finishHomework(results, unitId, f...); }},
        {"/exercise_list",
         [&](auto... f) { api.getHomeworkExerciseData(homework, Value::list(), f...); }},
        {"/check_new_study_report", [&](auto... f) { api.checkNewStudyReport(f...); }},
        {"/generate_qm_login_token", [&](auto... f) { api.generateReportsToken(f...); }},
        {"/commit_exercise_results",
         [&](auto... f) { api.commmitExercise(Value::object(), f...); }},
        {"/unit_package_info",
         [&](auto... f) { api.getUnitPackageInfo(course, unitId, package, f...); }},
        {"/commit_error_exercise",
         [&](auto... f) { api.commmitErrorExercise(Value::object(), f...); }},
        {"/commit_subjective_exercise",
         [&](auto... f) { api.commmitSubjectiveExercise(results, f...); }, "no such exercise"},
        {"/exercise_list", [&](auto... f) { api.getExerciseData(Value::list(), f...); }},
        {"/get_unit_error_info", [&](auto... f) { api.getErrorbankUnitData(unitId, f...); }},
        {"/get_all_error_info", [&](auto... f) { api.getAllErrorbankData(f...); }},
        {"/get_current_course_error_bank", [&](auto... f) { api.getHistoryErrorBankData(f...); }},
        {"/get_error_exercises",
         [&](auto... f) { api.getHistoryErrorBankUnitData(unitId, "all", f...); }},
        {"/library_book_list", [&](auto... f) { api.getLibraryBookList(f...); }},
        {"/generate_upload_token", [&](auto... f) { api.generateUploadToken(f...); }},
        {"/parse_qrcode", [&](auto... f) { api.parseQrcode("book 书", {}, f...); }},
        {"/customer_feedback",
         [&](auto... f) { api.sendCustomerFeedback(feedback.toValue(), f...); }},
    };
    const QStringList open{"/register_token",
                           "/register_code_image",
                           "/register",
                           "/get_avatar_info_by_mobile",
                           "/get_avatar_info_by_zel_oauth",
                           "/customer_feedback"};
    for (const auto& [path, call, outcome] : calls) {
        SCOPED_TRACE(path);
        // Empties the record so that the count of 1 is for this entry alone; /exercise_list, for
        // one, stands in the table twice.
        server.clearRequests();
        ask(call);
        EXPECT_EQ(outcomes.last(), outcome);
        ASSERT_EQ(timesAsked(path), 1);
        const school::Request request = server.requests(path).front();
        EXPECT_EQ(request.fields["request_token"].isText(), !open.contains(path));
        EXPECT_EQ(request.fields["version_code"].text(), ServiceProxy::VERSION_CODE);
    }
    // Panels keeps the last message and nothing resets it, so null here means that no call in the
    // table raised an error or warning panel.
    EXPECT_FALSE(panels->message);
}

TEST_F(ServiceProxyTest, TheLaterLoginCounts) {
    ASSERT_TRUE(signIn(AMY));
    const QString oldToken = service->getLoginToken(AMY);
    server.setFault("/login_by_token", Fault::delay(5000));
    service->loginByToken(user(AMY), oldToken, done("Amy"), failed());
    // Makes sure that the server has Amy's request before Ben's login begins; otherwise Ben's
    // might not be the later one.
    ASSERT_TRUE(wasAsked("/login_by_token", 1));
    service->login(BEN, "hello123", done("Ben"), failed());
    ASSERT_TRUE(hasOutcomes(1));
    clock.advance(5000);
    ASSERT_TRUE(hasOutcomes(2));
    // The overtaken login still reports its end, so its caller is not left waiting, yet it must
    // not take the session back from Ben.
    EXPECT_THAT(outcomes, ElementsAre("Ben", "Amy"));
    EXPECT_EQ(pupilOnServer(), BEN);
}

TEST_F(ServiceProxyTest, ARefusedTokenIsForgotten) {
    for (const bool isGuest : {false, true}) {
        const User::Ptr pupil = user(AMY);
        pupil->state = isGuest ? User::STATE_GUEST : User::STATE_GUIDE_FINISHED;
        db->saveAndUpdateSecret(AMY, "old");
        // The first round leaves a login page in this list, which the guest's round must not find.
        screen->seen.clear();
        screen->isWaiting = true;
        ask([&](auto... callbacks) { service->loginByToken(pupil, "old", callbacks...); });
        // The brackets mean that the pupil was told. A guest's login fails without a message and
        // without the password page, while the stored token goes in both cases.
        EXPECT_EQ(outcomes.last(), isGuest ? "invalid token" : "(invalid token)");
        EXPECT_EQ(service->getLoginToken(AMY), "");
        EXPECT_FALSE(screen->isWaiting);
        EXPECT_EQ(screen->seen.contains("LOGIN " + LoginType::VERIFY_PW), !isGuest);
    }

    // Only the refused token may be dropped: if another one has been stored since, it must survive
    // the refusal of the old one.
    db->saveAndUpdateSecret(AMY, "newer");
    ask([&](auto... callbacks) { service->loginByToken(user(AMY), "old", callbacks...); });
    EXPECT_EQ(service->getLoginToken(AMY), "newer");
}

TEST_F(ServiceProxyTest, AnAccessTokenServesUntilItIsOldOrTheAccountChanges) {
    ASSERT_TRUE(signIn(AMY));
    QStringList tokens;
    // Hides the fixture's ask. It waits for one more token, kept or fetched, and returns the total
    // of requests so far, so the same number twice means that the token was reused.
    const auto ask = [&](bool force = false) {
        const qsizetype before = tokens.size();
        service->generateAccessToken([&](const QString& token) { tokens += token; }, failed(),
                                     force);
        EXPECT_TRUE(waitUntil([&] { return tokens.size() > before; }));
        return timesAsked("/get_access_token");
    };
    EXPECT_EQ(ask(), 1);
    EXPECT_EQ(ask(), 1);
    EXPECT_EQ(tokens.first(), tokens.last());
    EXPECT_EQ(ask(true), 2);
    // A day is 24 * 3600 * 1000 = 86,400,000 ms, after which the kept token is too old and a third
    // request follows.
    clock.advance(24 * 3600 * 1000);
    EXPECT_EQ(ask(), 3);

    server.setFault("/get_access_token", Fault::delay(1000));
    service->generateAccessToken([&](const QString& token) { tokens += token; }, {}, true);
    ASSERT_TRUE(wasAsked("/get_access_token", 4));
    // Resets the token while the fourth request is on its way. The caller still gets the answer,
    // as token 5 after the four from ask, but it is not kept, so the last call needs a fifth
    // request.
    service->dirtyAccessToken();
    clock.advance(1000);
    ASSERT_TRUE(waitUntil([&] { return tokens.size() == 5; }));
    server.clearFaults();
    EXPECT_EQ(ask(), 5);
}

TEST_F(ScriptedTest, TheVideoOfAWorkIsAskedForUntilItIsReady) {
    // The states the server gives in turn, and how the call should end: 1 means ask again, 2 ends
    // as done and 0 as no_url. The second list would be ready at its sixth request, but the call
    // gives up after five.
    const std::pair<QList<int>, QString> cases[] = {
        {{1, 1, 2}, "done"}, {{1, 1, 1, 1, 1, 2}, "timeout"}, {{1, 0, 2}, "no_url"}};
    ask([&](auto... callbacks) { service->login(AMY, "hello123", callbacks...); });
    for (const auto& [states, outcome] : cases) {
        // The wait below ends at any outcome, so that of the login or of the round before has to
        // go first.
        outcomes.clear();
        script.requests.clear();
        script.on("/library/preview_library_result", [&](const auto&) {
            // The request being answered is already in the list, so the first one gets index 1 - 1
            // = 0. This relies on the list being emptied for each round.
            const int state = states[int(script.requests.size()) - 1];
            return testing_support::LocalAnswer{
                .body = "{\"info\":{\"state\":" + QByteArray::number(state) + "}}",
                .headers = {{"Content-Type", "application/json"}}};
        });
        service->getPreviewLibraryResult(Value::object({{"book_id", 7}}), done(), failed());
        ASSERT_TRUE(finish([&] { return !outcomes.isEmpty(); }));
        EXPECT_THAT(outcomes, ElementsAre(outcome));
        // {1, 1, 2} is done at index 2, so after 2 + 1 = 3 requests; {1, 0, 2} stops at index 1,
        // so after 2.
        EXPECT_EQ(int(script.requests.size()),
                  outcome == "timeout" ? 5 : states.indexOf(outcome == "done" ? 2 : 0) + 1);
    }
}

TEST_F(ServiceProxyTest, TheNetworkTestTellsWhetherTheSchoolAnswers) {
    QStringList answers;
    const auto test = [&] {
        const qsizetype before = answers.size();
        service->testNetStatus([&] { answers += "yes"; }, [&] { answers += "no"; });
        return waitUntil([&] { return answers.size() > before; });
    };
    EXPECT_TRUE(test());
    // The network test goes by /register_token, so cutting this path alone turns its answer into
    // no.
    server.setFault("/register_token", Fault::cut());
    EXPECT_TRUE(test());
    EXPECT_THAT(answers, ElementsAre("yes", "no"));
    EXPECT_TRUE(panels->texts.isEmpty());
}

TEST(ServiceUrlTest, ValuesCannotAddFieldsToAnAddress) {
    ServiceProxy::API_URL_ACCOUNT_DOMAIN = "https://account/";
    ServiceProxy::API_URL_APP_SERVER_REDIRECT = "https://api/go?platform={0}&app={1}&method={2}";
    // Unescaped, the first value would add a field x to the address. Instead & becomes %26, =
    // becomes %3D and the space becomes %20.
    EXPECT_EQ(ServiceProxy::TO_URL_CHANGE_PW("1&x=2", "a b"),
              "https://account/accountmanage/account_secret_reset_by_mobile_token"
              "?passport_id=1%26x%3D2&mobile_login_token=a%20b"
              "&from_app=com.vantu.dorvi.vorizeviz");
    EXPECT_EQ(ServiceProxy::TO_SERVER_REDIRECT_URL("download", {}, Value::object({{"a", 1}})),
              "https://api/go?platform=vantu&app=com.vantu.dorvi.vorizeviz&method=download&a=1");
}
