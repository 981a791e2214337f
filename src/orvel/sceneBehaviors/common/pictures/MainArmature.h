#pragma once

#include "orvel/views/BackgroundSprite.h"
#include "runtime/skeleton/Armature.h"

namespace orvel {

class ViewAssetsBundlePlugin;

/// A whole scene that the courseware gives as one animation, in design size. Nothing moves it.
struct MainArmature {
    static inline const QString NAME = "armatures/main";

    /// Both members are null when the picture is not loaded or has no such armature.
    static MainArmature of(const ViewAssetsBundlePlugin& assets, const QString& path);
    /// The picture "bg" that is packed with an animation; null without one.
    static rt::Texture::Ptr backgroundOf(const ViewAssetsBundlePlugin& assets, const QString& path);

    /// Nothing changes when it has no background.
    void showBackgroundOn(BackgroundSprite& view) const;

    rt::Armature::Ptr armature;
    rt::Texture::Ptr background;
};

}  // namespace orvel
