/*
 * Finds the addresses of a host and hands them to LogStashProxy, at once through MobileTools if
 * that has a context, otherwise later from a callback.
 */
#include "shell/core/controller/start/CheckCDNCmd.h"

#include "ane/MobileTools.h"
#include "runtime/base/Texts.h"
#include "runtime/net/Network.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

namespace {

// A single text becomes a list of one; other answers are left to textsOf.
QStringList oneOrMoreTexts(const rt::Value& answer) {
    if (answer.toFlag() && answer.isText()) return {answer.text()};
    return rt::textsOf(answer);
}

}  // namespace

void CheckCDNCmd::execute(const rt::Notification& notification) {
    const QString host = notification.body.text();
    const auto log = facade().proxy<LogStashProxy>();
    const auto& tools = MobileTools::getInstance();
    if (tools->hasContext()) return log->setServerAddresses(oneOrMoreTexts(tools->dnsLookup(host)));

    // The weak pointer lets the proxy go away during the lookup; its result is then dropped.
    rt::lookUpHost(host, [target = std::weak_ptr(log)](const QStringList& addresses) {
        if (const auto proxy = target.lock()) proxy->setServerAddresses(addresses);
    });
}
