#pragma once

#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/behavior/AppPlugins.h"
#include "plumo/SUComponentFactory.h"

namespace orvel {

class BackgroundSpriteViewPlugin;

/// The base of the views of pages that need the plugins of their scene or of the app. It has them
/// from init(), which it calls itself when it first comes to the stage, until dispose().
class CustomPlumoView : public plumo::SUContainer, protected AppPlugins {
public:
    /// Its scene, or the app; to be set before init(). It is not held.
    OrvelEntity* entity = nullptr;

    /// Only the first call counts.
    void init();
    /// Once onInit() has returned.
    bool isInited() const { return _stage == Stage::Inited; }
    /// An override stops its sounds and movies first.
    void dispose() override;

protected:
    /// An override calls this first.
    virtual void onInit();
    void onStageChanged(bool isOnStage) override;

    OrvelEntity* mApp = nullptr;
    ViewAssetsBundlePlugin* mViewAssetsBundlePlugin = nullptr;
    /// Null for a view of the app.
    BackgroundSpriteViewPlugin* mSceneViewPlugin = nullptr;

private:
    enum class Stage { Created, Initing, Inited };
    void findPlugins(OrvelEntity* served);

    Stage _stage = Stage::Created;
};

/// A builder of views that serve the entity. A lazy one is initialised on the stage, after
/// onCreateComplete(); any other before it has its parts.
///
///     {"OptionView", CustomPlumoViewFactory<OptionView>(mEntity)}
template <std::derived_from<CustomPlumoView> View>
plumo::Builder CustomPlumoViewFactory(OrvelEntity* entity, bool lazyInit = true,
                                      std::function<void(View&)> setProperties = {}) {
    return plumo::ObjectFactory<View>([=](View& view) {
        if (setProperties) setProperties(view);
        view.entity = entity;
        if (!lazyInit) view.CustomPlumoView::init();
    });
}

}  // namespace orvel
