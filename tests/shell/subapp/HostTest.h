#pragma once

#include "clientlib/subapp/BaseApp.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "clientlib/subapp/SubAppMessageConstant.h"
#include "shell/subapp/RunConst.h"
#include "shell/subapp/SubAppMdt.h"
#include "testing/AppTest.h"

/// A sub-app that does nothing by itself.
class IdleApp : public BaseApp {
public:
    IdleApp() : BaseApp("IdleApp") {}
    void start(std::shared_ptr<BaseConfig> given, const rt::Value&) override {
        config = std::move(given);
        if (onStart) onStart(*this);
    }
    void forceQuit() override {
        if (onForceQuit) onForceQuit();
        if (quitsAtOnce) destroy();
    }
    void onActivate() override { heard += "activate"; }
    void onDeactivate() override { heard += "deactivate"; }

    std::function<void(IdleApp&)> onStart;
    std::function<void()> onForceQuit;
    bool quitsAtOnce = true;
    std::shared_ptr<BaseConfig> config;
    QStringList heard;
};

/// A pupil in the lobby of an app whose sub-apps are idle ones.
class HostTest : public testing_support::AppTest {
protected:
    using Keys = SubAppMessageConstant;
    using Names = NotificationName;

    void SetUp() override;
    /// The two records are JSON.
    void run(const QByteArray& recoverData, const QByteArray& startData = "{}",
             const QString& name = SubAppName::LEARNINGS);
    /// Waits for the answer, or for the failure.
    rt::Value ask(const QString& key, const rt::Value& data = {});
    /// What the last request of that kind carried.
    rt::Value sentTo(const QString& path);
    QString page();
    bool showsLoadingBar();

    SubAppMdt& host() { return *facade().mediator<SubAppMdt>(); }
    IPlatformProxy& platform() { return *app->platformProxy(); }

    std::function<void(IdleApp&)> onStart;
    std::shared_ptr<IdleApp> app;
};

inline const QByteArray practice =
    R"({"source": "exercise_list_mdt", "curtMode": "mode_pr_exercise"})";
