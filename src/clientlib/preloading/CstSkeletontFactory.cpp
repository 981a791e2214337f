/*
 * Lets callers replace single building steps of a skeleton factory by callbacks. A callback that
 * is set takes over its step entirely and its result is passed on unchecked; otherwise the base
 * class does the work.
 */
#include "clientlib/preloading/CstSkeletontFactory.h"

void CstSkeletontFactory::dispose(bool disposeData) {
    // The atlas is looked up by name, so it must be disposed of before its entry is removed. This
    // happens whatever disposeData says.
    if (const auto background = getTextureAtlas(SKELETON_BG_NAME)) background->dispose();
    removeTextureAtlas(SKELETON_BG_NAME);
    SkeletonFactory::dispose(disposeData);
    // Dropping the callbacks frees what they captured; from here on the steps fall back to the
    // base class.
    generateTextureAtlasCallback = nullptr;
    generateArmatureCallback = nullptr;
    generateSlotCallback = nullptr;
    generateDisplayCallback = nullptr;
}

std::shared_ptr<rt::SharedObject> CstSkeletontFactory::generateTextureAtlas(
    const rt::Texture::Ptr& content, const rt::XmlElement::Ptr& description) {
    return generateTextureAtlasCallback
               ? generateTextureAtlasCallback(content, description)
               : SkeletonFactory::generateTextureAtlas(content, description);
}

rt::Armature::Ptr CstSkeletontFactory::generateArmature() {
    return generateArmatureCallback ? generateArmatureCallback()
                                    : SkeletonFactory::generateArmature();
}

std::unique_ptr<rt::Slot> CstSkeletontFactory::generateSlot() {
    return generateSlotCallback ? generateSlotCallback() : SkeletonFactory::generateSlot();
}

rt::DisplayObject::Ptr CstSkeletontFactory::generateDisplay(const rt::TextureAtlas* atlas,
                                                            const QString& fullName, double pivotX,
                                                            double pivotY) {
    return generateDisplayCallback
               ? generateDisplayCallback(atlas, fullName, pivotX, pivotY)
               : SkeletonFactory::generateDisplay(atlas, fullName, pivotX, pivotY);
}
