/*
 * Puts windows on the stage's popup layer and takes them off again. onInit reads the stage size
 * and the layer's index from the app config and builds the layer. Before that and after onDestroy
 * there is no layer, so adding and removing do nothing and hasPopUp answers false.
 */
#include "orvel/plugins/view/PopupManagerPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/view/ViewPlugins.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Error.h"

namespace orvel {

void PopupManagerPlugin::addPopUp(const std::optional<PopUpViewConfig>& config) {
    if (!config) throw rt::Error("Config is Null!");
    const rt::DisplayObject::Ptr& window = config->window;
    if (!window) throw rt::Error("Config window is Null!");
    if (!_layer || hasPopUp(window)) return;

    // The pivot moves to the middle first, so the position below is where the window's centre
    // lands. On a stage 1000 wide, centerX 0.5 and an offset of 10 put it at 510; fractions are
    // cut off.
    window->setPivotX(plumo::UIHelper::half(window->width()));
    window->setPivotY(plumo::UIHelper::half(window->height()));
    window->setPosition(int(_stageSize.width() * config->centerX + config->centerXOffset),
                        int(_stageSize.height() * config->centerY + config->centerYOffset));
    _layer->add(
        {window, config->modal, config->sortKey, config->modalColor, config->modalAlpha, {}});
}

void PopupManagerPlugin::removePopUp(const rt::DisplayObject::Ptr& window) {
    if (_layer) _layer->remove(window);
}

bool PopupManagerPlugin::hasPopUp(const rt::DisplayObject::Ptr& window) const {
    return _layer && window && _layer->contains(*window);
}

void PopupManagerPlugin::onInit() {
    OrvelPlugin::onInit();
    // The config and view plugins must be on the root entity before this one starts.
    const AppConfigPlugin& config = *mRootEntity->getPlugin(APP_CONFIG_PLG);
    _stageSize = {config.appStageWidth, config.appStageHeight};
    _layer.emplace(
        mRootEntity->getPlugin<LayersViewPlugin>(VIEW_PLG)->getLayer(config.appPopupLayerIdx),
        _stageSize.width(), _stageSize.height());
}

void PopupManagerPlugin::onDestroy() {
    _layer.reset();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
