#pragma once

#include "clientlib/preloading/LoadDelegate.h"
#include "objutil/Promise.h"
#include "orvel/core/OrvelPlugin.h"

namespace orvel {

/// Loads for the whole app, one request after the other, and keeps what it has loaded until that
/// is removed. It pauses in the background. VantuAssetManager tells what a missing item gives.
class AssetsManagerPlugin : public OrvelPlugin {
public:
    using Assets = LoadDelegate::Assets;

    /// Pictures become textures. The first asset that fails ends the request, with `onError`.
    void loadAssets(const Assets& assets, LoadDelegate::OnFinish onFinish,
                    LoadDelegate::OnFail onError = {});
    /// Gives every record its object, from the store or by loading. Rejected with a text that names
    /// the file that failed.
    objutil::Promise fetch(const Assets& assets);

    bool isAvailable(const QString& name, const QString& group = {}) const {
        return _store->isAvailable(name, group);
    }
    rt::Value getAsset(const QString& name, const QString& group = {}) const {
        return _store->getAsset(name, group);
    }
    QString getText(const QString& name, const QString& group = {}) const {
        return _store->getText(name, group);
    }
    rt::Texture::Ptr getTexture(const QString& name, const QString& group = {}) const {
        return _store->getTexture(name, group);
    }
    rt::TextureAtlas::Ptr getTextureAtlas(const QString& name, const QString& group = {}) const {
        return _store->getTextureAtlas(name, group);
    }
    rt::Sound::Ptr getSound(const QString& name, const QString& group = {}) const {
        return _store->getSound(name, group);
    }
    rt::XmlElement::Ptr getXML(const QString& name, const QString& group = {}) const {
        return _store->getXML(name, group);
    }

    void removeAsset(const QString& name, const QString& group = {}, bool dispose = true) {
        _store->removeAsset(name, group, dispose);
    }
    void removeGroup(const QString& group, bool dispose = true) {
        _store->removeGroup(group, dispose);
    }
    void removeAllGroup() { _store->removeAllGroup(); }

protected:
    void onActive() override { _queue.resume(); }
    void onDeactive() override { _queue.pause(); }
    void onDestroy() override;

private:
    LoadDelegate _queue{nullptr, rt::Logger("AssetsManagerPlugin")};
    const VantuAssetManager::Ptr _store = _queue.assetManager();
};

}  // namespace orvel
