#pragma once

#include "runtime/facade/Facade.h"

/// Holds the container of native views, which lie above everything that the shell draws.
class NativeLayerMediator : public rt::Mediator {
public:
    static inline const QString NAME = "NativeLayerMediator";
    NativeLayerMediator() : Mediator(NAME) {}
};
