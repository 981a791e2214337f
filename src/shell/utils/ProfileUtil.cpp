/*
 * Keeps running measurements in three maps, for profiles, server requests and static files, each
 * by its own key. An entry begins when it is added and collects cache hits and interruptions until
 * it is removed. profileEnd() takes its entry out and sends the result; for the other two the
 * caller reads the record first and then removes the entry.
 */
#include "shell/utils/ProfileUtil.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

#include <map>

namespace {

const rt::Logger logger("ProfileUtil");

struct Measurement {
    qint64 start = rt::clock().runTime();
    int useCacheCount = 0;
    int deactivateCount = 0;
    int activateCount = 0;

    // Time up to now, less whatever adjustTimeByInterrupt() has added to the start.
    double cost() const { return double(rt::clock().runTime() - start); }
};

/// What runs now.
using Measurements = std::map<QString, Measurement>;
Measurements profiles;
Measurements requests;
Measurements staticFiles;

// The pointer to member lets both kinds of interruption share this loop.
void countInAll(int Measurement::*counter) {
    for (Measurements* all : {&profiles, &requests, &staticFiles})
        for (auto& [name, measurement] : *all)
            ++(measurement.*counter);
}

void addInterruptions(const Measurement& measurement, rt::Value& record) {
    record.set(ProfileConst::DEACTIVATE_COUNT, measurement.deactivateCount);
    record.set(ProfileConst::ACTIVATE_COUNT, measurement.activateCount);
}

}  // namespace

void ProfileUtil::profileBegin(const QString& flag) {
    // Assigning a fresh Measurement resets the start and the counters, even when the flag is
    // running.
    profiles[flag] = {};
    logger.info("profile begin {0}", {flag});
}

double ProfileUtil::profileEnd(const QString& flag, const rt::Value& data, double accumulated) {
    // Takes the entry out of the map, so a second call for the same flag answers 0; the handle
    // keeps the measurement alive until the end of this method.
    const auto ended = profiles.extract(flag);
    if (!ended) return 0;
    const Measurement& measurement = ended.mapped();
    const double cost = measurement.cost() + accumulated;
    const auto log = KidoraFacade::getInstance().proxy<LogStashProxy>();
    // Without the collector nothing is logged or sent, but the caller still gets the time.
    if (!log) return cost;

    rt::Value record = data.isNone() ? rt::Value::object() : data;
    // Set after the caller's data, so the counters win over members of the same name.
    record.set(ProfileConst::USE_CACHE_COUNT, measurement.useCacheCount);
    addInterruptions(measurement, record);
    logger.info("{0} cost {1} ms", {flag, cost});
    log->logProfile(flag, cost, record);
    return cost;
}

void ProfileUtil::addUseCacheCount(const QString& flag) {
    // Requests are left out, as their record has no cache count.
    for (Measurements* all : {&profiles, &staticFiles})
        if (const auto found = all->find(flag); found != all->end()) ++found->second.useCacheCount;
}

void ProfileUtil::addServiceRequest(const QString& key) {
    requests[key] = {};
}

void ProfileUtil::removeServiceRequest(const QString& key) {
    requests.erase(key);
}

rt::Value ProfileUtil::getServiceRequestProfieData(const QString& key) {
    rt::Value record = rt::Value::object({{"url", key}});
    // After removeServiceRequest() just the "url" is left, so read the record before that.
    if (const auto found = requests.find(key); found != requests.end())
        addInterruptions(found->second, record);
    return record;
}

void ProfileUtil::addStaticFile(const QString& url) {
    staticFiles[url] = {};
}

void ProfileUtil::removeStaticFile(const QString& url) {
    staticFiles.erase(url);
}

rt::Value ProfileUtil::getStaticFileProfileData(const QString& url) {
    rt::Value record = rt::Value::object({{"url", url}});
    const auto found = staticFiles.find(url);
    // An unknown file has no "cost" at all, which tells it apart from one that took 0 ms.
    if (found == staticFiles.end()) return record;
    record.set("cost", found->second.cost());
    record.set(ProfileConst::USE_CACHE_COUNT, found->second.useCacheCount);
    addInterruptions(found->second, record);
    return record;
}

void ProfileUtil::deactivateProfile() {
    // Counts the interruption but leaves the times alone; adjustTimeByInterrupt() takes care of
    // those.
    countInAll(&Measurement::deactivateCount);
}

void ProfileUtil::activateProfie() {
    countInAll(&Measurement::activateCount);
}

void ProfileUtil::adjustTimeByInterrupt(qint64 interruptDuration) {
    for (Measurements* all : {&profiles, &staticFiles})
        for (auto& [name, measurement] : *all)
            measurement.start += interruptDuration;
}
