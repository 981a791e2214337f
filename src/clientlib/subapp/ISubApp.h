#pragma once

#include "clientlib/subapp/IPlatformProxy.h"
#include "clientlib/subapp/SubAppConfig.h"

#include <functional>
#include <memory>

/// What the host may ask of a sub-app. The host writes the four properties before start(), and adds
/// the sub-app's view to the display list after it.
class ISubApp {
public:
    virtual ~ISubApp() = default;

    virtual bool isRunAlone() const = 0;
    virtual void setRunAlone(bool isRunAlone) = 0;
    virtual bool useMockData() const = 0;
    virtual void setUseMockData(bool useMockData) = 0;
    virtual QString envMode() const = 0;
    virtual void setEnvMode(const QString& mode) = 0;
    virtual std::shared_ptr<IPlatformProxy> platformProxy() const = 0;
    virtual void setPlatformProxy(std::shared_ptr<IPlatformProxy> proxy) = 0;

    virtual void start(std::shared_ptr<BaseConfig> config = nullptr,
                       const rt::Value& data = {}) = 0;
    /// The sub-app must end now, and call IPlatformProxy::quit() when it has.
    virtual void forceQuit() = 0;
    virtual void onActivate() = 0;
    virtual void onDeactivate() = 0;
    virtual void message2app(const QString& key, const rt::Value& data = {},
                             std::function<void(const rt::Value&)> callback = {}) = 0;
    virtual void dispose() = 0;
};
