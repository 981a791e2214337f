#pragma once

#include "clientlib/shellui/popups/PopUpLayer.h"
#include "runtime/base/Lifetime.h"
#include "runtime/facade/Facade.h"
#include "shell/core/view/PopUpViewConfig.h"

#include <map>
#include <optional>

/// The layer of all windows that float above the pages: pop-up screens, message panels, loading
/// indicators. Whoever asked for a window takes it away again and disposes it.
class PopUpMdt : public rt::Mediator {
public:
    static inline const QString NAME = "popup_mdt";

    PopUpMdt() : Mediator(NAME) {}
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;
    void onRemove() override;

    bool showsWindow() const { return _layer && _layer->container()->numChildren() > 0; }

private:
    void add(const PopUpViewConfig& request);
    void remove(const rt::DisplayObject::Ptr& window);
    void removeAll();
    void center(const rt::DisplayObject::Ptr& window);

    std::optional<shellui::PopUpLayer> _layer;
    /// Ends when the window is removed.
    std::map<const rt::DisplayObject*, rt::Lifetime> _retries;
};
