/*
 * Makes chosen armatures inside a main one tappable. The constructor takes touch from the main
 * display's children, and addPart() gives it back to a part and lays a target over it that is hit
 * by pixels. A release there reaches onTap with the part, while a frame callback bound to _life
 * advances the animation.
 */
#include "orvel/sceneBehaviors/common/colouring/ColouringPicture.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "plumo/PixelClickableDisplayObject.h"
#include "plumo/SUSkeletonMovie.h"
#include "runtime/display/EachFrame.h"

namespace orvel {

ColouringPicture::ColouringPicture(rt::Armature::Ptr main, const QString& prefix)
    : _main(std::move(main)) {
    // Has to come before addPart(), which makes the displays of the parts touchable again.
    for (const rt::DisplayObject::Ptr& child : _main->display()->children())
        child->setTouchable(false);
    for (const Part& part : plumo::SkeletonUtil::getChildArmature(_main, false))
        if (part->name().contains(prefix)) addPart(part);
    clearSkeletonAnimationFadinTime(_main.get());
    rt::eachFrame(_life.token(), [this](double seconds) {
        _main->advanceTime(seconds);
        return true;
    });
}

void ColouringPicture::addPart(const Part& part) {
    rt::Sprite& display = *part->display();
    const auto target = std::make_shared<plumo::PixelClickableDisplayObject>();
    target->setName(part->name());
    target->setHitTestTarget(display.getChildAt(0));
    // Their rectangles would swallow taps on the neighbours.
    for (const rt::DisplayObject::Ptr& child : display.children())
        child->setTouchable(false);
    // Added after the loop above, so the target itself stays touchable.
    display.addChild(target);
    display.setTouchable(true);

    // The index is taken before the push_back() below and so names this part's place. It stays
    // right because parts are only ever appended.
    onRelease(*target, _life, [this, index = _parts.size()] {
        if (onTap) onTap(_parts[index]);
    });
    _parts.push_back(part);
}

rt::Image::Ptr ColouringPicture::imageOn(const rt::Armature& armature, const QString& bone) {
    const rt::Bone* found = armature.getBone(bone);
    return found ? std::dynamic_pointer_cast<rt::Image>(found->display()) : nullptr;
}

}  // namespace orvel
