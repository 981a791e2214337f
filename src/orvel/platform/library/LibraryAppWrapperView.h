#pragma once

#include "clientlib/subapp/ISubApp.h"
#include "orvel/core/OrvelAppWrapperView.h"

namespace orvel {

struct MessageInfo;

/// The sub-app that plays a book of the library, and the only place where the engine meets the
/// shell. A book that cannot be started, or a page that cannot be shown, ends it with a message.
class LibraryAppWrapperView : public OrvelAppWrapperView, public ISubApp {
public:
    /// As the shell's list of sub-apps names it.
    static inline const QString MAIN_CLASS = "com.vantu.orvel.LibraryAppWrapperView";
    static std::shared_ptr<ISubApp> create() { return std::make_shared<LibraryAppWrapperView>(); }

    LibraryAppWrapperView();

    bool isRunAlone() const override { return _isRunAlone; }
    void setRunAlone(bool isRunAlone) override { _isRunAlone = isRunAlone; }
    bool useMockData() const override { return false; }
    void setUseMockData(bool) override {}
    QString envMode() const override { return _envMode; }
    void setEnvMode(const QString& mode) override { _envMode = mode; }
    std::shared_ptr<IPlatformProxy> platformProxy() const override { return _platform; }
    void setPlatformProxy(std::shared_ptr<IPlatformProxy> proxy) override {
        _platform = std::move(proxy);
    }

    /// Throws Error without an OrvelConfig or without courseware.
    void start(std::shared_ptr<BaseConfig> config, const rt::Value& exerciseJsonData) override;
    void forceQuit() override;
    void onActivate() override;
    void onDeactivate() override;
    void message2app(const QString&, const rt::Value&,
                     std::function<void(const rt::Value&)>) override {}
    void dispose() override;

    std::shared_ptr<OrvelConfig> startConfig;
    rt::Value startJsonData;

protected:
    void onInit() override;
    void onAppFirstSceneLoadCompleteHandler(rt::Event& event) override;
    void onAppBootStrapErrorHandler(rt::Event& event) override;
    void onAppSceneLoadErrorHandler(rt::Event& event) override;
    void onAppCurSceneLoadWaitingHandler(rt::Event&) override;
    void onAppCurSceneLoadWaitingFinishHandler(rt::Event&) override;

private:
    rt::Value appMsgPipelineOnReceiveMessage(const MessageInfo& message);
    rt::Value forward(const MessageInfo& message);
    void selfQuitAppWhenFatalError(const QString& errorType, const rt::Value& reason);
    void sendOpenAnswers();
    void quit();

    bool _isRunAlone = true;
    QString _envMode;
    /// Null from the quit on.
    std::shared_ptr<IPlatformProxy> _platform;
};

}  // namespace orvel
