/*
 * Describes a failure as one line of text for logs, and recognises failures that sent the app back
 * to the lobby while no message panel was open.
 */
#include "shell/core/model/service/KidoraErrorEvent.h"

#include "shell/core/model/navigation/MessageVo.h"

namespace {

QString textOf(const rt::Value& value) {
    if (value.isNone()) return "null";
    // A wrapped event, such as the transport failure, describes itself.
    const auto event = value.as<ErrorEvent>();
    return event ? event->toString() : value.toText();
}

}  // namespace

QString KidoraErrorEvent::toString() const {
    return "[KidoraErrorEvent reason:" + (reason.isNull() ? "null" : reason) +
           ", data:" + textOf(data) + ", source:" + textOf(source) + "]";
}

bool KidoraErrorEvent::isKeptFromGuest() const {
    return forceBackLobby && !ErrorMsgStatus::error_msg_is_popup;
}
