#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Toggle.h"

/// A switch in the place of a container of the layout, and with its pictures: "toggle_button",
/// "toggle_track_on", "toggle_track_off" and perhaps a "toggle_mask" that clips it.
class ToggleSwitchView : public rt::Sprite {
public:
    explicit ToggleSwitchView(const shellui::SUContainer& skins, bool isOn = true);

    const std::shared_ptr<rt::ToggleSwitch> toggle = std::make_shared<rt::ToggleSwitch>();
};
