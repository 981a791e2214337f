#pragma once

#include "clientlib/net/BusinessLogicErrorEvent.h"
#include "runtime/base/Value.h"

#include <memory>

/// Why the host could not do what a sub-app asked: what the onFail of a message is called with.
class PlatformFailure : public BusinessLogicErrorEvent {
public:
    using BusinessLogicErrorEvent::BusinessLogicErrorEvent;

    /// Never null: where onFail got none, as after the "no" of a panel, one without a reason.
    static std::shared_ptr<const PlatformFailure> of(const rt::Value& failure) {
        const auto known = failure.as<PlatformFailure>();
        return known ? known : std::make_shared<PlatformFailure>(QString());
    }

    /// The pupil has been told; the receiver shows no message of its own.
    bool hasShowMsgPanel = false;
    /// The server has read the request and declined it, as it may every time.
    bool isDeclined = false;
    /// One of the central server errors: the host itself leads the pupil back to the lobby.
    bool forceBackLobby = false;
    /// The cause: the ErrorEvent of the transport, or what the server answered.
    rt::Value data = nullptr;
};
