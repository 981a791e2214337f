/*
 * Keeps the table of makers by extension id and carries calls in and reports out. open() makes an
 * extension from the table, call() runs what its constructor provided, and report() queues the
 * answer for onReport.
 */
#include "ane/extension/Extension.h"

#include "ane/extension/AnalyticsExtension.h"
#include "ane/extension/CameraPermissionExtension.h"
#include "ane/extension/DeviceIdExtension.h"
#include "ane/extension/DeviceToolsExtension.h"
#include "ane/extension/PushExtension.h"
#include "ane/extension/SpeechExtension.h"
#include "ane/extension/UpdateExtension.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"

#include <map>

namespace ane {

namespace {

template <class T>
Extension::Ptr make() {
    return std::make_shared<T>();
}

// Built at first use and handed out by reference, so what install() changes is what open() finds
// next.
std::map<QString, Extension::Maker>& installed() {
    static std::map<QString, Extension::Maker> makers{
        {"com.vantu.ane.getuiPushNotification", make<PushExtension>},
        {"com.vantu.ane.mobileTools", make<DeviceToolsExtension>},
        {"com.vantu.ane.umengAnalytics", make<AnalyticsExtension>},
        {"com.vantu.ane.umengUpdate", make<UpdateExtension>},
        {"com.vantu.ane.udid", make<DeviceIdExtension>},
        {"com.vantu.ane.mobilePermission", make<CameraPermissionExtension>},
        {"com.vantu.ane.anevocet", make<SpeechExtension>},
    };
    return makers;
}

}  // namespace

// The built-in makers give a new object for each open. An empty maker counts as missing, since
// calling an empty std::function throws.
Extension::Ptr Extension::open(const QString& id) {
    const auto found = installed().find(id);
    const bool isMissing = found == installed().end() || !found->second;
    return isMissing ? nullptr : found->second();
}

Extension::Maker Extension::install(const QString& id, Maker make) {
    // For an id not in the table yet, operator[] adds an empty entry, and that empty maker is the
    // answer.
    return std::exchange(installed()[id], std::move(make));
}

rt::Value Extension::call(const QString& function, const Arguments& arguments) {
    static const rt::Logger log("extension");
    // Never the arguments: keys are among them.
    log.debug("{0}", {function});
    return _functions[function].call(arguments);
}

void Extension::report(const QString& code, const QString& level) {
    report(code, level, _life);
}

// onReport is looked up when the report is delivered, so a handler set after the call still hears
// it.
void Extension::report(const QString& code, const QString& level, const rt::Lifetime& life) {
    rt::later(life.bind([this, code, level] {
        if (onReport) onReport(code, level);
    }));
}

}  // namespace ane
