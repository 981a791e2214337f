#pragma once

#include "clientlib/shellui/popups/PopUpDelegate.h"
#include "orvel/core/OrvelPlugin.h"

namespace orvel {

struct PopUpViewConfig final {
    static constexpr int PRIORITY_LOW = shellui::PopUpDelegate::PRIORITY_LOW;
    static constexpr int PRIORITY_NORMAL = shellui::PopUpDelegate::PRIORITY_NORMAL;
    static constexpr int PRIORITY_HIGH = shellui::PopUpDelegate::PRIORITY_HIGH;
    static constexpr int PRIORITY_EXTRA_HIGH = shellui::PopUpDelegate::PRIORITY_EXTRA_HIGH;

    explicit PopUpViewConfig(rt::DisplayObject::Ptr view, double x = 0.5, double y = 0.5)
        : window(std::move(view)), centerX(x), centerY(y) {}

    rt::DisplayObject::Ptr window;
    bool modal = true;
    int sortKey = PRIORITY_NORMAL;
    quint32 modalColor = 0;
    double modalAlpha = 0.4;
    /// Where its middle lies: a share of the stage, and a distance from there.
    double centerX, centerY;
    double centerXOffset = 0;
    double centerYOffset = 0;
};

/// Shows windows above scenes and widgets. They stay their callers'.
class PopupManagerPlugin : public OrvelPlugin {
public:
    /// A window that is up stays as it is. Throws Error without one.
    void addPopUp(const std::optional<PopUpViewConfig>& config);
    void removePopUp(const rt::DisplayObject::Ptr& window);
    bool hasPopUp(const rt::DisplayObject::Ptr& window) const;

protected:
    void onInit() override;
    void onDestroy() override;

private:
    QSize _stageSize;
    std::optional<shellui::PopUpLayer> _layer;
};

using IPopupManagerPlugin = PopupManagerPlugin;

}  // namespace orvel
