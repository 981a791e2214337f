/*
 * Builds the armature "armatures/main" of a loaded skeleton asset and fetches the background
 * picture packed with it. A lookup that fails gives null and no error, so callers check the
 * members before they use them.
 */
#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"

#include "clientlib/preloading/CstSkeletontFactory.h"
#include "clientlib/utils/ResUtil.h"
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"

namespace orvel {

MainArmature MainArmature::of(const ViewAssetsBundlePlugin& assets, const QString& path) {
    const auto factory = assets.getDynamicAssetData<rt::SkeletonFactory>(path);
    if (!factory) return {};
    factory->displaySmoothing = "bilinear";
    const rt::Armature::Ptr armature = factory->buildArmature(NAME);
    if (!armature) return {};
    // Takes the resource scale out again: with a factor of 2 the display is scaled by 0.5.
    armature->display()->setScale(1.0 / ResUtil::scaleFactor());
    return {armature, backgroundOf(assets, path)};
}

rt::Texture::Ptr MainArmature::backgroundOf(const ViewAssetsBundlePlugin& assets,
                                            const QString& path) {
    const auto factory = assets.getDynamicAssetData<rt::SkeletonFactory>(path);
    if (!factory) return nullptr;
    // An atlas entry of another type also gives null here.
    return std::dynamic_pointer_cast<rt::Texture>(
        factory->getTextureAtlas(CstSkeletontFactory::SKELETON_BG_NAME));
}

void MainArmature::showBackgroundOn(BackgroundSprite& view) const {
    if (!background) return;
    view.setBackgroundTexture(background);
    view.setBackgroundVisible(true);
}

}  // namespace orvel
