#include "shell/core/controller/LoadUICmd.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/resources/LoadProxy.h"

// The loader's queue keeps the command alive; a request that it drops ends the command too.

void LoadUICmd::execute(const rt::Notification& notification) {
    _url = notification.body.at(0).text();
    _callback = notification.body.at(1);
    _group = notification.body.at(2).text();

    const rt::Asset::Ptr layout =
        AssetFactory::buildAsset(_url, _url, {}, AssetsConstant::GROUP_COMMON);
    const auto loader = facade().proxy<LoadProxy>();
    if (loader->isStored(*layout)) return loadResources();
    loader->loadRes(layout, [self = shared_from_this(), this] { loadResources(); });
}

void LoadUICmd::loadResources() {
    const auto loader = facade().proxy<LoadProxy>();
    const auto& store = loader->assetManager();
    if (store->isAvailable(_url, AssetsConstant::GROUP_COMMON))
        _layout = store->getXML(_url, AssetsConstant::GROUP_COMMON);
    if (!_layout) return finish();

    _resources = shellui::UIXMLParser::parseResources(_layout, {}, _group);
    std::vector<rt::Asset::Ptr> missing;
    std::ranges::copy_if(_resources, std::back_inserter(missing),
                         [&](const rt::Asset::Ptr& asset) { return !loader->isStored(*asset); });
    if (missing.empty()) return finish();
    loader->loadResList(missing, [self = shared_from_this(), this] { finish(); });
}

void LoadUICmd::finish() {
    _callback.call({_layout, facade().proxy<LoadProxy>()->storedAssets(_resources)});
}
