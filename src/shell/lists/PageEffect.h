#pragma once

#include "clientlib/shellui/SUContainer.h"

#include <functional>

/// Plays a skeleton movie of the page's layout once, on top of the page, and takes it off again.
void playPageEffect(shellui::SUContainer& page, const QString& name,
                    const std::function<void()>& onEnd);
