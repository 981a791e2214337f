#pragma once

#include "clientlib/preloading/LoadDelegate.h"
#include "runtime/facade/Facade.h"

#include <memory>

/// The shell's asset store, and the two queues that load into it: one for what the pupil waits for,
/// and one for files that come from the servers meanwhile.
class LoadProxy : public rt::Proxy {
public:
    static inline const QString NAME = "load_proxy";

    LoadProxy() : Proxy(NAME) {}
    void onRegister() override;

    const VantuAssetManager::Ptr& assetManager() const { return _loadDelegate->assetManager(); }
    LoadDelegate& backgroundLoadDelegate() const { return *_backgroundLoadDelegate; }

    bool isStored(const rt::Asset& asset) const;
    /// An object with what the store holds of them, by library name.
    rt::Value storedAssets(const LoadDelegate::Assets& assets) const;

    // Of the first queue, as LoadDelegate describes them.
    void load(LoadDelegate::Request request) { _loadDelegate->load(std::move(request)); }
    void loadResList(const LoadDelegate::Assets& assets, LoadDelegate::OnFinish onFinish,
                     LoadDelegate::OnProgress onProgress = {}, LoadDelegate::OnFail onFail = {},
                     bool errorExit = false);
    void loadRes(const rt::Asset::Ptr& asset, LoadDelegate::OnFinish onFinish,
                 LoadDelegate::OnProgress onProgress = {}, LoadDelegate::OnFail onFail = {},
                 bool errorExit = false);
    void pause() { _loadDelegate->pause(); }
    void resume() { _loadDelegate->resume(); }
    void stopCurtLoad() { _loadDelegate->stopCurtLoad(); }
    void stopAndCleanAll() { _loadDelegate->stopAndCleanAll(); }

private:
    std::unique_ptr<LoadDelegate> _loadDelegate;
    std::unique_ptr<LoadDelegate> _backgroundLoadDelegate;
};
