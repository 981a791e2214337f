/*
 * Wraps one target and lets touches through where its pixels are transparent. A new target drops
 * the old pixels, hands its state to the wrapper and has its pixels taken a little later. They are
 * not taken again when the target changes its look.
 */
#include "plumo/PixelClickableDisplayObject.h"

#include "runtime/base/Clock.h"

namespace plumo {

void PixelClickableDisplayObject::setHitTestTarget(const rt::DisplayObject::Ptr& target) {
    if (target == hitTestTarget()) return;
    // The caller's pointer may be an entry of the former parent.
    const rt::DisplayObject::Ptr held = target;
    removeChildren();
    _bitmap.reset();
    if (!held) return;
    takeOver(held);
    takePixelsSoon();
}

void PixelClickableDisplayObject::takeOver(const rt::DisplayObject::Ptr& target) {
    // State moves rather than being copied, or it would count twice: alpha 0.5 on both would show
    // as 0.25.
    setTransformation(target->transformation());
    setFilter(target->filter());
    setAlpha(target->alpha());
    setVisible(target->visible());
    target->setTransformation({});
    target->setFilter(nullptr);
    target->setAlpha(1);
    target->setVisible(true);
    addChild(target);
}

void PixelClickableDisplayObject::onStageChanged(bool isOnStage) {
    if (isOnStage) takePixelsSoon();
}

void PixelClickableDisplayObject::takePixelsSoon() {
    // Everything is checked again when the call runs, since the target or the stage may be gone by
    // then. Of two pending calls the second finds the pixels present and does nothing.
    rt::clock().after(1, _life, [this] {
        const rt::DisplayObject::Ptr target = hitTestTarget();
        if (target && !_bitmap && stage()) _bitmap = HitBitmap::of(*target);
    });
}

rt::DisplayObject::Ptr PixelClickableDisplayObject::hitTest(QPointF point, bool forTouch) {
    if (!hitTestTarget() || (_bitmap && qAlpha(_bitmap->pixelAt(point)) == 0)) return nullptr;
    return DisplayObject::hitTest(point, forTouch);
}

void PixelClickableDisplayObject::dispose() {
    _bitmap.reset();
    Sprite::dispose();
}

}  // namespace plumo
