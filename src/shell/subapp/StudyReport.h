#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

/// Opens the teachers' report on the current pupil in the browser, signed in.
void openStudyReport(rt::Facade& facade, const std::function<void()>& onOpened = {},
                     const OnFail& onFail = {});
