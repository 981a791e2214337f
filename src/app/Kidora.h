#pragma once

#include "runtime/display/Sprite.h"
#include "shell/core/KidoraFacade.h"

/// The root of all that the shell draws.
class Kidora : public rt::Sprite {
public:
    void start() {
        KidoraFacade::getInstance().startup(std::static_pointer_cast<Kidora>(shared_from_this()));
    }
};
