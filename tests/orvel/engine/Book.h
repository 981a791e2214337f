#pragma once

#include "clientlib/subapp/IPlatformProxy.h"
#include "orvel/platform/library/LibraryAppWrapperView.h"
#include "orvel/plugins/behavior/ExerciseSceneBehavior.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "pupil/Pupil.h"
#include "testing/AppFiles.h"
#include "testing/Testing.h"

/// Stands in for the shell, and notes what it is asked.
class BookHost : public IPlatformProxy {
public:
    void quit() override { calls << "quit"; }
    void showLoading() override { calls << "showLoading"; }
    void closeLoading(std::function<void()>) override { calls << "closeLoading"; }
    void showWaiting() override { isWaiting = true; }
    void closeWaiting() override { isWaiting = false; }
    void message2platform(const QString& key, const rt::Value& data, Callback callback,
                          Callback onFail) override;
    rt::Value message2platformSync(const QString& key, const rt::Value&) override { return key; }
    void logstash(const QString& category, const rt::Value& data) override;

    rt::Value getSessionIdentifier(const QString&) override { return {}; }
    void updateLoading(double) override {}
    const SubAppContext& context() const override { return _context; }
    QString httpServerUrlBase() const override { return {}; }
    QStringList dlcDomainPrefixList() const override { return {}; }
    QString toNativePath(const QString&, int) const override { return {}; }
    std::optional<UserData> userData() const override { return {}; }

    /// A panel goes by its text, any other message by its key and its data.
    QStringList calls;
    QStringList logs;
    /// Why the messages of a key fail.
    std::map<QString, rt::Value> failing;
    bool isWaiting = false;

private:
    SubAppContext _context;
};

/// Small books on a host of their own. Their pages are numbered from 1, and all are played by one
/// behaviour that notes its steps.
class BookTest : public testing_support::ScreenTest {
protected:
    static inline const QString HOME = "LB_QAP_HOME_v2";
    static inline const QString CHOICE = "LB_QAP_MC_v2";
    static inline const QString REBUS = "LB_QAP_RBS_v2";
    /// Has a layout, with a sound "ding".
    static inline const QString THEMED = "THEMED";
    static inline const QString LAYOUT =
        "sub_app/orvel_assets/exercise/theme/lb_kids/THEMED/THEMED.xml";

    BookTest();
    ~BookTest() override { app->dispose(); }

    /// Each page has "cat.png.zip" and "cat.mp3", and the unit a background.
    void write(const QStringList& modules);
    rt::Value page(int code) const;
    void start();
    /// Writes, starts and waits for the first page.
    void open(const QStringList& modules);
    /// Asks as a page does, and waits until all is quiet.
    void goTo(int index, const rt::Value& entryData = nullptr);
    /// The pupil is told, and the host gets its screen back.
    void expectFatalEnd(const QString& logged);

    template <class T>
    T& plugin(orvel::PluginKey<T> key) {
        return *app->appEntity()->getPlugin(key);
    }
    orvel::SceneManagerPlugin& scenes() { return plugin(orvel::SCENE_MANAGER_PLG); }
    orvel::ViewAssetsBundlePlugin& assetsOnShow() {
        return *scenes().curSceneEntity()->getPlugin(orvel::VIEW_ASSETS_BUNDLE_PLG);
    }

    AppFiles files{rt::Value::object()};
    scripted::Pupil pupil{clock};
    rt::Value courseware;
    QByteArray zip;
    rt::Value firstScene;
    std::shared_ptr<BookHost> host;
    std::shared_ptr<orvel::LibraryAppWrapperView> app;
    /// "2 enter" and the like; a report page is "R".
    QStringList steps;
    std::function<void(const QString& step)> onStep;
    rt::Lifetime life;
};
