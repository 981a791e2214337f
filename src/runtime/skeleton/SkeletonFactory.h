#pragma once

#include "runtime/display/Texture.h"
#include "runtime/skeleton/Armature.h"
#include "runtime/skeleton/SkeletonData.h"

#include <map>
#include <memory>
#include <optional>

namespace rt {

/// Builds armatures from skeleton descriptions and the atlases that hold their pictures.
class SkeletonFactory : public SharedObject {
public:
    using Ptr = std::shared_ptr<SkeletonFactory>;

    /// Reads the packed form: one zip with skeleton.xml, texture.xml and texture.png. Throws Error
    /// when a member is missing or damaged.
    static Ptr fromPacked(const QByteArray& file);
    /// Another member of the zip that it was read from.
    std::optional<QByteArray> packedFile(const QString& name) const;

    void addSkeletonData(SkeletonData::Ptr data);
    /// The name is that of the skeleton, unless another is given. An atlas, or a single texture.
    void addTextureAtlas(std::shared_ptr<SharedObject> atlas, const QString& name = {});
    std::shared_ptr<SharedObject> getTextureAtlas(const QString& name) const;
    void removeTextureAtlas(const QString& name);

    /// How the pictures of armatures built from now on are scaled: "bilinear", or "none" for hard
    /// pixels.
    QString displaySmoothing = "bilinear";

    /// The armature shows the first frame of its first movement. Null for an unknown name.
    Armature::Ptr buildArmature(const QString& name);

    /// Disposes the atlases too unless told otherwise. Armatures already built keep what they show.
    virtual void dispose(bool disposeData);
    void dispose() override { dispose(true); }

protected:
    // Steps that a subclass may replace.
    virtual std::shared_ptr<SharedObject> generateTextureAtlas(const Texture::Ptr& content,
                                                               const XmlElement::Ptr& description);
    virtual Armature::Ptr generateArmature();
    virtual std::unique_ptr<Slot> generateSlot();
    /// A pivot of NaN is the middle of the picture.
    virtual DisplayObject::Ptr generateDisplay(const TextureAtlas* atlas, const QString& fullName,
                                               double pivotX, double pivotY);

private:
    void addPacked(const QByteArray& file);
    Armature::Ptr build(const SkeletonData::Ptr& skeleton, const SkeletonData::ArmatureData& data);
    void addSlot(Armature& armature, const SkeletonData::Slot& data);

    QByteArray _packed;
    std::vector<SkeletonData::Ptr> _skeletons;
    std::map<QString, std::shared_ptr<SharedObject>> _atlases;
};

}  // namespace rt
