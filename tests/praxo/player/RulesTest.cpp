/*
 * Checks rules of the exercise player: which codes are registered and with which skin, where a
 * queue resumes, how the resource paths of a package are built, and that the player's sources
 * include nothing of the shell. The plain tests feed literal tables or source files to one
 * function at a time and compare the result. AloneTest starts the player itself, without a
 * platform, and gives it exercises from mock data, from a page or from a local HTTP server. One of
 * its tests changes the global device, so the fixture puts that back.
 */
#include "clientlib/utils/ResUtil.h"
#include "praxo/allInOne/LearningsImporter.h"
#include "praxo/common/ExerciseUtil.h"
#include "praxo/common/LearningsServiceProxy.h"
#include "praxo/common/StaticTemplate.h"
#include "praxo/testing/PlayerTest.h"
#include "runtime/base/Device.h"
#include "testing/LocalServer.h"

#include <QDirIterator>

namespace {

using namespace praxo;
using rt::Value;

TEST(RegistryTest, EachStyleGetsItsSkin) {
    const struct {
        const char *code, *style, *skin;
    } cases[] = {
        {"CLZ_IQ_PCLZ", "kids", "cloze_skin_kids"},
        {"CLZ_IQ_PCLZ", "vorizeviz", "cloze_skin_teens"},
        {"CLZ_IQ_PCLZ", "tots", ""},
        {"CLZ_IQ_PCLZ", "other", ""},
        {"FC_APQT_VFC", "tots", "flashCard_cfg"},
        {"FC_APQT_VFC", "kids", "flashCard_cfg2"},
        {"RA_IQA_DRA", "default", "readAndDialogue_teens"},
        {"RA_IQA_DRA", "tots", "readAndDialogue_kids"},
        {"TF_IAP_VTF", "kids", "tf_picAudio_tots"},
        {"MAT_IAP_VSP", "teens", "picMatching_teens3_cfg"},
        {"ra_iqa_sra", "kids", ""},
    };
    // A pair that is not registered falls back to an empty ModuleVo, so "" in the table stands for
    // "no module" as well as for "a module without a skin".
    for (const auto& [code, style, skin] : cases)
        EXPECT_EQ(LearningsMapping::getModuleVoByName(code, style).value_or(ModuleVo()).resCfgName,
                  skin)
            << code << " " << style;
}

TEST(RegistryTest, EveryCodeStandsInAllThreeLists) {
    // Comes before the loop, which asks ControllerClass what has been declared.
    LearningsImporter::declareControllers();
    QStringList withoutInstruction;
    for (const QString& code : LearningsMapping::modules()) {
        const auto module = LearningsMapping::getModuleVoByName(code, LearningsMapping::TYPE_TEENS);
        EXPECT_TRUE(module && ControllerClass::isDeclared(module->controllerClazz)) << code;
        // Codes without an instruction name are collected, not failed one by one. They are
        // compared as one joined string, so the order in which modules() lists them counts too.
        if (StaticTemplate::getInstance().getInstructionName(code).isEmpty())
            withoutInstruction += code;
    }
    // These few have only the server's.
    EXPECT_EQ(withoutInstruction.join(' '),
              "CLZ_IPQ_PRC FC_APQT_VFC2 IM_IA_VAIM LA_IA_LATM SA_I_VOOO TAS_IP_PLC");

    // The third list is the school server's own template file, read from the source tree beside
    // this one. If it is absent the test stops here.
    QFile templates(SOURCES "/../schoolserver/data/files/global/v0/templates.txt");
    ASSERT_TRUE(templates.open(QIODevice::ReadOnly));
    const Value known = Value::fromJson(templates.readAll());
    QStringList codes;
    for (const Value& entry : known.items())
        codes += entry["parameter"].text();
    // Order is free, but each code must be matched by exactly one entry: a code that only one side
    // knows fails, and so does a duplicate.
    EXPECT_THAT(codes, testing::UnorderedElementsAreArray(LearningsMapping::modules()));
}

// The first of the lowest counts wins: 2, 1, 1 gives index 1. In the second case the entry with
// template 233 is passed over although its count is 0, and so is the null, which leaves 2 and 1
// and gives index 3. If no entry is left the result is -1, but a queue of one starts at 0 whatever
// its template.
TEST(QueueTest, ARunResumesAtTheExerciseThatWasDoneLeast) {
    const std::pair<const char*, int> cases[] = {
        {R"([{"finished_times":2},{"finished_times":1},{"finished_times":1}])", 1},
        {R"([{"template_id":233,"finished_times":0},null,{"finished_times":2},{"finished_times":1}])",
         3},
        {R"([{"template_id":233},{"template_id":235}])", -1},
        {R"([{"template_id":233}])", 0},
    };
    for (const auto& [summaries, start] : cases)
        EXPECT_EQ(ExerciseUtil::getLastUnFinish(Value::fromJson(summaries)), start) << summaries;
}

// Flags are matched by id against the exercise's code, a number against a string, and not by
// position. Id 2 has no exercise here, so the second exercise must get the 4 of id 3 and not the 3
// that stands second in the list.
TEST(QueueTest, SubjectiveFlagsPassOverExercisesThatDidNotCome) {
    const Value exercises = Value::fromJson(R"([{"code":"1"},{"code":"3"}])");
    ExerciseUtil::setExerciseProperties(
        exercises,
        Value::fromJson(
            R"([{"id":1,"subjective_status":2},{"id":2,"subjective_status":3},{"id":3,"subjective_status":4}])"));
    EXPECT_EQ(exercises.at(0)["subjective_status"].toInt(), 2);
    EXPECT_EQ(exercises.at(1)["subjective_status"].toInt(), 4);
}

TEST(PackageFilesTest, ResourcesAreMembersOfTheirOwnPackage) {
    struct Host : NoPlatform {
        QStringList dlcDomainPrefixList() const override { return {"http://cdn/"}; }
        QString toNativePath(const QString& path, int) const override { return "/store/" + path; }
    } host;
    LearningConfig config;
    config.dlcAssetsUrlBase = "dlc_zip";
    // Of the four preload entries only two become assets: the empty one and the one that climbs
    // out of the package with "../../" are dropped. The first loses the CDN prefix that the host
    // lists, the third is already relative.
    const ExerciseQueueCell cell(learning::ExerciseData(Value::fromJson(
        R"({"package_id":12,"params":{},"data":[],"preload":["http://cdn/ske/dog.zip","","snd/a.mp3","../../b.mp3"]})")));
    // With factor 2 the skeleton is taken from the folder 2048x1536, which is 1024x768 doubled.
    // The factor is static in ResUtil, not part of the config.
    ResUtil::setScaleFactor(2);
    const auto assets = PackageFiles(config, host, false).getExeResList(cell);
    ASSERT_EQ(assets.size(), 2u);
    EXPECT_EQ(assets[0]->source, "12/ske/dog/2048x1536/skeleton.zip");
    EXPECT_EQ(assets[0]->zipSource, "/store/dlc_zip/12.zip");
    // The library keeps the full address from the preload list as its name, while the source is
    // rewritten to a path inside the package's zip.
    EXPECT_EQ(assets[0]->libraryName, "http://cdn/ske/dog.zip");
    EXPECT_EQ(assets[0]->fileType, "atf_skeleton_zip");
    // Without zips the same entry is a plain file in the package's unpacked folder, and the source
    // becomes a native path.
    config.useZipResource = false;
    EXPECT_EQ(PackageFiles(config, host, false).getExeResList(cell)[1]->source,
              "/store/dlc_zip/12/snd/a.mp3");
}

/// The linker would miss what lies in a header alone.
TEST(LayersTest, ThePlayerIncludesNothingOfTheShell) {
    // A plain text search, so an include that is commented out would be reported as well.
    for (const char* folder : {SOURCES "/praxo", SOURCES "/learning"}) {
        QDirIterator sources(folder, {"*.h", "*.cpp"}, QDir::Files, QDirIterator::Subdirectories);
        // Without this an empty or misspelt folder would pass, as the loop would have nothing to
        // look at.
        ASSERT_TRUE(sources.hasNext()) << folder;
        while (sources.hasNext()) {
            QFile source(sources.next());
            ASSERT_TRUE(source.open(QIODevice::ReadOnly));
            EXPECT_FALSE(source.readAll().contains("#include \"shell/"))
                << qPrintable(source.fileName());
        }
    }
}

// Runs the player on its own, with no platform proxy to answer its calls. Both settings are made
// in the constructor, before a test calls run.start().
class AloneTest : public testing_support::PlayerTest {
protected:
    AloneTest() {
        run.player->setRunAlone(true);
        run.player->setPlatformProxy(nullptr);
    }
    // Runs after a failed assertion too, so a manufacturer set by one test does not reach the
    // next.
    ~AloneTest() override { rt::device() = _device; }

    void serve(const QString& call, const QByteArray& json) {
        server.on("/apis/dorvihub_student/" + call,
                  {json, 200, {{"Content-Type", "application/json"}}});
    }

    testing_support::LocalServer server;
    const Value question = scripted::exerciseOf("SA2_IQ_SGF", "I ___ Tom.", {"+am", "is"});

private:
    // Copied while the fixture is built, before a test body can change the device.
    rt::Device _device = rt::device();
};

TEST_F(AloneTest, TheMockDataArePlayedBeforeTheirBackground) {
    run.player->setUseMockData(true);
    run.config = LearningConfig::defaultCfg();
    run.start({});
    ways::answerExercise(pupil, Attempt::Right);
    EXPECT_EQ(pupil.read("txtTitle"), "Unit 1 > Fruit");
    // Child 0 is drawn first, so the background lies behind the exercise although the exercise has
    // been played already.
    ASSERT_EQ(run.player->getChildAt(0), run.player->bg());
    EXPECT_EQ(run.player->bg()->getBounds().height(), 768);
}

// The run starts empty and gets its two exercises afterwards. Skipping the first leads to "2/2",
// where the button is gone because nothing follows, and the skipped exercise counts as 0.
TEST_F(AloneTest, ExercisesFromAPageCanBeSkipped) {
    run.start({});
    run.player->dataInitializeExternal(Value::object(
        {{"exe_data", Value::object({{"data", Value::list({question, question})}})}}));
    pupil.tap("btnForceNext");
    pupil.waitToRead("txtFinish", "2/2");
    EXPECT_FALSE(pupil.sees("btnForceNext"));
    EXPECT_EQ(run.player->status().getAnswerAt(0)->calculateScore(), 0);
}

// The refusal is checked straight after the call, so it has to come before the call returns. Only
// with the manufacturer "Desktop" does the player ask the server, whose address it takes from
// debug.json.
TEST_F(AloneTest, ADevelopersUnitComesFromTheServerInTheSimulatorOnly) {
    serve(
        "dev_package_list",
        R"({"status":true,"info":{"7":{"packages":[{"exes":[{"id":3},{"id":1}]},{"exes":[{"id":2}]}]}}})");
    serve("dev_exercise_list", Value::object({{"info", Value::list({question})}}).toJson());
    QString refusal;
    LearningsServiceProxy(server.url("/")).getExeDataByUnitId(7, {}, [&](const auto& failure) {
        refusal = failure.reason;
    });
    EXPECT_EQ(refusal, "WEB_CONNECT_ERROR");

    rt::device().manufacturer = "Desktop";
    files.replace("sub_app/mobile_learning/cfg/debug.json",
                  Value::object({{"debugApiHost", server.url("/")}}).toJson());
    run.player->localDebugUnitId = 7;
    run.start({});
    pupil.waitToRead("txtTitle", "Unit 1 > All in one test");
    // The second request carries the ids of all packages in the order given: [3,1] and [2] become
    // "3,1,2", unsorted.
    EXPECT_EQ(Value::fromJson(server.requests.at(1).body)["exe_id"].toText(), "3,1,2");

    serve("dev_package_list", R"({"status":true,"info":null})");
    LearningsServiceProxy service(server.url("/"));
    service.getExeDataByUnitId(7, {}, [&](const auto& failure) { refusal = failure.reason; });
    // This answer comes over the network, so it must be waited for. Until then refusal still holds
    // the text of the first failure.
    pupil.waitUntil("the refusal", [&] { return refusal == "return data is null"; });
}

}  // namespace
