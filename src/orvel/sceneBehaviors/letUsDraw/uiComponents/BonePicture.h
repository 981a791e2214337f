#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/PencilDrawCanvas.h"
#include "runtime/skeleton/Armature.h"

namespace orvel::letUsDraw {

/// The image that a bone shows, for use outside its armature.
struct BonePicture {
    /// Throws rt::Error when the bone shows none.
    static BonePicture of(const rt::Armature& armature, const QString& bone,
                          const rt::DisplayObject& space);
    /// The same, and removes the bone.
    static BonePicture takenFrom(rt::Armature& armature, const QString& bone,
                                 const rt::DisplayObject& space);

    // Both are at the picture's place, in design size. The canvas takes no touches yet.
    rt::Image::Ptr image() const;
    PencilDrawCanvas::Ptr canvas() const;

    rt::Texture::Ptr texture;
    QRectF bounds;

private:
    void place(rt::DisplayObject& view) const;
};

}  // namespace orvel::letUsDraw
