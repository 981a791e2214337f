/*
 * Works in two rounds: first the layout file, then those of its listed resources that are not
 * stored yet; finish hands both to the callback. A round is skipped when the store already has
 * what it would load, so the callback may run before execute returns. The values of the body are
 * kept in fields because the later steps can also run after that.
 */
#include "shell/core/controller/LoadUICmd.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "runtime/base/Clock.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/resources/LoadProxy.h"

void LoadUICmd::execute(const rt::Notification& notification) {
    _url = notification.body.at(0).text();
    _callback = notification.body.at(1);
    _group = notification.body.at(2).text();
    _onDrop = notification.body.at(3);

    const rt::Asset::Ptr layout =
        AssetFactory::buildAsset(_url, _url, {}, AssetsConstant::GROUP_COMMON);
    if (facade().proxy<LoadProxy>()->isStored(*layout)) return loadResources();
    load({layout}, &LoadUICmd::loadResources);
}

/// The loader's queue keeps the command alive.
void LoadUICmd::load(const Assets& assets, void (LoadUICmd::*next)()) {
    LoadDelegate::Request request{assets,
                                  [self = shared_from_this(), this, next] { (this->*next)(); }};
    // Works on its own copy of the callback, so it needs nothing of this command when it runs.
    request.onDrop = [tell = _onDrop] { rt::later([tell] { tell.call(); }); };
    facade().proxy<LoadProxy>()->load(std::move(request));
}

void LoadUICmd::loadResources() {
    const auto loader = facade().proxy<LoadProxy>();
    const auto& store = loader->assetManager();
    if (store->isAvailable(_url, AssetsConstant::GROUP_COMMON))
        _layout = store->getXML(_url, AssetsConstant::GROUP_COMMON);
    // A load can end without the layout; _resources is still empty then.
    if (!_layout) return finish();

    _resources = shellui::UIXMLParser::parseResources(_layout, {}, _group);
    // Only these are requested, while finish hands over whatever is stored of all _resources.
    Assets missing;
    std::ranges::copy_if(_resources, std::back_inserter(missing),
                         [&](const rt::Asset::Ptr& asset) { return !loader->isStored(*asset); });
    if (missing.empty()) return finish();
    load(missing, &LoadUICmd::finish);
}

void LoadUICmd::finish() {
    _callback.call({_layout, facade().proxy<LoadProxy>()->storedAssets(_resources)});
}
