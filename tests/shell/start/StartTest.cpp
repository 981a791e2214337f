/*
 * Follows the start of the app from the launch picture to the first page, also with spoiled files,
 * slow or silent servers, a missing command and repeated errors. The tests start the app
 * themselves and then `watch` the notifications that mark its steps. `passUntil` lets time go by
 * until a condition holds and returns false when the time runs out, so it also serves to show that
 * something does not happen. A test that starts the app more than once closes it in between.
 */
#include "runtime/app/Application.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "shell/core/controller/start/MVCRegisteTableCmd.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/resources/SoundProxy.h"
#include "shell/core/view/KidoraMdt.h"
#include "testing/AppTest.h"

using testing::ElementsAre;
using Names = NotificationName;

namespace {

class StartTest : public testing_support::AppTest {
protected:
    const rt::Sprite::Ptr& nativeLayer() { return facade().shellSprite(); }
    /// Records of that kind that reached the log collector.
    int logged(const QString& text) {
        // Counts the places where the text occurs and not the requests, since one request can
        // carry several records.
        int count = 0;
        for (const school::Request& request : server.requests("/data_array"))
            count += request.fields.toJson().count(text.toUtf8());
        return count;
    }
};

}  // namespace

TEST_F(StartTest, TheFirstPageComesUnderTheFadingLaunchPicture) {
    start();
    const auto steps = watch({Names::PRELOAD_COMPLETE, Names::CHECK_VERSION_FIRST_DONE,
                              Names::LOGO_DISPLAY_COMPLETE, Names::LOGO_FADE_IN_COMPLETE});
    ASSERT_TRUE(passUntil([&] { return steps->contains(Names::LOGO_DISPLAY_COMPLETE); }));
    // The first page has to be on the stage already when the picture begins to fade, or the pupil
    // would look through it at nothing.
    EXPECT_TRUE(find("lblHomework", *screen.stage()));
    const auto picture = nativeLayer()->getChildAt(0);
    // The fade takes about 700 ms: after 350 the picture is half transparent, after 350 + 340 =
    // 690 it is still in its layer, and the next second sees it removed.
    clock.advance(350);
    EXPECT_NEAR(picture->alpha(), 0.5, 0.05);
    clock.advance(340);
    EXPECT_TRUE(picture->parent());
    clock.advance(1000);
    EXPECT_FALSE(picture->parent());
    EXPECT_THAT(*steps, ElementsAre("PRELOAD_COMPLETE", "CHECK_VERSION_FIRST_DONE",
                                    "LOGO_DISPLAY_COMPLETE", "LOGO_FADE_IN_COMPLETE"));
}

TEST_F(StartTest, TheMusicWaitsForAPupilWhoLeavesWhileTheAppStarts) {
    // There may be no background state yet, which counts as not playing.
    const auto isMusicPlaying = [this] {
        const auto music = facade().proxy<SoundProxy>()->getBgState();
        return music && music->isPlaying;
    };
    // Late answers stretch the start, so that the pupil can leave after the preload and before the
    // music begins.
    server.setFault("", school::Fault::delay(700));
    start();
    const auto steps = watch({Names::PRELOAD_COMPLETE});
    ASSERT_TRUE(passUntil([&] { return !steps->isEmpty(); }));
    pupil.goToBackground();
    EXPECT_FALSE(passUntil(isMusicPlaying, 5000));
    pupil.comeBack();
    EXPECT_TRUE(passUntil(isMusicPlaying));
}

TEST_F(StartTest, TheAppCanBeTakenDownAndStartedAgain) {
    ASSERT_TRUE(startToFirstPage());
    for (const auto& model : MVCRegisteTableCmd::models())
        EXPECT_TRUE(facade().hasProxy(model.name)) << model.name;
    for (const MdtClass& view : MVCRegisteTableCmd::views()) {
        // The loading view has done its work once the first page is there, so it has to be gone
        // while the other views are registered.
        const bool isOver = view.name == "mdt_startupLoading";
        EXPECT_NE(facade().hasMediator(view.name), isOver) << view.name;
    }

    // The facade can still be asked after this, but nothing from the three tables may be left in
    // it, or the next start would meet remains of this one.
    facade().sendNotification(Names::COMMAND_DEPOSE);
    for (const auto& model : MVCRegisteTableCmd::models())
        EXPECT_FALSE(facade().hasProxy(model.name)) << model.name;
    for (const MdtClass& view : MVCRegisteTableCmd::views())
        EXPECT_FALSE(facade().hasMediator(view.name)) << view.name;
    for (const auto& binding : MVCRegisteTableCmd::controlllers())
        EXPECT_FALSE(facade().hasCommand(binding.notification)) << binding.notification;

    close();
    EXPECT_TRUE(startToFirstPage());
}

TEST_F(StartTest, NoBrokenFileLeavesThePupilBeforeTheLaunchPicture) {
    // Both arrays have to outlive the table, whose `content` is a reference to one of them. The
    // default-constructed one marks a file that is absent.
    const QByteArray broken("{<broken"), missing;
    const struct {
        const char* path;
        const QByteArray& content;
        bool isVital;  // the app says that it cannot go on, else it does without the file
    } cases[] = {
        {"configs/env-config.json", broken, true},
        {"configs/env-config.json", missing, true},
        {"configs/migrations/migrations.xml", broken, true},
        {"configs/migrations/firstTimeDbWithGoodData.db", broken, true},
        {"configs/course.json", broken, false},
        {"configs/subapp.xml", missing, false},
        {"ui_cfg/startup_load.xml", broken, false},
        {"ui_cfg/user_panel_cfg.xml", missing, false},
        {"ui_cfg/loading_cfg.xml", broken, false},
        {"ui_cfg/msg_panel_cfg.xml", missing, false},
        {"ui_cfg/homepage_cfg.xml", broken, true},
        {"textures/1x/common/avatar_panel.png", broken, false},
        {"textures/1x/homepage/homepage.xml", missing, false},
        {"skeleton/1x/loading/loading.zip", broken, false},
        {"skeleton/1x/lobby/lobby_icon.zip", missing, false},
        {"sound/home_snd.mp3", broken, false},
    };
    for (const auto& [path, content, isVital] : cases) {
        AppFiles spoiled(server.environment());
        spoiled.replace(path, content);
        start();
        const auto end = watch({Names::LOGO_FADE_IN_COMPLETE});
        // Every start has to come to an end within 20 seconds, either with the picture faded or
        // with an alert. Which of the two it was is compared with `isVital` afterwards.
        EXPECT_TRUE(
            passUntil([&] { return !end->isEmpty() || rt::dialogs::isAlertOpen(); }, 20'000))
            << path;
        EXPECT_EQ(rt::dialogs::isAlertOpen(), isVital) << path;
        close();
        // Takes out the errors that this case may have left, so that they do not mix with those of
        // the next one.
        testing_support::takeErrors();
    }
}

TEST_F(StartTest, WithoutItsKeysTheAppIsNotSetUpAndSendsNothing) {
    files.remove("configs/keys.json");
    start();
    // Here false is the good result: ten seconds went by and no request was made.
    EXPECT_FALSE(passUntil([this] { return !server.requests("").empty(); }, 10'000));
    pupil.tap("退出");
}

TEST_F(StartTest, AStoredCatalogueThatIsBrokenIsFetchedAgain) {
    QFile file(rt::directoryPath(rt::Directory::ApplicationStorage) + "/course.update.json");
    // The stored file is sound when it equals the server's catalogue byte for byte. It is opened
    // anew on each call because the app may have rewritten it, and a file that cannot be opened
    // compares as empty.
    const auto isSound = [&] {
        const bool isOpen = file.open(QFile::ReadOnly);
        const QByteArray content = isOpen ? file.readAll() : QByteArray();
        file.close();
        return content == server.files().read("/app/dorvi/course/vorizeviz_all_in_one.conf.json");
    };
    // The contents are broken in different ways: nothing at all, text that is not JSON, and valid
    // JSON that is an empty array.
    for (const char* content : {"", "{<broken", "[]"}) {
        ASSERT_TRUE(rt::writeFile(file.fileName(), content));
        ASSERT_TRUE(startToFirstPage());
        EXPECT_TRUE(passUntil(isSound)) << content;
        close();
    }
}

TEST_F(StartTest, AServerThatKeepsSilentHoldsTheStartForFiveSeconds) {
    server.setFault("/app/dorvi/vorizeviz_android.version.txt", school::Fault::silence());
    start();
    const auto steps = watch({Names::CHECK_VERSION_FIRST, Names::CHECK_VERSION_FIRST_DONE});
    ASSERT_TRUE(passUntil([&] { return steps->size() == 1; }));
    // The time is taken between the two notifications, so the steps before the version check do
    // not count towards the five seconds.
    const qint64 asked = clock.runTime();
    ASSERT_TRUE(passUntil([&] { return steps->size() == 2; }));
    EXPECT_NEAR(double(clock.runTime() - asked), 5000, 100);
}

TEST_F(StartTest, AStartThatHangsCanBeGivenUp) {
    start();
    // Without the command behind PAGE_ENTER the start cannot get to its first page, and once
    // PATIENCE has passed the app has to open an alert.
    facade().removeCommand(Names::PAGE_ENTER);
    pass(KidoraStage::PATIENCE);
    EXPECT_TRUE(rt::dialogs::isAlertOpen());
}

TEST_F(StartTest, AnErrorThatRepeatsIsReportedOnceInFiveSeconds) {
    // The error is thrown inside a delivery, so it ends up with the app's handling of uncaught
    // errors and does not break off the test.
    const auto fail = [] { rt::deliver([] { throw rt::Error("the moon fell down", 1234); }); };
    start();
    fail();
    ASSERT_TRUE(passUntil([&] { return facade().hasProxy(DBProxy::NAME); }));
    pass(5000);
    EXPECT_EQ(logged("the moon"), 0) << "there was no log yet";

    // The errors come at 0, 4000 and 6000 ms. The first is reported, the second falls into its
    // five seconds, and the third is reported again. It comes only 2000 ms after the second, so
    // the time counts from the last report and not from the last error.
    for (const int gap : {4000, 2000, 0}) {
        fail();
        pass(gap);
    }
    pass(20'000);
    EXPECT_EQ(logged("Uncaught Error ID: 1234 ,Stack: rt::Error: the moon fell down"), 2);
    // Being left out of the log does not hide an error here: one came before the log existed and
    // three after it.
    EXPECT_EQ(testing_support::takeErrors().size(), 4);
}
