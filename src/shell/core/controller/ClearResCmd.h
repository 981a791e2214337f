#pragma once

#include "runtime/facade/Facade.h"

/// Releases the asset group that the body names, or several, and logs what the store still holds.
class ClearResCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
