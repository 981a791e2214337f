#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"

/// Shows the pupil's gold and what it is for.
class GoldPanelMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::GOLD_PANEL;
    static inline const QString uiCfgUrl = "ui_cfg/gold_panel_cfg.xml";

    GoldPanelMdt();

protected:
    void initViewComponent() override;
    void refreshComponent() override;

private:
    void askForNetworkTest();
};
