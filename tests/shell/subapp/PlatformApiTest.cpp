/*
 * Lets idle sub-apps send messages to the platform and checks what reaches the school, what comes
 * back to the run and what is kept for later. The mode in a run's recover data decides which path
 * its answers take. Tests use `ask` when they need the reply, and `message2platform` directly when
 * the run ends first or the reply itself is under test. Answers that could not be delivered are
 * tried again when the lobby updates or their pupil signs in, so several tests go back to the
 * lobby and count requests.
 */
#include "HostTest.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "runtime/app/Application.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/subapp/PlatformApiHandler.h"

#include <QUrl>

using rt::Value;

namespace {

class PlatformApiTest : public HostTest {
protected:
    /// The first one that she was given.
    const school::Package& homeworkPackage() {
        school::School& school = server.school();
        return school.homeworkOf(*school.pupil("20150001")).at(0).units.at(0).unit->packages.at(0);
    }
    // One result for the first exercise of the package, in the list form that the commit messages
    // take. The tests use 0 and 100 for `correct`, and 100 is what earns gold.
    Value answer(int correct) {
        const int id = homeworkPackage().exercises.at(0).id;
        return Value::list({Value::object({{"eid", id}, {"correct", correct}})});
    }
    // Each update of the lobby gives the kept answers another chance to be sent, and the second
    // after it leaves time for that.
    void returnToLobby(int times) {
        for (int i = 0; i < times; ++i) {
            tablet.tell(Names::START_LOBBY_BUSINESS_INFO_UPDATE);
            pupil.wait(1000);
        }
    }
    const User& user() { return *facade().proxy<DBProxy>()->currentUser(); }
};

}  // namespace

TEST_F(PlatformApiTest, AnswersGoWhereTheirModeSays) {
    ways::startHomework(tablet, homeworkPackage().id);
    // Taken from the context of the run, so that the ids in the requests are compared with what
    // the sub-app was really started with.
    const Value homework = platform().context().recoverData["initData"];
    const int exerciseId = homeworkPackage().exercises.at(0).id;
    EXPECT_EQ(ask(Keys::A2P_LEARN_GET_EXECISE_DATA, Value::list({exerciseId})).size(), 1);
    EXPECT_EQ(sentTo("/exercise_list")["homework_unit_id"], homework["id"]);
    EXPECT_EQ(ask(Keys::A2P_LEARN_FINISH_EXERCISE, answer(0))["isGuest"], false);
    EXPECT_EQ(sentTo("/commit_homework_results")["id"], homework["id"]);
    EXPECT_EQ(sentTo("/commit_homework_results")["package_id"], homeworkPackage().id);
    ask(Keys::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE, Value::object());
    EXPECT_EQ(sentTo("/commit_subjective_exercise")["homework_id"], homework["homework_id"]);
    app->destroy();

    // This mode takes its unit from `oldData`, and `isGuest` comes back unchanged in the answer.
    run(R"({"curtMode": "mode_history_errorbank", "oldData": {"unit_id": 5}, "isGuest": true})");
    EXPECT_EQ(ask(Keys::A2P_LEARN_FINISH_EXERCISE, answer(0))["isGuest"], true);
    EXPECT_EQ(sentTo("/commit_error_exercise")["unit_id"], 5);
    app->destroy();

    // A mode that is not known has no path for its answers. The run is told of a failure, and
    // nothing may slip through to the path for practice.
    run(R"({"curtMode": "mode_unknown"})");
    EXPECT_TRUE(ask(Keys::A2P_LEARN_FINISH_EXERCISE, answer(0)).as<PlatformFailure>());
    EXPECT_TRUE(server.requests("/commit_exercise_results").empty());
}

TEST_F(PlatformApiTest, SheHasHerGoldBeforeTheReportAndTheReportEvenWithoutIt) {
    run(practice);
    auto& results = server.school().pupil("20150001")->results;
    server.clearRequests();
    // A commit without results earns nothing, so the gold is not asked for at /avatar.
    ask(Keys::A2P_LEARN_FINISH_EXERCISE, Value::list());
    EXPECT_TRUE(server.requests("/avatar").empty());

    // The school's record is emptied before each of the two commits, so the same answer earns the
    // same gold again and `earned` can be expected both times.
    results.clear();
    const int gold = user().gold;
    const int earned = ask(Keys::A2P_LEARN_FINISH_EXERCISE, answer(100))["gold"].toInt();
    EXPECT_GT(earned, 0);
    // The user already has the new gold when the answer arrives, without any further waiting.
    EXPECT_EQ(user().gold, gold + earned);

    results.clear();
    // With /avatar refused, the report still has to arrive and name the gold that was earned.
    server.setFault("/avatar", school::Fault::refuse("no"));
    EXPECT_EQ(ask(Keys::A2P_LEARN_FINISH_EXERCISE, answer(100))["gold"], earned);
}

TEST_F(PlatformApiTest, WhatARunLeavesWhenAnotherPupilSignsInWaitsForItsOwn) {
    const struct {
        QString pupil, mode, subApp, key, path;
    } runs[] = {{"20150001", RunMode::PR_EXERCISE, SubAppName::LEARNINGS,
                 Keys::A2P_LEARN_FINISH_EXERCISE, "/commit_exercise_results"},
                {"20150003", RunMode::HOMEWORK, SubAppName::LEARNINGS,
                 Keys::A2P_LEARN_FINISH_EXERCISE, "/commit_homework_results"},
                {"20150004", RunMode::ERRORBANK, SubAppName::LEARNINGS,
                 Keys::A2P_LEARN_FINISH_EXERCISE, "/commit_error_exercise"},
                {"20150005", RunMode::HOMEWORK, SubAppName::LEARNINGS,
                 Keys::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE, "/commit_subjective_exercise"},
                {"20150006", RunMode::LIBRARY, SubAppName::LIBRARY, Keys::A2P_LIBRARY_COMMIT_ANSWER,
                 "/commit_library_result"}};
    for (const auto& [pupilOfRun, mode, subApp, key, path] : runs) {
        ways::signInAtOnce(tablet, pupilOfRun);
        run(R"({"curtMode": ")" + mode.toUtf8() + R"("})", "{}", subApp);
        // The answer is sent while the next sign-in is already forcing the run to quit. It belongs
        // to `pupilOfRun` and must not go out for 20150002. The lambda refers to `key` of this
        // round of the loop, so the quit has to happen before the round ends.
        app->onForceQuit = [&] { platform().message2platform(key, answer(100)); };
        ways::signInAtOnce(tablet, "20150002");
        EXPECT_FALSE(host().subAppIsRun());
        ways::waitForLobby(pupil);
    }
    // Up to here every commit has to be held back, since none of their pupils has signed in again.
    for (const school::Request& request : server.requests())
        EXPECT_FALSE(request.path.contains("/commit_")) << request.path.toStdString();
    // Once its own pupil is back, each answer arrives at the path of its mode, and exactly once.
    for (const auto& each : runs) {
        ways::signInAtOnce(tablet, each.pupil);
        pupil.waitUntil("it arrives at " + each.path,
                        [&] { return server.requests(each.path).size() == 1; });
    }
}

TEST_F(PlatformApiTest, AnswersThatTheSchoolCannotTakeHoldUpTheNextOnesForAWhileOnly) {
    server.setFault("/commit_exercise_results", school::Fault::code("001"));
    // Leaves two commits behind: the first goes to the path that fails, and the second to one that
    // works but has to wait its turn.
    for (const QString& mode : {RunMode::PR_EXERCISE, RunMode::ERRORBANK}) {
        run(R"({"curtMode": ")" + mode.toUtf8() + R"("})");
        platform().message2platform(Keys::A2P_LEARN_FINISH_EXERCISE, answer(100));
        app->destroy();
    }
    // After two rounds the refused commit still holds up the other one. Within ten more the second
    // gets through, though the first is still refused.
    returnToLobby(2);
    EXPECT_EQ(server.requests("/commit_error_exercise").size(), 0u);
    returnToLobby(10);
    EXPECT_EQ(server.requests("/commit_error_exercise").size(), 1u);
}

TEST_F(PlatformApiTest, OlderAnswersArriveAlsoAfterNewerOnesThatDoNotReplaceThem) {
    const auto homework = server.school().homeworkOf(*server.school().pupil("20150001"));
    const school::BookPlace rebus = server.school().curriculum.findPage("LB_QAP_RBS_v2");
    // `record` is put into the JSON object right behind the eid, so it has to be empty or begin
    // with a comma. With an id of 7, an empty record gives [{"eid": 7}].
    const auto visit = [&](const QByteArray& record) {
        const QByteArray id = QByteArray::number(rebus.page.id());
        return Value::object({{"book_id", rebus.book->id},
                              {"results", Value::fromJson("[{\"eid\": " + id + record + "}]")}});
    };
    const struct {
        QString mode, subApp, key, path;
        Value older, newer;
    } cases[] = {{RunMode::HOMEWORK, SubAppName::LEARNINGS, Keys::A2P_LEARN_FINISH_EXERCISE,
                  "/commit_homework_results", answer(100), answer(0)},
                 {RunMode::LIBRARY, SubAppName::LIBRARY, Keys::A2P_LIBRARY_COMMIT_ANSWER,
                  "/commit_library_result", visit(R"(, "ugc_urls": {"img_urls": ["story.jpg"]})"),
                  visit("")}};
    // In neither case does the newer answer make the older one needless: the homework answers
    // carry the unit ids of different days, and the newer library result lacks the picture that
    // the older one has.
    for (const auto& [mode, subApp, key, path, older, newer] : cases) {
        SCOPED_TRACE(path.toStdString());
        server.setFault(path, school::Fault::code("001"));
        for (size_t day = 0; day < 2; ++day) {
            const int id = homework.at(day).units.at(0).id;
            run(R"({"curtMode": ")" + mode.toUtf8() +
                    R"(", "dlc_id": 5, "initData": {"unit_id": 7, "id": )" +
                    QByteArray::number(id) + "}}",
                "{}", subApp);
            platform().message2platform(key, day == 0 ? older : newer);
            app->destroy();
        }
        // The fault is still in force, so these rounds leave both answers undelivered.
        returnToLobby(5);
        // Now a single request is refused. The other answer gets through in the same round, so
        // after the requests are cleared the last round has exactly one left to send.
        server.setFault(path, school::Fault::code("001").once());
        returnToLobby(1);
        server.clearRequests();
        returnToLobby(1);
        EXPECT_EQ(server.requests(path).size(), 1u);
    }
}

TEST_F(PlatformApiTest, WithoutItsExercisesARunEnds) {
    server.setFault("/exercise_list", school::Fault::refuse("not today"));
    run(practice);
    const auto failure = PlatformFailure::of(ask(Keys::A2P_LEARN_GET_EXECISE_DATA, Value::list()));
    EXPECT_EQ(failure->reason, "not today");
    EXPECT_FALSE(failure->hasShowMsgPanel);

    // This time no callbacks are given. With nobody to take the failure, the platform ends the run
    // itself and the pupil is back in the lobby.
    platform().message2platform(Keys::A2P_LEARN_GET_EXECISE_DATA, Value::list());
    ways::waitForLobby(pupil);
}

TEST_F(PlatformApiTest, ABrokenPackageIsDownloadedAgain) {
    const int id = homeworkPackage().id;
    const auto& curriculum = server.school().curriculum;
    const int courseId = curriculum.courseOfUnit(curriculum.unitOfPackage(id)->id)->id;
    const auto storage = facade().proxy<LocalStorageProxy>();
    ways::startPractice(tablet, id);
    const QString file = platform().toNativePath(QString("dlc_zip/%1.zip").arg(id),
                                                 StorageDirectory::APPLICATION_STORAGE);
    // The platform hands out the path as a URL, which QFile cannot open, so it is turned into a
    // local path first.
    EXPECT_TRUE(QFile::exists(QUrl(file).toLocalFile()));
    EXPECT_FALSE(storage->checkDlcNeedUpdate(id, courseId));

    // The same question was answered with false just before, so it is this message that marks the
    // package as due for another download.
    platform().message2platform(Keys::A2P_LEARN_PACK_ASSETS_ERROR, id);
    EXPECT_TRUE(storage->checkDlcNeedUpdate(id, courseId));
}

TEST_F(PlatformApiTest, ThePlayerGetsWhatRecordingsAndReportsNeed) {
    ways::startPractice(tablet, homeworkPackage().id);
    const Value upload = ask(Keys::A2P_LEARN_GET_UPLOAD_PARAMS);
    EXPECT_EQ(upload["game_name"], "dorvi_learnings");
    // The token has to belong to the very pupil whose passport_id is sent along with it.
    EXPECT_EQ(server.school().ownerOfKey(upload["token"].text())->passportId,
              upload["passport_id"].text());
    // The flag asks for a new token: with false the one from before comes back, with true a
    // different one.
    const Value token = ask(Keys::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS, false)["access_token"];
    EXPECT_EQ(ask(Keys::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS, false)["access_token"], token);
    EXPECT_NE(ask(Keys::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS, true)["access_token"], token);
    EXPECT_EQ(platform().message2platformSync(Keys::A2P_LEARN_GET_SAS_RECORD_MODE), 0);

    ask(Keys::A2P_LEARN_GET_REPORTS_URL);
    ASSERT_EQ(tablet.browsed.size(), 1);
    EXPECT_TRUE(
        tablet.browsed[0].contains("subjective_homework?passport_id=20150001&login_token="));

    Value step = Value::object({{"info_type", "do_exercise"}});
    // The platform writes the mode and the description of the run into the record that it is
    // given, so `step` itself can be read afterwards.
    platform().logstash("error_log", step);
    EXPECT_EQ(step["exercise_mode"], RunMode::PR_EXERCISE);
    EXPECT_EQ(step["subApp_info"], platform().context().description);
}

TEST_F(PlatformApiTest, ABookHasKeysOfItsOwn) {
    run(R"({"curtMode": "MODE_LIBRARY"})", "{}", SubAppName::LIBRARY);
    platform().closeLoading();
    // The exercise player's question about the app type has no answer in a run of the library.
    EXPECT_TRUE(platform().message2platformSync(Keys::A2P_LEARN_GET_APP_TYPE).isNone());
    EXPECT_EQ(ask(Keys::A2P_LEARN_GET_UPLOAD_PARAMS)["game_name"], "library_book_learnings");
    EXPECT_TRUE(ask(Keys::A2P_LIBRARY_UPLOAD_UGC, "YWJj").text().endsWith(".jpg"));

    const school::BookPlace reading = server.school().curriculum.findPage("LB_QAP_ST_v2");
    const Value work =
        Value::object({{"book_id", reading.book->id},
                       {"template_module", reading.page.module()},
                       {"results", Value::list({Value::object({{"eid", reading.page.id()}})})}});
    // There is no video for this work until its answer has been committed. The same question is
    // asked again below and then gets an .mp4 address.
    EXPECT_EQ(PlatformFailure::of(ask(Keys::A2P_LIBRARY_GET_VIDEO_URL, work))->reason, "no_url");
    // The platform gets a copy, so that nothing it writes into the record can change `work`, which
    // is needed once more for the video.
    platform().message2platform(Keys::A2P_LIBRARY_COMMIT_ANSWER, work.clone());
    EXPECT_TRUE(PlatformApiHandler::isCommitting()) << "the app would end without it";
    pupil.waitUntil("it has arrived", [] { return !PlatformApiHandler::isCommitting(); });
    EXPECT_TRUE(ask(Keys::A2P_LIBRARY_GET_VIDEO_URL, work).text().contains(".mp4"));

    QString said;
    platform().message2platform(
        Keys::A2P_LEARN_SHOW_MSG_PANEL, Value::list({Keys::MSG_TYPE_YES_NO, "Sure?", ""}),
        [&](const Value&) { said += "yes"; }, [&](const Value&) { said += "no"; });
    pupil.tap("noBtn");
    pupil.waitUntilGone("noBtn");
    EXPECT_EQ(said, "no");
}

TEST_F(PlatformApiTest, ARunIsAnsweredAlsoWhenALinkClosesItsPanels) {
    QStringList said;
    const auto show = [&](const QString& key, const Value& panel) {
        platform().message2platform(
            key, panel, [&](const Value&) { said += "yes"; }, [&](const Value&) { said += "no"; });
    };
    // Nothing is waited for between the link and the reading of `said`, so the panels have to be
    // answered while the link is being handled. The exchange also empties the list for the next
    // run.
    const auto followLink = [&] {
        rt::application().invoke({"kidora://from=reset"});
        return std::exchange(said, {});
    };
    run(R"({"curtMode": "MODE_LIBRARY"})", "{}", SubAppName::LIBRARY);
    for (int i = 0; i < 2; ++i)
        show(Keys::A2P_LEARN_SHOW_MSG_PANEL, Value::list({Keys::MSG_TYPE_YES_NO, "Leave?", ""}));
    EXPECT_EQ(followLink(), QStringList({"no", "no"})) << "the second one was still to be shown";
    app->destroy();

    run(practice);
    show(Keys::A2P_LEARN_SHOW_YES_NO_PANEL, {});
    // A plain message leaves nothing to decline, so closing it counts as a yes, while the yes-no
    // panel before it counts as a no.
    show(Keys::A2P_LEARN_SHOW_MSG_PANEL, Value::list({"This run has to end.", ""}));
    EXPECT_EQ(followLink(), QStringList({"no", "yes"}));
}
