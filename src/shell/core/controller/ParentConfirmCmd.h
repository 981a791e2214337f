#pragma once

#include "runtime/facade/Facade.h"

/// Opens the gate for parents. The body is called with true once a parent has opened it, else with
/// false.
class ParentConfirmCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
