/*
 * Makes small books in memory and plays them in a real library app, against a host that records
 * what it is asked. write() prepares the courseware and the zip with its media, start() hands both
 * to a new app and registers the pages, and open() does the two and waits for the first page.
 * Pages report their steps through a callback into steps. Because start() reads courseware, zip
 * and firstScene when called, a test can alter them between write() and start().
 */
#include "Book.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/scene/SceneModuleMappingPlugin.h"
#include "runtime/base/Directories.h"

#include <QBuffer>
#include <QFile>

using namespace orvel;
using rt::Value;

namespace {

const QString ding = "SceneCommon/sound/sounds/finished.mp3";

class Page : public ExerciseSceneBehavior {
public:
    explicit Page(std::function<void(const QString&)> tell) : _tell(std::move(tell)) {}

private:
    void step(const QString& name) const {
        // A scene without an exercise has no page number to show and goes by "R".
        _tell((sceneData->exercise ? sceneData->rid : "R") + ' ' + name);
    }
    void onReady() override {
        ExerciseSceneBehavior::onReady();
        step("ready");
    }
    void onEnter() override {
        ExerciseSceneBehavior::onEnter();
        step("enter");
    }
    void onActive() override { step("active"); }
    void onEnterTransitionDidFinish() override { step("shown"); }
    void onExit() override { step("exit"); }
    void onDeactive() override { step("deactive"); }
    void onExitTransitionDidFinish() override {
        ExerciseSceneBehavior::onExitTransitionDidFinish();
        step("away");
    }
    void onReset(const Value&) override { step("reset"); }
    void onDestroy() override {
        // Noted before the base call, since step() reads sceneData.
        step("destroy");
        ExerciseSceneBehavior::onDestroy();
    }

    std::function<void(const QString&)> _tell;
};

QByteArray picture() {
    QImage image(64, 32, QImage::Format_RGB32);
    image.fill(Qt::red);
    QBuffer file;
    // QImage::save opens the buffer for writing by itself, so no open() is needed.
    image.save(&file, "PNG");
    return file.data();
}

QByteArray sound() {
    // APP_FILES has to be a string literal, as it is joined to the next one by the compiler.
    QFile file(APP_FILES "/sub_app/orvel_assets/exercise/theme/lb_kids/" + ding);
    file.open(QFile::ReadOnly);
    return file.readAll();
}

}  // namespace

void BookHost::message2platform(const QString& key, const Value& data, Callback callback,
                                Callback onFail) {
    calls << (data.isList() ? data.at(1).text() : key + data.toJson());
    // Answers before returning. A key listed in failing goes to onFail, which is called unchecked;
    // otherwise the callback gets the same object whatever was asked.
    if (failing.contains(key))
        onFail(failing[key]);
    else if (callback)
        callback(Value::object({{"qrcode", "link"}}));
}

void BookHost::logstash(const QString& category, const Value& data) {
    QStringList words{category};
    // The member names are dropped: a line is the category followed by the values, and
    // expectFatalEnd() searches it for "error_log".
    for (const auto& [name, value] : data.members())
        words << value.toText();
    logs << words.join(' ');
}

// An app that is never started, so that start() and the destructor can dispose of one without a
// null check.
BookTest::BookTest() : app(std::make_shared<LibraryAppWrapperView>()) {}

void BookTest::write(const QStringList& modules) {
    Value pages = Value::list();
    // The code is worked out before the page is appended, so two modules get 1 and 2.
    for (const QString& module : modules)
        pages.append(Value::object({{"code", pages.size() + 1},
                                    {"params", Value::object({{"module", module}})},
                                    {"preload", Value::list({"media/cat.png.zip", "cat.mp3"})}}));
    const Value unit =
        Value::object({{"class_id", 7}, {"common_bg", "bg.png.zip"}, {"pages", pages}});
    courseware = Value::object({{"data", Value::object({{"classes", Value::list({unit})}})}});
    // The paths begin with 7, the class_id given to the unit above.
    zip = testing_support::zipOf({{"7/cat/1024x768/img.png", picture()},
                                  {"7/bg/1024x768/img.png", picture()},
                                  {"7/cat.mp3", sound()}});
    files.replace(LAYOUT, R"(<root><resource name="ding" type="mp3" path=")" + ding.toUtf8() +
                              R"("/><component name="THEMED" type="SUContainer">
                                       <item name="box" type="Box" x="30"/></component></root>)");
}

Value BookTest::page(int code) const {
    // Codes count from 1 and the list from 0: page(1) is the item at 0.
    return courseware["data"]["classes"].at(0)["pages"].at(code - 1);
}

void BookTest::start() {
    const auto config = OrvelConfig::templateCfgForLibrary();
    config->appPathPrefix = "app:/sub_app/orvel_assets";
    config->appSceneUIPathPrefix = "exercise/theme";
    config->appSceneDLCPathPrefix = files.folder();
    config->appSceneDLCZipName = "7_1x.bin";
    config->appFirstSceneInitData = firstScene;
    // Written before the app starts, to the folder and name set in the config above.
    rt::writeFile(files.folder() + "/7_1x.bin", zip);

    // The old app ends before steps is cleared, so its last steps do not show up among those of
    // the new one.
    app->removeFromParent();
    app->dispose();
    steps.clear();
    app = std::make_shared<LibraryAppWrapperView>();
    app->setPlatformProxy(host = std::make_shared<BookHost>());
    app->start(config, courseware);
    addToStage(app);
    // Without an entity plugin() would dereference null. Returning lets a test look at an app that
    // failed to start.
    if (!app->appEntity()) return;

    const auto tell = [this](const QString& step) {
        steps << step;
        // Runs after the step is listed, so a test can act in the middle of a scene's step and
        // already find it in steps.
        if (onStep) onStep(step);
    };
    // The mapping belongs to the new app, so the modules are registered again at each start.
    for (const QString& id : {HOME, CHOICE, REBUS, THEMED, QString("LB_REPORT_PAGE")}) {
        const auto row = std::make_shared<SceneModuleData>();
        row->uiName = id == THEMED ? id : "";
        row->createSceneBehaviorFn = [tell](const SceneData&) {
            return std::make_shared<Page>(tell);
        };
        plugin(SCENE_MODULE_MAPPING_PLG).registerSceneModule(id, row);
    }
}

void BookTest::open(const QStringList& modules) {
    write(modules);
    start();
    pupil.wait(300);
    // Taking the calls out leaves later checks with only what came after opening. A failure here
    // ends open() but not the test that called it.
    ASSERT_EQ(std::exchange(host->calls, {}), QStringList{"closeLoading"});
}

void BookTest::goTo(int index, const Value& entryData) {
    plugin(EVENT_EMITTER_PLG)
        .emitEvent(REQUEST_GO_TO_TARGET_SCENE, Value::list({index, entryData}));
    pupil.wait(800);
}

void BookTest::expectFatalEnd(const QString& logged) {
    pupil.pace().pass(3000);
    EXPECT_TRUE(app->isDisposed());
    EXPECT_FALSE(host->isWaiting);
    // Compared as std::string, because the substring matchers do not work on QString.
    EXPECT_THAT(host->calls.join(' ').toStdString(),
                testing::EndsWith("数据异常！ showLoading closeLoading quit"));
    EXPECT_THAT(host->logs.filter("error_log").join('\n').toStdString(),
                testing::HasSubstr(logged.toStdString()));
}
