/*
 * Loads a theme in two stages: first the layout file, then the resources named in it. run fetches
 * the layout and hands it to loadResources, which fetches the rest and wraps both in a bundle.
 */
#include "orvel/plugins/asset/ThemeLoad.h"

#include "clientlib/preloading/AssetFactory.h"
#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "plumo/UIXMLParser.h"

namespace orvel {

using objutil::Promise;

namespace {

Promise loadResources(const ThemeLoad& theme, const rt::XmlElement::Ptr& layout,
                      const OrvelEntity& app, const rt::Lifetime& life) {
    const auto resources = plumo::UIXMLParser::parseResourcesWithScale(layout, {}, theme.group);
    QStringList sources;
    // The path is rewritten in the record itself, which is what gets loaded, and the result is
    // also noted for the error text.
    for (const rt::Asset::Ptr& resource : resources)
        sources += resource->source = theme.filterPath(resource->source);

    // By now fetch has put the objects into these same records.
    const auto bundle = [=, &app] {
        return AssetBundleFactory::createAssetBundle(app, theme.group, resources, layout,
                                                     theme.cacheGroup);
    };
    const auto fail = [sources] {
        return Promise::reject("UI Assets LoadError: " + sources.join(' '));
    };
    return app.getPlugin(ASSETS_MANAGER_PLG)->fetch(resources).then(life, bundle, fail);
}

}  // namespace

Promise ThemeLoad::run(const OrvelEntity& app, const rt::Lifetime& life) const {
    const rt::Asset::Ptr file =
        AssetFactory::buildAsset(filterPath(layoutPath), layoutPath, {}, group);
    // The theme is copied because the ThemeLoad may be gone when the file arrives. The app and the
    // life are only referred to and must outlast the load.
    const auto goOn = [theme = *this, file, &app, &life] {
        return loadResources(theme, file->data.as<rt::XmlElement>(), app, life);
    };
    const auto fail = [file] { return Promise::reject("UI CFG LoadError " + file->libraryName); };
    // Both handlers belong to this one step, so a failure inside goOn keeps its own text and is
    // not reported as one of the layout.
    return app.getPlugin(ASSETS_MANAGER_PLG)->fetch({file}).then(life, goOn, fail);
}

}  // namespace orvel
