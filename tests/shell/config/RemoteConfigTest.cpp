/*
 * Follows configuration files from the school server through UpdateConfigProxy into the storage,
 * the keychain and the objects the app works with. The catalogue and the templates come with a
 * small version file that is asked first, and the large file is fetched when the accepted version
 * differs or the stored copy is of no use. Tests therefore count requests as well as looking at
 * results. The fixture waits on a record's isUpdating for the catalogue and on a completion
 * notification for the exercise files. The tests at the end feed JSON straight to the value
 * objects.
 */
#include "ConfigTest.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/config/ExerciseCfgVo.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

using school::Fault;
using testing::ElementsAre;
using testing::IsEmpty;
using testing_support::waitUntil;

namespace {

// The end of the path is enough for requests() and setFault(), while files() needs it in full,
// with /app/dorvi/course in front.
const QString catalogueVersion = "/vorizeviz_all_in_one.md5.json";
const QString catalogue = "/vorizeviz_all_in_one.conf.json";
const QString templateVersion = "/global/v0/md5.txt";
const QString templates = "/global/v0/templates.txt";
// Twelve hours in milliseconds, 12 * 60 * 60 * 1000. The test moves the clock back by this much,
// and the files count as stale then too.
constexpr qint64 halfADay = 43'200'000;

class Completions : public rt::Mediator {
public:
    Completions() : Mediator("Completions") {}
    QStringList listNotificationInterests() const override {
        return {NotificationName::COMPLETE_MACRO_UPDATE_EXERCISE_CFG};
    }
    void handleNotification(const rt::Notification&) override { ++count; }
    int count = 0;
};

class RemoteConfigTest : public ConfigTest {
protected:
    RemoteConfigTest() { facade.registerMediator(completions); }

    void updateCatalogue() {
        facade.sendNotification(NotificationName::CMD_UPDATE_COURSE_CFG);
        // The record is looked up after sending, and its isUpdating falls whether the update
        // worked or failed. Callers must check the outcome themselves.
        const auto record = config->getCfgFileVoByKey(ConfigFileVo::KEY_COURSE_CFG);
        ASSERT_TRUE(waitUntil([&] { return !record->isUpdating; }));
    }
    void updateExerciseCfg() {
        // Taken before sending, so that a completion which arrives during the call is not missed.
        const int before = completions->count;
        facade.sendNotification(NotificationName::CMD_MACRO_UPDATE_EXERCISE_CFG);
        ASSERT_TRUE(waitUntil([&] { return completions->count > before; }));
    }
    int asked(const QString& path) const { return int(server.requests(path).size()); }
    void serve(const QString& path, const QByteArray& content) {
        ASSERT_TRUE(server.files().put(path, content));
    }
    QString acceptedVersion(const QString& key) {
        // The keychain entry is the key with "_md5" added, for example course_cfg_md5. It is empty
        // as long as no version has been accepted.
        return facade.proxy<DBProxy>()->getKeychainValue(key + "_md5");
    }

    std::shared_ptr<Completions> completions = std::make_shared<Completions>();
    std::shared_ptr<UpdateConfigProxy> config = facade.proxy<UpdateConfigProxy>();
};

}  // namespace

TEST_F(RemoteConfigTest, ANewCatalogueReplacesTheOldOne) {
    const auto storage = facade.proxy<LocalStorageProxy>();
    updateCatalogue();
    ASSERT_TRUE(storage->getCourseVoById(11));
    EXPECT_TRUE(storage->getCourseVoById(11)->isNew);
    EXPECT_EQ(stored("course.update.json"), *server.files().read("/app/dorvi/course" + catalogue));

    updateCatalogue();
    // The second update asks for the version, finds it unchanged and leaves the catalogue alone:
    // two requests for the one, one for the other.
    EXPECT_EQ(asked(catalogueVersion), 2);
    EXPECT_EQ(asked(catalogue), 1);

    serve("/app/dorvi/course" + catalogue, R"({"70": {"name": "New", "timestamp": 5}})");
    serve("/app/dorvi/course" + catalogueVersion, R"({"courses": "v2"})");
    updateCatalogue();
    // The new catalogue replaces the old one as a whole and is not merged into it, so course 11 is
    // gone.
    EXPECT_FALSE(storage->getCourseVoById(11));
    EXPECT_EQ(storage->getCourseVoById(70)->name, "New");
    EXPECT_EQ(acceptedVersion("course_cfg"), "v2");

    // Marking the version dirty forces a download even though the server still says v2, which
    // makes the third request.
    config->dirtyCfgVersion(ConfigFileVo::KEY_COURSE_CFG);
    updateCatalogue();
    EXPECT_EQ(asked(catalogue), 3);
}

TEST_F(RemoteConfigTest, ACourseOnTheShelfIsReadyWhenTheCatalogueGetsIt) {
    const auto shelf = facade.proxy<CourseProxy>();
    // The shelf learns of course 11 before the catalogue does, so its entry starts as coming soon.
    // The update has to refresh entries that are already on the shelf.
    shelf->processCourseList(rt::Value::list({rt::Value::object({{"course_id", 11}})}));
    ASSERT_TRUE(shelf->userCourseList().front()->isComingSoon());
    updateCatalogue();
    EXPECT_FALSE(shelf->userCourseList().front()->isComingSoon());
}

TEST_F(RemoteConfigTest, ACatalogueThatCannotBeReadOrStoredIsFetchedAgain) {
    // Three ways to fail, one after the other: a page instead of JSON, a transfer cut short, and a
    // directory where the file should be written. None of them may record the version, or the next
    // update would take the catalogue for current and skip it.
    server.setFault(catalogue, Fault::answer("<html>").once());
    updateCatalogue();
    server.setFault(catalogue, Fault::cut(1000).once());
    updateCatalogue();
    ASSERT_TRUE(QDir().mkpath(folder.filePath("storage/course.update.json")));
    updateCatalogue();
    EXPECT_EQ(acceptedVersion("course_cfg"), "");
    EXPECT_FALSE(facade.proxy<LocalStorageProxy>()->getCourseVoById(11));

    ASSERT_TRUE(QDir().rmdir(folder.filePath("storage/course.update.json")));
    updateCatalogue();
    // Three failed downloads and the one that worked.
    EXPECT_EQ(asked(catalogue), 4);
    EXPECT_TRUE(facade.proxy<LocalStorageProxy>()->getCourseVoById(11));
}

TEST_F(RemoteConfigTest, ExercisesGetAllTheirConfiguration) {
    EXPECT_TRUE(config->curtScoreStyle().isNone());
    EXPECT_FALSE(config->getABTestCfgByName(ABTestConst::NAME_SAS_RECORD_MODE_TEST));
    // Sent without waiting, so the update in the next line meets one that is under way. Both
    // together must end in a single completion.
    facade.sendNotification(NotificationName::CMD_MACRO_UPDATE_EXERCISE_CFG);
    updateExerciseCfg();
    // The condition is never met, so this simply lets 50 ms pass in which a second completion
    // would show up.
    waitUntil([] { return false; }, 50);
    EXPECT_EQ(completions->count, 1);
    EXPECT_TRUE(config->exerciseCfgUpdated());
    EXPECT_NE(config->getTemplateMgr()->getInstructionEn("SA4_IQ_VTT"), "");
    EXPECT_THAT(config->moduleCfg()->modules(), testing::Contains("SA4_IQ_VTT"));
    EXPECT_THAT(config->libraryClasses(), ElementsAre(66271736));
    EXPECT_EQ(config->curtScoreStyle()["word"].text(), "score");
    const auto test = config->getABTestCfgByName(ABTestConst::NAME_SAS_RECORD_MODE_TEST);
    EXPECT_TRUE(std::dynamic_pointer_cast<SASRecordModeTest>(test));
}

TEST_F(RemoteConfigTest, OnlyStaleAndMissingFilesAreFetchedAgain) {
    // The update completes although one file is missing, but exerciseCfgUpdated() stays false. The
    // next update asks for the missing file alone, hence the counts of 1 for the others.
    server.setFault("/abTest.json", Fault::httpStatus(404).once());
    updateExerciseCfg();
    EXPECT_FALSE(config->exerciseCfgUpdated());
    updateExerciseCfg();
    EXPECT_TRUE(config->exerciseCfgUpdated());
    EXPECT_EQ(asked(templateVersion), 1);
    EXPECT_EQ(asked("/module.txt"), 1);

    // A broken module file takes the place of the old one, no answer does not.
    clock.setWallTime(clock.wallTime() - halfADay);
    server.setFault("/vorizeviz_1.0.5.json", Fault::httpStatus(500));
    server.setFault("/module.txt", Fault::answer("{"));
    updateExerciseCfg();
    EXPECT_TRUE(config->moduleCfg());
    EXPECT_FALSE(config->curtScoreStyle().isNone());
    // The version file is asked again because it is stale. Its content is the same, so the
    // templates themselves are not.
    EXPECT_EQ(asked(templateVersion), 2);
    EXPECT_EQ(asked(templates), 1);
}

TEST_F(RemoteConfigTest, TheStoredTemplatesServeWhileTheyAreCurrentAndSound) {
    updateExerciseCfg();
    const auto restart = [this] {
        // A new proxy under the same name has nothing in memory, while storage and keychain
        // remain, as after a start of the app. config must be fetched anew, or the tests would go
        // on looking at the old one.
        facade.registerProxy(std::make_shared<UpdateConfigProxy>());
        config = facade.proxy<UpdateConfigProxy>();
        updateExerciseCfg();
    };
    restart();
    EXPECT_TRUE(config->getTemplateMgr());
    EXPECT_EQ(asked(templates), 1);

    // The accepted version still matches, but the stored text is not valid JSON. It has to be
    // downloaded again and replaced on disk.
    store("templates.txt", "[{]");
    restart();
    EXPECT_TRUE(config->getTemplateMgr());
    EXPECT_EQ(asked(templates), 2);
    EXPECT_EQ(stored("templates.txt"), *server.files().read(templates));

    // Without a version nobody knows which templates these are.
    ASSERT_TRUE(QFile::remove(folder.filePath("storage/templates.txt")));
    server.setFault(templateVersion, Fault::answer("").once());
    restart();
    EXPECT_TRUE(config->getTemplateMgr());
    restart();
    // Two requests came before. With an empty version the templates are fetched and used, but not
    // kept as current, so the following restart fetches them once more: 2 + 1 + 1.
    EXPECT_EQ(asked(templates), 4);
}

TEST(ModuleCfgVoTest, InvalidModulesAreLeftOut) {
    ModuleCfgVo modules;
    modules.parseData(rt::Value::fromJson(
        R"({"valid": ["A", "B", "A", "C"], "invalid": ["B", "X"], "template_config": {"A": 1}})"));
    // B is taken out, X was not there to begin with, and the repeated A stays twice.
    EXPECT_THAT(modules.modules(), ElementsAre("A", "A", "C"));
    EXPECT_EQ(modules.moduleConfig()["A"].toInt(), 1);
    modules.parseData(rt::Value::fromJson(R"({"valid": ["A"], "library_classes": [7]})"));
    // Without an "invalid" list no modules are offered at all, and those of the earlier parse do
    // not linger.
    EXPECT_THAT(modules.modules(), IsEmpty());
    EXPECT_THAT(modules.libraryClasses(), ElementsAre(7));
}

TEST(ModuleCfgVoTest, SpeechIsLimitedOutsideItsHours) {
    ModuleCfgVo modules;
    const QDateTime night(QDate(2015, 9, 16), QTime(3, 0));
    // With no enableTime set, speech is on at any hour. The pattern set next covers the hours 6 to
    // 22, so 3:00 falls outside.
    EXPECT_TRUE(modules.isInDSREnableTime(night));
    modules.speechService.enableTime = CronTime::read("* 6-22 * * *");
    modules.speechService.limitedTemplates = {5};
    EXPECT_FALSE(modules.isInDSREnableTime(night));
    EXPECT_TRUE(modules.isDSRLimitTemplate(5) && !modules.isDSRLimitTemplate(6));
    EXPECT_EQ(modules.dsrDisableMsgVo()->infoBody, ModuleCfgVo::DSR_DISABLE_MSG);
}

TEST(ExerciseCfgVoTest, PupilsAndCoursesHaveStylesOfTheirOwn) {
    const ExerciseCfgVo cfg(rt::Value::fromJson(R"({"score_style": {
        "default": {"panel": "star", "courseIds": []},
        "pupils": {"panel": "pupil", "passportIds": ["77"]},
        "courses": {"panel": "course", "courseIds": [11], "passportIds": ["88"]}}})"));
    const auto panel = [&](const char* passportId, int courseId) {
        return cfg.getCurtScoreStyle(passportId, courseId)["panel"].text();
    };
    // The pupil's own style wins over the course's: "77" is in "pupils" while course 11 is in
    // "courses". A passport id listed under "courses" works without the course, as "88" in course
    // 1 shows, and whoever matches nothing gets "default".
    EXPECT_EQ(panel("77", 11), "pupil");
    EXPECT_EQ(panel("1", 11), "course");
    EXPECT_EQ(panel("88", 1), "course");
    EXPECT_EQ(panel("1", 1), "star");
    // The lists that select a style are left out of the result, which holds just the style itself.
    EXPECT_THAT(cfg.getCurtScoreStyle("88", 1).names(), ElementsAre("panel"));
    EXPECT_TRUE(ExerciseCfgVo(rt::Value::object()).getCurtScoreStyle("77", 11).isNone());
}

TEST(SASRecordModeTestTest, SchoolsAreExcludedAndPupilsDrawn) {
    rt::Facade facade;
    const auto classes = std::make_shared<ClassesProxy>();
    facade.registerProxy(classes);
    const auto make = [&](const char* json) {
        return SASRecordModeTest(rt::Value::fromJson(json), classes);
    };
    const SASRecordModeTest empty = make("{}");
    EXPECT_FALSE(empty.isRandomTriggered() || empty.isExclude());
    EXPECT_EQ(empty.timeFactor(), 5);
    const SASRecordModeTest full =
        make(R"({"probability": 1, "time_factor": 2.5, "exclude": ["rainbow"]})");
    // A probability of 1 leaves nothing to chance, and a missing one means the test is not
    // triggered, so neither check depends on the draw.
    EXPECT_TRUE(full.isRandomTriggered());
    EXPECT_EQ(full.timeFactor(), 2.5);
    EXPECT_FALSE(full.isExclude());
    classes->getClasses_successHandler(rt::Value::fromJson(
        R"([{"school": {"ldname": "sun"}}, {"school": {"ldname": "rainbow"}}])"));
    // The same object now answers differently, because the schools are looked up at the time of
    // the question. One excluded school among the pupil's classes is enough.
    EXPECT_TRUE(full.isExclude());
}
