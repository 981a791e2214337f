#pragma once

#include "runtime/facade/Facade.h"

/// Looks up a host (the notification's body), so that the log tells which of its servers this
/// tablet talks to.
class CheckCDNCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
