/*
 * Follows a server call by its address from begin to end and sends its outcome to the log
 * collector. Success and error both finish through end, which takes the profile that begin opened,
 * removes it and adds the retries and the result.
 */
#include "shell/core/model/service/ServiceLog.h"

#include "runtime/base/Logger.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/utils/ProfileUtil.h"

namespace {

const rt::Logger logger("ServiceProxy");

}  // namespace

void ServiceLog::begin(const QString& api) const {
    ProfileUtil::addServiceRequest(api);
}

void ServiceLog::end(const ServiceCall& call, const rt::Value& result) const {
    rt::Value record = ProfileUtil::getServiceRequestProfieData(call.api);
    ProfileUtil::removeServiceRequest(call.api);
    record.set("retryTimes", call.retryTimes);
    // Added last, so that the outcome prevails over a profile field of the same name.
    for (const auto& [name, value] : result.members())
        record.set(name, value);
    // Without a log proxy the record is dropped, but the profile has been removed all the same.
    if (const auto log = _facade.proxy<LogStashProxy>())
        log->logProfile(ProfileConst::SERVICE_REQUEST, call.cost, record);
}

void ServiceLog::success(const ServiceCall& call) const {
    end(call, rt::Value::object({{"success", true}}));
}

void ServiceLog::serviceErrorLog(const ServiceCall& call, const QString& errorType,
                                 const QString& error) const {
    // "time out" is logged as "time,out", in the debug line and in the record alike.
    const QString type = QString(errorType).replace(' ', ',');
    logger.debug("service error, error_code={0}, api={1}, message={2}, retryTimes={3}",
                 {type, call.api, error, call.retryTimes});
    end(call, rt::Value::object({{"success", false}, {"error_code", type}, {"error", error}}));
}

void ServiceLog::serviceInfoLog(const QString& infoType) const {
    logger.info(infoType);
    if (const auto log = _facade.proxy<LogStashProxy>()) log->logInfo(infoType);
}
