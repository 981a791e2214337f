/*
 * Gives a view its plugins once, on the first init() or arrival on the stage, and lets go of them
 * on dispose().
 */
#include "orvel/views/CustomPlumoView.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/view/ViewPlugins.h"

namespace orvel {

void CustomPlumoView::init() {
    if (_stage != Stage::Created || isDisposed()) return;
    // Set before onInit(), so that an init() called from inside it returns at once, while
    // isInited() stays false until all is done.
    _stage = Stage::Initing;
    onInit();
    _stage = Stage::Inited;
}

void CustomPlumoView::onInit() {
    findPlugins(entity);
}

void CustomPlumoView::findPlugins(OrvelEntity* served) {
    mApp = served ? dynamic_cast<OrvelEntity*>(&served->rootOwner()) : nullptr;
    mViewAssetsBundlePlugin = served ? served->getPlugin(VIEW_ASSETS_BUNDLE_PLG) : nullptr;
    mSceneViewPlugin = served ? served->getPlugin<BackgroundSpriteViewPlugin>(VIEW_PLG) : nullptr;
    findAppPlugins(mApp);
}

void CustomPlumoView::onStageChanged(bool isOnStage) {
    plumo::SUContainer::onStageChanged(isOnStage);
    if (isOnStage) init();
}

void CustomPlumoView::dispose() {
    plumo::SUContainer::dispose();
    // With null this clears the pointers, which do not keep the plugins alive.
    findPlugins(nullptr);
}

}  // namespace orvel
