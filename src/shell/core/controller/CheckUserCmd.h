#pragma once

#include "runtime/facade/Facade.h"

/// Sees to it that somebody is signed in: the last user at the start, and whoever taps an entry
/// that needs a login.
class CheckUserCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

private:
    void checkUser(const rt::Value& continuation, const QString& loginType);
};
