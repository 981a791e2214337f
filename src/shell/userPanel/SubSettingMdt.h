#pragma once

#include "shell/userPanel/SubBaseMdt.h"
#include "shell/userPanel/ToggleSwitchView.h"

/// The tab with the switches for music, effects and the warning about mobile data.
class SubSettingMdt : public SubBaseMdt {
public:
    using SubBaseMdt::SubBaseMdt;

protected:
    void initPanel() override;
    void updatePanel() override;

private:
    using Switch = std::shared_ptr<rt::ToggleSwitch>;

    Switch addSwitch(const QString& skins, void (SubSettingMdt::*onChange)(bool isOn));
    void setMusic(bool isOn);
    void setEffects(bool isOn);
    void setWifiWarning(bool isOn);

    Switch _music, _effects, _wifiWarning;
};
