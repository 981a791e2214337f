#pragma once

#include "pupil/tablet/Tablet.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/service/ServiceProxy.h"

/// For the short cuts that do what a screen would have done.
namespace ways {

template <class Proxy>
Proxy& shell() {
    return *KidoraFacade::getInstance().proxy<Proxy>();
}

/// Waits for what the shell answers.
rt::Value ask(scripted::Tablet& tablet, const QString& what,
              const std::function<void(const OnSuccess&, const OnFail&)>& call);

}  // namespace ways
