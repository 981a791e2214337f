/*
 * Finds the asset bundle on the behaviour's own entity and registers the component builders there
 * before a subclass's onInit() continues.
 */
#include "orvel/plugins/behavior/ViewBehavior.h"

namespace orvel {

void ViewBehavior::onInit() {
    BehaviorPlugin::onInit();
    mViewAssetsBundlePlugin = mEntity ? mEntity->getPlugin(VIEW_ASSETS_BUNDLE_PLG) : nullptr;
    if (mViewAssetsBundlePlugin)
        mViewAssetsBundlePlugin->registerComponentBuilders(getComponentBuilderMap());
}

void ViewBehavior::onDestroy() {
    mViewAssetsBundlePlugin = nullptr;
    BehaviorPlugin::onDestroy();
}

}  // namespace orvel
