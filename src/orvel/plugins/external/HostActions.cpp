#include "orvel/plugins/external/HostActions.h"

#include "clientlib/subapp/PlatformFailure.h"

namespace orvel {

bool isNetworkFailure(const rt::Value& reason) {
    const auto failure = PlatformFailure::of(reason);
    const auto cause = failure->data.as<ErrorEvent>();
    // A tablet that is offline sends nothing, so there is no error of the transport.
    return failure->reason == "WEB_CONNECT_ERROR" || (cause && cause->type == ErrorEvent::IO_ERROR);
}

}  // namespace orvel
