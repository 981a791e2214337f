/*
 * Builds a working toggle from a layout container's pictures, taking over the container's name and
 * position.
 */
#include "shell/userPanel/ToggleSwitchView.h"

#include "runtime/display/PixelMask.h"

ToggleSwitchView::ToggleSwitchView(const shellui::SUContainer& skins, bool isOn) {
    setName(skins.name());
    setPosition(skins.x(), skins.y());
    toggle->setSelected(isOn);
    toggle->setTracks(skins.getItem("toggle_track_on"), skins.getItem("toggle_track_off"));
    toggle->setThumb(skins.getItem("toggle_button"));

    const rt::DisplayObject::Ptr mask = skins.getItem("toggle_mask");
    if (!mask) {
        addChild(toggle);
        return;
    }
    const auto clipped = std::make_shared<rt::PixelMask>();
    // The mask's position passes to the clipping container before the mask itself is reset to that
    // container's origin; the other order would lose it.
    clipped->setPosition(mask->x(), mask->y());
    mask->removeFromParent();
    mask->setPosition(0, 0);
    clipped->setMask(mask);
    clipped->addChild(toggle);
    addChild(clipped);
}
