#include "clientlib/subapp/BaseApp.h"

#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Heap.h"

namespace {

constexpr qint64 STORE_DISPOSE_DELAY = 2000;  // ms

/// What is still on the screen shows its pictures until then, whether or not the sub-app lives on.
void disposeLater(const VantuAssetManager::Ptr& store) {
    const auto life = std::make_shared<rt::Lifetime>();
    rt::clock().after(STORE_DISPOSE_DELAY, *life, [store, life] {
        store->dispose();
        rt::trimHeap();
    });
}

}  // namespace

BaseApp::BaseApp(const QString& name)
    : _logger(name),
      _listenerManager(std::make_unique<ListenerManager>()),
      _assetManager(std::make_shared<VantuAssetManager>(ResUtil::scaleFactor())),
      _soundManager(std::make_shared<SoundManager>()) {
    VantuAssetManager::RegisterExtendWorkers();
    _soundManager->assetsSource = _assetManager;
}

void BaseApp::setPlatformProxy(std::shared_ptr<IPlatformProxy> proxy) {
    _platformProxy = std::move(proxy);
}

void BaseApp::destroy() {
    const bool isDestroyed = !_listenerManager;
    if (isDestroyed) return;
    _listenerManager.reset();
    disposeLater(_assetManager);
    std::exchange(_soundManager, nullptr)->destroy();
    // The host may let go of this sub-app now.
    if (const auto host = _platformProxy) host->quit();
}
