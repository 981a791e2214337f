/*
 * Unpacks the list in a notification's body into assets and callbacks and passes them to
 * LoadProxy. LOAD_RES carries a single asset, any other name a list of them, and both end in the
 * same loadResList() call.
 */
#include "shell/core/controller/LoadResCmd.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/model/resources/LoadProxy.h"

void LoadResCmd::execute(const rt::Notification& notification) {
    const rt::Value& body = notification.body;
    const bool isSingle = notification.name == NotificationName::LOAD_RES;
    if (!isSingle && !body.at(0).isList()) return;
    const std::vector<rt::Value> requested =
        isSingle ? std::vector{body.at(0)} : body.at(0).items();
    LoadDelegate::Assets assets;
    // Entries that are no assets are left out without telling the sender.
    for (const rt::Value& item : requested)
        if (const auto asset = item.as<rt::Asset>()) assets.push_back(asset);

    // The proxy's queue holds the functions, so they do not outlive it.
    const auto loader = facade().proxy<LoadProxy>();
    // What is stored is looked up when loading has finished, not now.
    const auto onFinish = [loader = loader.get(), assets, tell = body.at(1)] {
        tell.call({loader->storedAssets(assets)});
    };
    const auto onProgress = [tell = body.at(2)](double percent) { tell.call({percent}); };
    const auto onFail = [tell = body.at(3)](const rt::Asset::Ptr& asset) { tell.call({asset}); };
    loader->loadResList(assets, onFinish, onProgress, onFail, body.at(4).toFlag());
}
