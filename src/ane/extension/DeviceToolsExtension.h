#pragma once

#include "ane/extension/Extension.h"

namespace ane {

/// The system's alerts, waiting dialog and toasts, and some of its services.
class DeviceToolsExtension : public Extension {
public:
    DeviceToolsExtension();

private:
    void showAlert(const Arguments& arguments);

    /// Of the alert that was shown last.
    rt::Lifetime _alert;
};

}  // namespace ane
