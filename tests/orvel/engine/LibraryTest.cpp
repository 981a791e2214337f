/*
 * Runs whole small books through the library app and checks what the pupil and the shell would
 * notice. A test lays out pages with `write`, may alter them, and then calls `start`, or does it
 * all with `open`; changes to pages, files or `firstScene` must come before that, since they are
 * read on starting. Moves then go through `goTo` or taps by `pupil`. The results are read from the
 * scene list, from `steps`, and from `host`, which records calls and logs and can be told to fail
 * a call by name.
 */
#include "Book.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"

using namespace orvel;
using rt::Value;

using LibraryTest = BookTest;

// The two CHOICE pages are written apart, with "STORY" between them, yet form one group in which
// the first scene leads straight to the last.
TEST_F(LibraryTest, PagesAreGroupedByModuleAndFollowedByReports) {
    write({HOME, CHOICE, "STORY", CHOICE, "LB_QAP_PP"});
    // Pages count from 1, so this is the "STORY" page. The stored answer alone makes its group
    // finished, with nothing committed in this run.
    page(3).set("user_answer", Value::object({{"finished", true}, {"share_url", "link"}}));
    start();
    pupil.wait(300);

    // Each scene becomes its rid, or "R" if it has no exercise, and a dot follows if it has a tag.
    // Five pages thus give seven scenes, two of them reports.
    QStringList plan;
    for (const SceneData::Ptr& scene : scenes().sceneDatas())
        plan << (scene->exercise ? scene->rid : "R") + (scene->tag.isEmpty() ? "" : ".");
    EXPECT_EQ(plan.join(' '), "1 2 3. 4. R 5. R");
    const SceneGroupData& choice = *scenes().getSceneGroupDataByGroupName(CHOICE);
    EXPECT_EQ(choice.firstSceneData()->nextSceneDataOfGroup(), choice.lastSceneData());
    EXPECT_EQ(choice.lastSceneData()->groupIndex(), 1);
    EXPECT_EQ(choice.lastSceneData()->getNeighbourSameModuleSceneDatas().size(), 1u);
    EXPECT_FALSE(choice.isFinished());
    EXPECT_TRUE(scenes().getSceneGroupDataByGroupName("STORY")->isFinished());
    EXPECT_EQ(scenes().getSceneDataByTid("STORY")->libraryAnswer()->shareUrl, "link");
    // The book opens on HOME, which belongs to no group: its group index is -1 and it does not
    // count as the last of one.
    EXPECT_EQ(scenes().curSceneData()->groupIndex(), -1);
    EXPECT_FALSE(scenes().curSceneData()->isTheLastOfGroup());
}

TEST_F(LibraryTest, BeginsWhereTheShellWishes) {
    // A number is taken as a scene index and a text as a module name or tag. REBUS is the fourth
    // page but scene 4, because the report of the CHOICE group takes index 3. An unknown text, a
    // boolean or no wish at all falls back to scene 0.
    const std::pair<Value, int> cases[] = {
        {{}, 0}, {3, 3}, {REBUS, 4}, {"groupLastOne", 2}, {"nothing", 0}, {true, 0}};
    for (const auto& [wish, index] : cases) {
        firstScene = wish;
        open({HOME, CHOICE, CHOICE, REBUS});
        EXPECT_EQ(scenes().curSceneIndex(), index) << wish.toText();
    }
}

// The scenes are HOME 0, REBUS 1 and 2, their report 3 and CHOICE 4. Moving between 1 and 2 stays
// inside the group and sends nothing; going from 2 to 4 leaves it and commits the one finished
// page, eid 3.
TEST_F(LibraryTest, LeavingAGroupCommitsWhatIsFinished) {
    firstScene = 2;
    open({HOME, REBUS, REBUS, CHOICE});
    goTo(1);
    EXPECT_EQ(host->calls, QStringList());

    LibraryAnswerVO& answer = *scenes().getSceneDataByIndex(2)->libraryAnswer();
    answer.isFinished = true;
    // The empty image list reaches the shell as null, not as an empty array.
    answer.ugcResult = {.mp3Urls = {{"a.mp3", 900}}, .imgUrls = {}};
    goTo(2);
    goTo(4, "entry");
    EXPECT_EQ(scenes().curSceneData()->entryData.text(), "entry");
    scenes().curSceneData()->answer->isFinished = true;
    // CHOICE is committed as well, but no SHARE_WORKS follows for it.
    goTo(0);
    EXPECT_THAT(host->calls, testing::ElementsAre(
                                 R"(COMMIT_ANSWER{"book_id":7,"results":[{"eid":3,"ugc_urls":)"
                                 R"({"img_urls":null,"mp3_urls":[{"url":"a.mp3","time":900}]}}]})",
                                 R"(SHARE_WORKS{"book_id":7,"template_module":"LB_QAP_RBS_v2"})",
                                 R"(COMMIT_ANSWER{"book_id":7,"results":[{"eid":4}]})"));
    // The link from sharing is also set on scene 1, though that page was not finished itself.
    EXPECT_EQ(scenes().getSceneDataByIndex(1)->libraryAnswer()->shareUrl, "link");
    EXPECT_FALSE(host->isWaiting);
}

// A failure of either call stops the move to the report. The kind of failure picks the message:
// WEB_CONNECT_ERROR blames the connection, anything else the server.
TEST_F(LibraryTest, AFailedCommitKeepsThePupilOnHerPage) {
    open({REBUS});
    scenes().curSceneData()->answer->isFinished = true;
    const QStringList cases[] = {
        {"COMMIT_ANSWER", "WEB_CONNECT_ERROR", "提交答案出错，请确认网络连接！"},
        {"SHARE_WORKS", "refused", "提交答案出错，服务器端异常！"}};
    for (const QStringList& each : cases) {
        host->failing = {{each[0], std::make_shared<PlatformFailure>(each[1])}};
        goTo(1);
        EXPECT_EQ(host->calls.last(), each[2]);
        // "1 shown" as the last step proves that the page did not even begin its exit. The waiting
        // sign must be gone and the close button usable, or she would be stuck.
        EXPECT_EQ(steps.last(), "1 shown");
        EXPECT_FALSE(host->isWaiting);
        EXPECT_TRUE(pupil.canTouch("exit_bookmodule_btn"));
    }
    host->failing.clear();
    goTo(1);
    EXPECT_EQ(steps.last(), "R shown");
}

// The first failure gives the plain message. A second try towards scene 0 asks whether to leave
// without committing, while going on to the report at 2 still gives the plain message.
TEST_F(LibraryTest, WhenItFailsAgainSheMayLeaveTheActivityButNotGoOn) {
    const QString panel = "A2P_LEARN_SHOW_MSG_PANEL", failed = "提交答案出错，服务器端异常！",
                  question = "答案还是没有提交成功，不提交就退出吗？";
    firstScene = 1;
    open({HOME, REBUS});
    scenes().curSceneData()->answer->isFinished = true;
    host->failing = {{"COMMIT_ANSWER", std::make_shared<PlatformFailure>("refused")},
                     {panel, nullptr}};
    for (const auto& [target, text] : {std::pair{0, failed}, {0, question}, {2, failed}}) {
        goTo(target);
        EXPECT_EQ(host->calls.last(), text);
        EXPECT_EQ(scenes().curSceneIndex(), 1);
    }
    // While the panel is set to fail, the question leaves her on scene 1. With that entry gone the
    // same move succeeds, although COMMIT_ANSWER still fails.
    host->failing.erase(panel);
    goTo(0);
    EXPECT_EQ(scenes().curSceneIndex(), 0);
}

// Closing has three outcomes: from scene 3 it leads to scene 0 without a question, from the
// unfinished CHOICE page it first opens a panel, and on scene 0 it ends the book through the
// shell.
TEST_F(LibraryTest, TheCloseButtonAsksWhereWorkWouldBeLost) {
    open({"UNKNOWN", CHOICE, "UNKNOWN"});
    goTo(3);
    pupil.tap("exit_bookmodule_btn");
    pupil.wait(800);
    EXPECT_EQ(scenes().curSceneIndex(), 0);

    goTo(1);
    pupil.tap("exit_bookmodule_btn");
    // The open panel covers the close button; after "no" the button works again and brings the
    // panel back.
    EXPECT_FALSE(pupil.canTouch("exit_bookmodule_btn"));
    pupil.tap("exit_panel/noBtn");
    pupil.tap("exit_bookmodule_btn");
    EXPECT_EQ(scenes().curSceneIndex(), 1);
    pupil.tap("exit_panel/yesBtn");
    pupil.wait(800);
    EXPECT_EQ(scenes().curSceneIndex(), 0);

    // Quitting takes time: after 1500 ms the shell has been asked and shows its loading sign, and
    // "quit" follows within the next 800 ms.
    pupil.tap("exit_bookmodule_btn");
    pupil.wait(1500);
    EXPECT_EQ(host->calls.join(' '), "确认退出？ showLoading");
    pupil.wait(800);
    EXPECT_EQ(host->calls.last(), "quit");
    EXPECT_EQ(host->logs.join(' ').remove("info_log Orvel_Library_"), "start dispose requestQuit");
}

// An action name that is not known is dropped without a call to the host, and so is the log for an
// achievement other than "vocet".
TEST_F(LibraryTest, OnlyKnownActionsReachTheShell) {
    open({HOME});
    MessagePipelinePlugin& line = plugin(INSIDE_MESSAGE_PIPELINE_PLG);
    EXPECT_EQ(line.call(PLAY_UGC_VIDEO).text(), "PLAY_VIDEO");
    line.callAsync("NONSENSE");
    line.callAsync(GET_UGC_VIDEO_URL, Value::object());
    EXPECT_EQ(host->calls, QStringList{"LB_GET_VIDEO_URL{}"});
    for (const char* achieve : {"vocet", "other"})
        line.callAsync(SEND_LOG, Value::object({{"record_achieve", achieve}}));
    // The first log entry is skipped because it comes from starting the book.
    EXPECT_EQ(host->logs.mid(1), QStringList{"vocet vocet"});
    // A running app refuses to be started again.
    EXPECT_THROW(app->start(nullptr, courseware), rt::Error);
}

TEST_F(LibraryTest, EveryBrokenBookEndsWithTheMessage) {
    // The page is looked up when the returned function runs, not here, because `write` replaces
    // the pages for each case.
    const auto preload = [&](const char* name) {
        return [=, this] { page(1)["preload"].append(name); };
    };
    // Each case pairs one defect with the text it must end in. A numeric wish outside the list, -1
    // or 2, is fatal, unlike an unknown name, which falls back to scene 0. A preload path is cut
    // down to its last part, so the env-config entry is sought as 7/env-config.json, while "%2F"
    // is not decoded and stays part of the name.
    const std::pair<std::function<void()>, QString> cases[] = {
        {[&] { courseware = "text"; }, "Boot_Strap_error malformed"},
        {[&] { page(2).remove("params"); }, "Boot_Strap_error malformed"},
        {[&] { courseware["data"].remove("classes"); }, "Boot_Strap_error the book has no scene"},
        {[&] { courseware["data"]["classes"].at(0).remove("pages"); }, "has no scene"},
        {[&] { firstScene = -1; }, "has no scene"},
        {[&] { firstScene = 2; }, "has no scene"},
        {[&] { zip.chop(30); }, "Exercise zip LoadError 7_1x.bin"},
        {[&] { zip = testing_support::withFlippedByte(zip); }, "Scene_Load_error assetError"},
        {[&] { files.remove(LAYOUT); }, "Scene_Load_error UI CFG LoadError THEMED/THEMED.xml"},
        {[&] { files.replace(LAYOUT, "<root"); }, "UI CFG LoadError"},
        {[&] { files.replace(LAYOUT, R"(<r><resource name="a" path="a"/></r>)"); },
         "UI Assets LoadError: "},
        {[&] { page(2)["preload"].append("preloaded.mp3"); }, "assetError 7/preloaded.mp3"},
        {preload("dog.zip"), "assetError 7/dog/1024x768/skeleton.zip"},
        {preload(""), "Scene_Load_error"},
        {preload("../../app/configs/env-config.json"), "assetError 7/env-config.json"},
        {preload("..%2F7_1x.bin"), "assetError 7/..%2F7_1x.bin"},
        {[&] { files.remove(QString(LAYOUT).replace(THEMED, "SceneCommon")); },
         "Boot_Strap_error UI CFG"},
    };
    for (const auto& [spoil, logged] : cases) {
        SCOPED_TRACE(logged.toStdString());
        // The order matters: a fresh book and an empty wish first, so that nothing is left over
        // from the case before, then the defect, then the start.
        write({THEMED, THEMED});
        firstScene = {};
        spoil();
        start();
        expectFatalEnd(logged);
        EXPECT_EQ(testing_support::takeErrors(), QStringList());
    }
}

// An exception from any of these steps, in the scene that leaves or the one that comes, ends the
// book with the same message.
TEST_F(LibraryTest, APageThatThrowsEndsTheBook) {
    for (const QString failing :
         {"1 ready", "1 exit", "2 ready", "2 enter", "1 reset", "2 shown"}) {
        SCOPED_TRACE(failing.toStdString());
        onStep = [failing](const QString& step) {
            if (step == failing) throw rt::Error("stumbled");
        };
        write({HOME, THEMED});
        start();
        pupil.pace().pass(300);
        // A failure in "1 ready" may already have taken the app entity away, and then there are no
        // scenes to switch.
        if (app->appEntity()) scenes().gotoScene(1);
        expectFatalEnd("Scene_Load_error stumbled");
        EXPECT_EQ(testing_support::takeErrors().size(), 1);
        // Every scene that became ready must also be destroyed, even when the error came halfway
        // through a switch.
        EXPECT_EQ(steps.filter("destroy").size(), steps.filter("ready").size());
    }
}

TEST_F(LibraryTest, AVideoLiesBesideTheZipAndNoNameLeavesThatFolder) {
    write({HOME});
    page(1)["preload"].append("song.mp4");
    start();
    pupil.wait(300);
    EXPECT_EQ(steps.last(), "1 shown");

    const AppPathFilterPlugin& paths = plugin(APP_PATH_FILTER_PLG);
    // Two dots within a name are harmless, as they do not form a path part of their own. Names
    // that would climb out of the folder give an empty path, also when the dots or slash are
    // percent-encoded or a backslash is used.
    EXPECT_EQ(paths.filterSceneDLCPath("song..mp4"), files.folder() + "/song..mp4");
    for (const char* name : {"..", "../x.mp4", "%2e%2E%2Fx.mp4", "..\\x.mp4"})
        EXPECT_EQ(paths.filterSceneDLCPath(name), "") << name;
    // "a.b.zip" has no known ending before ".zip", unlike "cat.png.zip", so it has no type and its
    // name comes back unchanged.
    EXPECT_EQ(paths.convertDynamicAssetUrl("a.b.zip"), "a.b.zip");
    EXPECT_EQ(paths.getAssetType("a.b.zip"), "");
}
