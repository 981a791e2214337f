#include "ane/extension/AnalyticsExtension.h"

#include "ane/extension/DeviceIdExtension.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Json.h"

#include <QFile>

namespace ane {

namespace {

constexpr qint64 sendIntervalMs = 15'000;
constexpr size_t mostCalls = 1000;

/// The first argument of a call tells what it does.
enum Function {
    LabelledEvent = 7,
    Pause = 9,
    Resume = 10,
    Kill = 11,
    PageStart = 15,
    PageEnd = 16
};

/// The others are settings of no use here.
bool isSent(int function) {
    switch (function) {
        case LabelledEvent:
        case Pause:
        case Resume:
        case Kill:
        case PageStart:
        case PageEnd:
            return true;
        default:
            return false;
    }
}

QString keptFile() {
    return rt::directoryPath(rt::Directory::Cache) + "/analytics.json";
}

}  // namespace

AnalyticsExtension::AnalyticsExtension() {
    provide("umengAnalyticsCall", [this](const Arguments& call) {
        take(call);
        return rt::Value();
    });
    _http.onComplete = [this](const rt::HttpResponse& answer) {
        // What the server refuses it would refuse again; when it fails, nothing has arrived.
        const bool isOver = answer.status < 500;
        if (isOver) _calls.erase(_calls.begin(), _calls.begin() + std::ptrdiff_t(_underWay));
        _underWay = 0;
        if (!_calls.empty()) sendSoon();
    };
    _http.onFail = [this](const rt::HttpFailure&) {
        _underWay = 0;
        sendSoon();
    };
    readKept();
}

void AnalyticsExtension::take(const Arguments& call) {
    const int function = call.empty() ? 0 : call[0].toInt();
    if (!isSent(function)) return;
    if (_calls.size() < mostCalls)
        _calls.push_back(rt::Value::object({
            {"function", function},
            {"arguments", rt::Value::list({call.begin() + 1, call.end()})},
            {"time", rt::clock().wallTime()},
        }));
    // The app ends now, and must not wait for an answer.
    if (function == Kill) return keep();
    sendSoon();
}

void AnalyticsExtension::sendSoon() {
    const bool isPlanned = _timer || _http.isRunning();
    if (!isPlanned) _timer = rt::clock().after(sendIntervalMs, _life, [this] { send(); });
}

void AnalyticsExtension::send() {
    _timer = 0;
    if (serverUrl.isEmpty()) return sendSoon();
    _underWay = _calls.size();
    rt::HttpRequest request{serverUrl, "POST"};
    request.headers = {{"Content-Type", "application/json"}};
    request.idleTimeoutMs = sendIntervalMs;
    request.body =
        rt::Value::object({{"device_id", deviceIdentifier()}, {"calls", rt::Value::list(_calls)}})
            .toJson();
    _http.send(request);
}

void AnalyticsExtension::keep() const {
    rt::writeFile(keptFile(), rt::Value::list(_calls).toJson());
}

/// What the last run of the app could not send any more.
void AnalyticsExtension::readKept() {
    QFile file(keptFile());
    if (!file.open(QIODevice::ReadOnly)) return;
    _calls = rt::jsonOrNull(file.readAll()).items();  // a damaged file is no loss
    file.remove();
    if (!_calls.empty()) sendSoon();
}

}  // namespace ane
