#pragma once

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"

namespace orvel {

/// A behaviour that builds views from the bundle of its own entity.
class ViewBehavior : public BehaviorPlugin {
protected:
    /// The item types that its theme brings itself. Asked once, in onInit().
    virtual ComponentBuilderMap getComponentBuilderMap() { return {}; }

    void onInit() override;
    void onDestroy() override;

    ViewAssetsBundlePlugin* mViewAssetsBundlePlugin = nullptr;
};

}  // namespace orvel
