#include "shell/constant/AppConfig.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Value.h"

#include <QFile>

namespace {

/// Empty when the build came without that key.
QString key(const char* name) {
    static const rt::Logger log("AppConfig");
    QFile file(rt::localFile("app:/configs/keys.json"));
    try {
        if (!file.open(QIODevice::ReadOnly)) throw rt::Error(file.errorString());
        const rt::Value value = rt::Value::fromJson(file.readAll())[name];
        if (!value.isText()) throw rt::Error("it is missing");
        return value.text();
    } catch (const rt::Error& error) {
        log.error("cannot read the key {0}: {1}", {name, error.message()});
        return "";
    }
}

}  // namespace

QString AppConfig::UMMENG_KEY() {
    return key("analytics_key");
}
QString AppConfig::GETUI_ID() {
    return key("push_id");
}
QString AppConfig::GETUI_KEY() {
    return key("push_key");
}
QString AppConfig::GETUI_SECRET() {
    return key("push_secret");
}
QString AppConfig::PASSWORD_SALT() {
    return key("password_salt");
}
QString AppConfig::LOGSTASH_TOKEN() {
    return key("collector_token");
}
