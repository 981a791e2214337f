/*
 * Copies the server's version file into the fields, once it has proved to be an object.
 */
#include "clientlib/mobile/AppUpdateVersionVo.h"

#include "runtime/base/Error.h"

void AppUpdateVersionVo::getResponse(const rt::Value& json) {
    if (!json.isObject()) throw rt::ArgumentError("the version file holds no object");
    const auto text = [&](const char* key) {
        const rt::Value value = json[key];
        return value.isNone() ? QString() : value.toText();
    };
    // Every field is overwritten: a missing entry clears what an earlier look found, and
    // hasDataFetached() then sees a null latestVersion.
    latestVersion = text("latestVersion");
    versionDescription = text("versionDescription");
    appURL = text("appURL");
    newAppURL = text("newAppURL");
    newAppDescription = text("newAppDescription");
    newAppName = text("newAppName");
    minForceVersion = text("minForceVersion");
    forceUpgrade = json["forceUpgrade"].toFlag();
}
