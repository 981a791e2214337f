#pragma once

#include "runtime/base/Value.h"

#include <functional>
#include <optional>
#include <vector>

/// One of the system's alerts. `body()` is what SHOW_ALERT carries.
struct Alert {
    struct Button {
        QString label;
        std::function<void()> onPressed = {};
    };

    QString title = "";
    QString content;
    /// Three at most.
    std::vector<Button> buttons;
    /// What the log gets in place of a content that is private.
    std::optional<QString> logContent = {};

    rt::Value body() const;
};
