#pragma once

#include "clientlib/preloading/VantuPreloader.h"
#include "runtime/base/Logger.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

/// Loads requests one after the other into an asset store. A request is the assets that somebody
/// needs together.
class LoadDelegate {
public:
    using Assets = std::vector<rt::Asset::Ptr>;
    using OnFinish = std::function<void()>;
    using OnProgress = std::function<void(double percent)>;
    using OnFail = std::function<void(const rt::Asset::Ptr&)>;

    /// Without a store it makes its own, for files of the app's scale.
    explicit LoadDelegate(VantuAssetManager::Ptr assetManager = nullptr,
                          const rt::Logger& logger = rt::Logger("LoadDelegate"));
    LoadDelegate(const LoadDelegate&) = delete;

    const VantuAssetManager::Ptr& assetManager() const { return _assetManager; }

    /// Without `onFinish` a request is ignored. That call comes when every asset was tried; which
    /// of them are there, the store tells. With `errorExit` the first failure ends the request, and
    /// only `onFail` is called.
    struct Request {
        Assets assets;
        OnFinish onFinish;
        OnProgress onProgress = {};
        OnFail onFail = {};
        bool errorExit = false;
        /// Called in place of the others when the request is dropped.
        std::function<void()> onDrop = {};
        /// Whose request it is, for drop().
        const void* owner = nullptr;
        /// Called when every asset was tried. The request stays in progress, and can be dropped,
        /// until `goOn` is called.
        std::function<void(const OnFinish& goOn)> beforeFinish = {};
    };
    void load(Request request);
    void loadResList(const Assets& assets, OnFinish onFinish, OnProgress onProgress = {},
                     OnFail onFail = {}, bool errorExit = false);
    void loadRes(const rt::Asset::Ptr& asset, OnFinish onFinish, OnProgress onProgress = {},
                 OnFail onFail = {}, bool errorExit = false);

    void pause();
    void resume();
    /// Drops the request in progress and goes on with the next.
    void stopCurtLoad();
    /// Drops the request of that owner, in progress or waiting.
    void drop(const void* owner);
    void stopAndCleanAll();

private:
    void startNext();
    void allTried();
    void assetFailed(const rt::Asset::Ptr& asset);
    /// The request is over; the call tells its owner.
    void finish(std::function<void()> tell);

    VantuAssetManager::Ptr _assetManager;
    rt::Logger _logger;
    std::deque<Request> _waiting;
    std::optional<Request> _current;
    /// While the request in progress waits for its `goOn`.
    std::optional<rt::Lifetime> _held;
    /// Stays until the callback of the last request has returned, so that what the callback asks
    /// for waits its turn.
    std::shared_ptr<VantuPreloader> _preloader;
    rt::Lifetime _life;
};
