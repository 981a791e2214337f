/*
 * Turns the two sub-app commands into page changes. One enters the host's page with the
 * notification's body as payload. The other reads the source from the run's recoverData and goes
 * back with the data stored there for that screen, or enters the lobby when the source is none of
 * those it knows.
 */
#include "shell/subapp/SubAppCmds.h"

#include "clientlib/subapp/SubAppContext.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/subapp/RunConst.h"

using rt::Value;

void RunSubAppCmd::execute(const rt::Notification& notification) {
    // The body travels on unchanged: SubAppMdt::startSubApp() takes the name from position 0 and
    // the context from position 1.
    sendNotification(NotificationName::PAGE_ENTER,
                     MdtSwitchContext::buildInstance(MdtClass::named(ISubAppHost::NAME), false,
                                                     notification.body));
}

void ExitSubAppCmd::execute(const rt::Notification& notification) {
    const auto context = notification.body.as<SubAppContext>();
    // A body without a SubAppContext leaves recover empty, so no source matches and the lobby is
    // entered.
    const Value recover = context ? context->recoverData : Value();
    const Value old = recover["oldData"];
    const QString source = recover["source"].text();
    if (source == RunSource::EXERCISE_LIST)
        backWith(Value::list({recover["initData"], recover["curtMode"]}));
    else if (source == RunSource::ERRORBANK)
        backWith(Value::list({old["bookdata"], old["wheelMsg"], old["cwheelMsg"], old["cwheelId"],
                              old["unit_id"], old["firstLoad"]}));
    else if (source == RunSource::HISTORY_ERRORBANK || source == RunSource::LIBRARY)
        backWith(Value::list(std::vector{old}));
    else if (source == RunSource::JUMP_TO_LIBRARY)
        sendNotification(NotificationName::PAGE_BACK);
    else
        leaveForLobby(recover["source"]);
}

void ExitSubAppCmd::backWith(const Value& payload) {
    sendNotification(NotificationName::PAGE_BACK,
                     MdtSwitchContext::buildInstance({}, true, payload));
}

void ExitSubAppCmd::leaveForLobby(const Value& source) {
    const QString message = "not support source: " + (source.isNone() ? "null" : source.toText());
    // The log proxy may be absent; the way to the lobby does not depend on it.
    if (const auto log = facade().proxy<LogStashProxy>())
        log->logError("exit_sub_app_error", Value::object({{"error_message", message}}));
    sendNotification(NotificationName::PAGE_ENTER,
                     MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
}
