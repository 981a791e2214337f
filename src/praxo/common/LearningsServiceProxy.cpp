/*
 * Fetches exercise data over HTTP for a player running in the simulator. A unit is resolved in two
 * steps: the package list gives the exercise ids, and these ids fetch the exercises, which are
 * wrapped as a package record. Each request goes through post, which unwraps the answer and turns
 * every kind of failure into one call of the fail handler.
 */
#include "praxo/common/LearningsServiceProxy.h"

#include "clientlib/mobile/EnvUtil.h"
#include "praxo/common/ExerciseUtil.h"
#include "runtime/base/Logger.h"

using rt::Value;

namespace praxo {

namespace {

const rt::Logger logger("LearningsServiceProxy");
constexpr int TIMEOUT = 8000;  // ms

/// None when the server refuses.
Value payloadOf(const Value& body) {
    // An error_code refuses the answer whatever the status says; an answer with neither field is
    // accepted.
    const bool isRefused =
        body.has("error_code") || (body.has("status") && body["status"] != Value(true));
    if (isRefused) return {};
    return body.has("info") ? body["info"] : body;
}

// Only the exercises come from the server. The other fields are fixed, so that the result has the
// form of a package record.
Value packageRecordOf(const Value& exercises) {
    return Value::object({{"data", exercises},
                          {"book_name", "test"},
                          {"unit_name", "Unit 1"},
                          {"package_name", "All in one test"},
                          {"package_id", 123123},
                          {"last_unfinished", 0}});
}

}  // namespace

bool LearningsServiceProxy::webConnected() {
    return EnvUtil::isSimulator();
}

void LearningsServiceProxy::getExeDataByUnitId(int unitId, const Callback& callback,
                                               const FailHandler& failHandler) {
    // failHandler covers the first request only; the second reports its failure as null through
    // callback.
    requestIds(
        unitId, [this, callback](const Value& ids) { getExeDataByExeIds(ids, callback); },
        failHandler);
}

void LearningsServiceProxy::getExeDataByExeIds(const Value& ids, const Callback& callback) {
    post(
        "dev_exercise_list", Value::object({{"exe_id", ids}}),
        [callback](const Value& exercises) { callback(packageRecordOf(exercises)); },
        [callback](const auto&) { callback(nullptr); });
}

void LearningsServiceProxy::getExeIds(int unitId, const Callback& callback) {
    requestIds(unitId, callback, [callback](const auto&) { callback(nullptr); });
}

void LearningsServiceProxy::requestIds(int unitId, const Callback& callback,
                                       const FailHandler& failHandler) {
    const auto joinIds = [unitId, callback](const Value& units) {
        Value ids = Value::list();
        // The answer is keyed by the unit id as text, so unit 12 is read from "12".
        const Value packages = units[QString::number(unitId)]["packages"];
        for (const Value& package : packages.items()) {
            const Value own = ExerciseUtil::getExerciseIds(package["exes"]);
            // Packages with the ids 1, 2 and 3, 4 give one flat list 1, 2, 3, 4.
            for (const Value& id : own.items())
                ids.append(id);
        }
        callback(ids);
    };
    post("dev_package_list", Value::object({{"unit_id", Value::list({unitId})}}), joinIds,
         failHandler);
}

void LearningsServiceProxy::post(const QString& call, const Value& body, const Callback& callback,
                                 const FailHandler& failHandler) {
    const auto fail = [failHandler](const QString& reason) {
        // Without a handler the reason is only logged, and callback does not run.
        if (failHandler) return failHandler(BusinessLogicErrorEvent(reason));
        logger.warn(reason);
    };
    if (!webConnected()) return fail("WEB_CONNECT_ERROR");
    const QString url = _host + "apis/dorvihub_student/" + call;
    // One service is kept for each url and reused, with its handlers set anew before each post.
    // The map owns it, so it outlives this call while the answer is pending.
    VantuHttpService& service = _services.try_emplace(url, url, TIMEOUT).first->second;
    service.successHandler = [callback, fail](const Value& answer, const auto&) {
        const Value payload = payloadOf(answer);
        payload.isNone() ? fail("return data is null") : callback(payload);
    };
    service.failHandler = [url, fail](const ErrorEvent::Ptr& failure) {
        logger.error("{0}, url: {1}", {failure->toString(), url});
        fail("HTTP_ERROR");
    };
    service.post(body);
}

}  // namespace praxo
