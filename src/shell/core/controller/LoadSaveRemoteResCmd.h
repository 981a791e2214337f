#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/RemoteResRequest.h"

/// Keeps files of the content hosts in the app's storage; RemoteResRequest tells how it is asked.
/// Requests run one after the other on the background queue of the LoadProxy.
class LoadSaveRemoteResCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
