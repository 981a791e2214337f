#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/plugins/asset/AssetBundle.h"
#include "plumo/SUComponentFactory.h"

namespace orvel {

/// By the type names of theme layouts.
using ComponentBuilderMap = std::map<QString, plumo::Builder>;

/// Where a scene gets the components and sounds of its theme, and the media of its page. What it
/// lacks it asks of the shared one, which has "SceneCommon"; what that lacks too is null.
///
///     getDynamicAssetData<SoundObject>(stem->soundPath)
class ViewAssetsBundlePlugin : public OrvelPlugin {
public:
    explicit ViewAssetsBundlePlugin(ComponentBuilderMap builders = {})
        : _defaultBuilders(std::move(builders)) {}

    /// An explicit type builds the outermost view, whatever the layout says.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> createComponentByName(const QString& name,
                                             const plumo::Builder& explicitType = {}) {
        return std::dynamic_pointer_cast<T>(buildComponent(name, explicitType));
    }
    /// One of the items directly inside the component, alone.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> createComponentItemByName(const QString& componentName,
                                                 const QString& itemName,
                                                 bool isResetPosition = true,
                                                 const plumo::Builder& explicitType = {}) {
        return std::dynamic_pointer_cast<T>(
            buildItem(componentName, itemName, isResetPosition, explicitType));
    }

    /// An rt::TextureAtlas, an rt::SkeletonFactory or a SoundObject of the theme.
    rt::Value getUIAssetData(const QString& libraryName) const {
        return find(&ViewAssetsBundlePlugin::_ui, libraryName);
    }
    template <class T>
    std::shared_ptr<T> getUIAssetData(const QString& libraryName) const {
        return getUIAssetData(libraryName).as<T>();
    }
    /// By its base name: an rt::Texture for "x.png.zip", an rt::SkeletonFactory for "x.zip", a
    /// SoundObject for "x.mp3".
    rt::Value getDynamicAssetData(const QString& libraryName) const {
        return find(&ViewAssetsBundlePlugin::_dynamic, libraryName);
    }
    template <class T>
    std::shared_ptr<T> getDynamicAssetData(const QString& libraryName) const {
        return getDynamicAssetData(libraryName).as<T>();
    }

    /// They hold for the components of its own theme.
    void registerComponentBuilders(const ComponentBuilderMap& builders);
    void registerComponentBuilder(const QString& typeName, const plumo::Builder& builder);

    /// The first bundle of each kind stays, and is referenced until the plugin is destroyed.
    void useUIAssetBundle(const AssetBundle::Ptr& bundle);
    void useDynamicAssetBundle(const AssetBundle::Ptr& bundle);
    bool hasUIAssetBundle() const { return _ui != nullptr; }
    bool hasDynamicAssetBundle() const { return _dynamic != nullptr; }
    /// Throws Error without a dynamic bundle.
    void setDynamicAssets(const AssetBundle::Assets& assets);

    /// It is not held.
    ViewAssetsBundlePlugin* sharedViewAssetsBundlePlugin = nullptr;

protected:
    /// Asked once, when the factory is first needed.
    virtual std::unique_ptr<plumo::SUComponentFactory> createDefaultComponentFactory() const;
    void onDestroy() override;

private:
    plumo::SUComponentFactory& factory();
    rt::DisplayObject::Ptr buildComponent(const QString& name, const plumo::Builder& builder);
    rt::DisplayObject::Ptr buildItem(const QString& componentName, const QString& itemName,
                                     bool isResetPosition, const plumo::Builder& builder);
    rt::Value find(AssetBundle::Ptr ViewAssetsBundlePlugin::*kind,
                   const QString& libraryName) const;

    ComponentBuilderMap _defaultBuilders;
    std::unique_ptr<plumo::SUComponentFactory> _factory;
    AssetBundle::Ptr _ui, _dynamic;
};

using IViewAssetsBundlePlugin = ViewAssetsBundlePlugin;

}  // namespace orvel
