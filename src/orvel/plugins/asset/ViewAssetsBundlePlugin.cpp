/*
 * Serves a scene's components and assets from its own bundles and passes what they lack to the
 * shared plugin, which searches in the same way. The bundle of the theme feeds the component
 * factory, while the dynamic one is only looked up by name. Both are counted as used from the
 * moment they are taken until onDestroy.
 */
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"

#include "runtime/base/Error.h"

namespace orvel {

std::unique_ptr<plumo::SUComponentFactory> ViewAssetsBundlePlugin::createDefaultComponentFactory()
    const {
    return std::make_unique<plumo::SUComponentFactory>();
}

plumo::SUComponentFactory& ViewAssetsBundlePlugin::factory() {
    // Built on first use because a constructor could not reach a subclass's
    // createDefaultComponentFactory. The factory is set before the builders are registered, since
    // registering calls this method again and would otherwise never end.
    if (!_factory) {
        _factory = createDefaultComponentFactory();
        registerComponentBuilders(std::exchange(_defaultBuilders, {}));
    }
    return *_factory;
}

rt::DisplayObject::Ptr ViewAssetsBundlePlugin::buildComponent(const QString& name,
                                                              const plumo::Builder& builder) {
    const rt::DisplayObject::Ptr own = factory().createComponetByName(name, builder);
    // The search ends at the first plugin that has the component, or at one without a shared
    // plugin, which gives null.
    if (own || !sharedViewAssetsBundlePlugin) return own;
    return sharedViewAssetsBundlePlugin->buildComponent(name, builder);
}

rt::DisplayObject::Ptr ViewAssetsBundlePlugin::buildItem(const QString& componentName,
                                                         const QString& itemName,
                                                         bool isResetPosition,
                                                         const plumo::Builder& builder) {
    const rt::DisplayObject::Ptr own =
        factory().createComponetItemByName(componentName, itemName, builder);
    // Only an item of its own is moved; the shared plugin gets the flag and does the same for its
    // items.
    if (own && isResetPosition) own->setPosition(0, 0);
    if (own || !sharedViewAssetsBundlePlugin) return own;
    return sharedViewAssetsBundlePlugin->buildItem(componentName, itemName, isResetPosition,
                                                   builder);
}

// The pointer to member chooses the bundle, so the theme's objects and the page's media share one
// search. The shared plugin is asked for the same kind: a missing page sound is not sought among
// its theme's.
rt::Value ViewAssetsBundlePlugin::find(AssetBundle::Ptr ViewAssetsBundlePlugin::*kind,
                                       const QString& libraryName) const {
    const AssetBundle::Ptr& bundle = this->*kind;
    const rt::Value own = bundle ? bundle->getAssetData(libraryName) : rt::Value();
    if (!own.isNone() || !sharedViewAssetsBundlePlugin) return own;
    return sharedViewAssetsBundlePlugin->find(kind, libraryName);
}

void ViewAssetsBundlePlugin::registerComponentBuilders(const ComponentBuilderMap& builders) {
    for (const auto& [typeName, builder] : builders)
        registerComponentBuilder(typeName, builder);
}

void ViewAssetsBundlePlugin::registerComponentBuilder(const QString& typeName,
                                                      const plumo::Builder& builder) {
    // An empty builder is passed over, so it cannot displace one already registered.
    if (builder) factory().registerComponentBuilder(typeName, builder);
}

void ViewAssetsBundlePlugin::useUIAssetBundle(const AssetBundle::Ptr& bundle) {
    // A second bundle is turned away before it is counted, so onDestroy gives back just the
    // reference taken here.
    if (!bundle || _ui) return;
    _ui = bundle;
    _ui->addReference();
    _ui->buildUI(factory());
}

void ViewAssetsBundlePlugin::useDynamicAssetBundle(const AssetBundle::Ptr& bundle) {
    if (!bundle || _dynamic) return;
    _dynamic = bundle;
    _dynamic->addReference();
}

// The media go into the bundle itself, so any other user of it sees them too, and a name already
// there gets the new object.
void ViewAssetsBundlePlugin::setDynamicAssets(const AssetBundle::Assets& assets) {
    if (!_dynamic) throw rt::Error("u should useDynamicAssetBundle first!");
    _dynamic->registerAssets(assets);
}

void ViewAssetsBundlePlugin::onDestroy() {
    // Each member is emptied before its reference is given back, so a repeated call cannot give it
    // back twice. If this was the last user, the bundle releases its group here.
    if (_dynamic) std::exchange(_dynamic, nullptr)->subReferecne();
    if (_ui) std::exchange(_ui, nullptr)->subReferecne();
    if (_factory) _factory->clear();
    sharedViewAssetsBundlePlugin = nullptr;
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
