#pragma once

#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/sound/SoundManager.h"
#include "clientlib/subapp/ISubApp.h"
#include "clientlib/utils/ListenerManager.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Sprite.h"

#include <memory>

/// The base of a sub-app: its view, and the listeners, assets and sounds of its run. destroy() ends
/// the run in a fixed order; a subclass releases its own parts first and calls it last.
class BaseApp : public rt::Sprite, public ISubApp {
public:
    explicit BaseApp(const QString& name);

    /// Null after destroy().
    ListenerManager* listenerManager() const { return _listenerManager.get(); }
    const std::shared_ptr<SoundManager>& soundManager() const { return _soundManager; }
    /// Can still be read for 2 seconds after destroy(), then it is disposed.
    const VantuAssetManager::Ptr& assetManager() const { return _assetManager; }
    const rt::Logger& logger() const { return _logger; }

    virtual void destroy();
    virtual void pause() {}
    virtual void resume() {}

    bool isRunAlone() const override { return _isRunAlone; }
    void setRunAlone(bool isRunAlone) override { _isRunAlone = isRunAlone; }
    bool useMockData() const override { return _useMockData; }
    void setUseMockData(bool useMockData) override { _useMockData = useMockData; }
    QString envMode() const override { return _envMode; }
    void setEnvMode(const QString& mode) override { _envMode = mode; }
    std::shared_ptr<IPlatformProxy> platformProxy() const override { return _platformProxy; }
    void setPlatformProxy(std::shared_ptr<IPlatformProxy> proxy) override;

    void start(std::shared_ptr<BaseConfig>, const rt::Value&) override {}
    void forceQuit() override { destroy(); }
    void onActivate() override {}
    void onDeactivate() override {}
    void message2app(const QString&, const rt::Value&,
                     std::function<void(const rt::Value&)>) override {}
    void dispose() override { Sprite::dispose(); }

    int localDebugUnitId = -1;

protected:
    rt::Value mockData = nullptr;

private:
    rt::Logger _logger;
    std::unique_ptr<ListenerManager> _listenerManager;
    VantuAssetManager::Ptr _assetManager;
    std::shared_ptr<SoundManager> _soundManager;
    std::shared_ptr<IPlatformProxy> _platformProxy;
    QString _envMode;
    bool _isRunAlone = true;
    bool _useMockData = false;
};
