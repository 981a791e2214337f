#pragma once

#include "plumo/HitBitmap.h"
#include "runtime/display/Sprite.h"

namespace plumo {

/// Stands in for another display object and is touched only where that one is not transparent.
/// The pixels are taken once, a moment after it is on a stage; until then the bounds count.
class PixelClickableDisplayObject : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<PixelClickableDisplayObject>;

    rt::DisplayObject::Ptr hitTestTarget() const { return getChildAt(0); }
    /// Takes it from its parent, and takes over its place, filter, alpha and visibility.
    void setHitTestTarget(const rt::DisplayObject::Ptr& target);

    rt::DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    /// Disposes the target too.
    void dispose() override;

protected:
    void onStageChanged(bool isOnStage) override;

private:
    void takeOver(const rt::DisplayObject::Ptr& target);
    void takePixelsSoon();

    std::optional<HitBitmap> _bitmap;
};

}  // namespace plumo
