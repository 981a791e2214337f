#pragma once

#include "shell/core/KidoraFacade.h"

// For the parts of the shell that are no mediator, proxy or command.

inline KidoraFacade& facade() {
    return KidoraFacade::getInstance();
}

int curtCourseId();
/// By its ScreenName.
void enterPage(const QString& name, const rt::Value& payload = {});
void openLogin();
