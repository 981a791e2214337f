/*
 * Takes the texture and the place of a bone's picture, from which a plain image or a canvas can be
 * made. The bounds are measured in the space given to of(), so the views made from them fit into
 * that space.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/BonePicture.h"

#include "clientlib/utils/ResUtil.h"
#include "orvel/sceneBehaviors/common/colouring/ColouringPicture.h"
#include "runtime/base/Error.h"

namespace orvel::letUsDraw {

BonePicture BonePicture::of(const rt::Armature& armature, const QString& bone,
                            const rt::DisplayObject& space) {
    const rt::Image::Ptr shown = ColouringPicture::imageOn(armature, bone);
    if (!shown) throw rt::Error(armature.name() + " has no picture on the bone " + bone);
    return {shown->texture(), shown->getBounds(&space)};
}

BonePicture BonePicture::takenFrom(rt::Armature& armature, const QString& bone,
                                   const rt::DisplayObject& space) {
    // Read before the bone is removed, as the picture is found through it.
    const BonePicture picture = of(armature, bone, space);
    armature.removeBone(armature.getBone(bone));
    return picture;
}

void BonePicture::place(rt::DisplayObject& view) const {
    // With a scale factor of 2 the view is shown at 0.5.
    view.setScale(1.0 / ResUtil::scaleFactor());
    view.setPosition(bounds.topLeft());
}

rt::Image::Ptr BonePicture::image() const {
    const auto copy = std::make_shared<rt::Image>(texture);
    place(*copy);
    return copy;
}

PencilDrawCanvas::Ptr BonePicture::canvas() const {
    const auto sheet = std::make_shared<PencilDrawCanvas>(std::make_shared<rt::Image>(texture));
    // place() shrinks the sheet together with its strokes, so they are made thicker by the same
    // factor first.
    sheet->setThickness(sheet->thickness() * ResUtil::scaleFactor());
    sheet->setTouchable(false);
    place(*sheet);
    return sheet;
}

}  // namespace orvel::letUsDraw
