#pragma once

#include "runtime/skeleton/SkeletonFactory.h"

#include <functional>

/// What a skeleton zip becomes. Its background, when it has one, is the texture that
/// getTextureAtlas(SKELETON_BG_NAME) gives. Code may replace the steps that build an armature.
class CstSkeletontFactory : public rt::SkeletonFactory {
public:
    static inline const QString SKELETON_BG_NAME = "bg";

    std::function<std::shared_ptr<rt::SharedObject>(const rt::Texture::Ptr& content,
                                                    const rt::XmlElement::Ptr& description)>
        generateTextureAtlasCallback;
    std::function<rt::Armature::Ptr()> generateArmatureCallback;
    std::function<std::unique_ptr<rt::Slot>()> generateSlotCallback;
    std::function<rt::DisplayObject::Ptr(const rt::TextureAtlas* atlas, const QString& fullName,
                                         double pivotX, double pivotY)>
        generateDisplayCallback;

    using SkeletonFactory::dispose;
    /// The background goes in any case.
    void dispose(bool disposeData) override;

protected:
    std::shared_ptr<rt::SharedObject> generateTextureAtlas(
        const rt::Texture::Ptr& content, const rt::XmlElement::Ptr& description) override;
    rt::Armature::Ptr generateArmature() override;
    std::unique_ptr<rt::Slot> generateSlot() override;
    rt::DisplayObject::Ptr generateDisplay(const rt::TextureAtlas* atlas, const QString& fullName,
                                           double pivotX, double pivotY) override;
};
