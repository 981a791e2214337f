#pragma once

#include "clientlib/subapp/ISubApp.h"
#include "runtime/preload/Asset.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/navigation/IUIMdt.h"
#include "shell/subapp/BaseSubAppVo.h"
#include "shell/subapp/KeptAnswers.h"

#include <map>
#include <optional>
#include <vector>

class PlatformApiHandler;

/// The page on which the exercise player or a library book runs, one at a time. It is entered by
/// COMMAND_RUN_SUBAPP; when the sub-app quits, the pupil is led back to where she came from.
class SubAppMdt : public rt::Mediator, public IUIMdt, public ISubAppHost {
public:
    static inline const QString ORVEL_ASSETS_PATH_PREFIX = "app:/sub_app/orvel_assets";
    static inline const QString ORVEL_ASSETS_SCENE_UI_PATH_PREFIX = "exercise/theme";

    /// The sub-app that it makes is a display object as well.
    using Maker = std::function<std::shared_ptr<ISubApp>()>;
    /// Done once at the start for every main class that configs/subapp.xml names.
    static void declare(const QString& mainclass, Maker make);
    /// The profile from the start of the exercise player to its first exercise.
    static QString loadingProfileOf(const BaseSubAppVo& vo) { return vo.name + "_loading"; }

    SubAppMdt();
    ~SubAppMdt() override;
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;
    void onRemove() override;

    std::vector<rt::Asset::Ptr> preloadList() const;
    /// Reads the table of sub-apps, once the preload list has been loaded.
    void initialize();
    std::optional<BaseSubAppVo> getSubAppVo(const QString& name);

    const UIMdtConfig& config() const override { return _config; }
    void setPayload(const rt::Value& payload) override { _payload = payload; }
    void enterCallback() override { startSubApp(); }
    void exitCallback() override { forceQuit(); }
    void resetCallback() override {}

    bool subAppIsRun() const override { return _run && !_run->isQuitting; }
    QString curtRunDescription() const override;
    /// Null between runs.
    SubAppContext::Ptr currentContext() const { return _run ? _run->context : nullptr; }
    std::shared_ptr<ISubApp> currentApp() const;

    /// Whoever asks for it decides where the pupil goes next: there is no way back.
    void forceQuit(const std::function<void()>& callback = {}) override;
    /// The sub-app has quit.
    void removeSubApp(const QString& name);
    KeptAnswers& keptAnswers() { return _keptAnswers; }
    /// Those of the pupil who is signed in.
    void sendKeptAnswers();

    void onAppActive();
    void onAppDeactive();

private:
    struct Run {
        BaseSubAppVo vo;
        SubAppContext::Ptr context;
        std::shared_ptr<PlatformApiHandler> platform{};
        bool isQuitting = false;
        std::function<void()> afterQuit{};

        QString mode() const { return context->recoverData["curtMode"].text(); }
    };

    void startSubApp();
    void prepareShell();
    std::shared_ptr<ISubApp> createApp() const;
    void startupSubAppLearnings(const std::shared_ptr<ISubApp>& app);
    void startupSubAppLibrary(const std::shared_ptr<ISubApp>& app);
    std::shared_ptr<LearningConfig> learningConfig() const;
    void launch(const std::shared_ptr<PlatformApiHandler>& platform,
                const std::shared_ptr<BaseConfig>& config);
    void abandon();
    void endRunOfFormerUser();
    void countPage(const QString& kind) const;
    void onExiting(rt::Event& exiting);
    void exitAfterCommits(qint64 deadline);
    /// Null when nothing runs that could hear of the app's pause.
    std::shared_ptr<ISubApp> livingApp() const;

    UIMdtConfig _config;
    rt::Value _payload;
    std::optional<std::map<QString, BaseSubAppVo>> _table;
    std::optional<Run> _run;
    KeptAnswers _keptAnswers;
    bool _mayExit = false;
};
