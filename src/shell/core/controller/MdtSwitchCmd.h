#pragma once

#include "runtime/facade/Facade.h"

/// Hands the notifications that switch screens to the page stack.
class MdtSwitchCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
