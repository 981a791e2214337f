#pragma once

#include "runtime/facade/Facade.h"

/// COMMAND_RUN_SUBAPP, with [the sub-app's name, SubAppContext]: enters the host's page.
class RunSubAppCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};

/// COMMAND_EXIT_SUBAPP, with the SubAppContext: leads back to the screen that started the run.
class ExitSubAppCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

private:
    void backWith(const rt::Value& payload);
    void leaveForLobby(const rt::Value& source);
};
