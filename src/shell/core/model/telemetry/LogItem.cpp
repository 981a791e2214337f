/*
 * Turns one record into the JSON that goes to the log collector and into a shorter text for the
 * debug log. The time is stamped at construction or renewal, so a record that is sent again keeps
 * its first time. LogStash fills in the origin before either text is made.
 */
#include "shell/core/model/telemetry/LogItem.h"

#include "runtime/base/Clock.h"

#include <QLocale>

namespace {

/// "Thu Jan 1 08:00:00 GMT+0800 2015", whatever the tablet's language.
QString currentDate() {
    const QDateTime now = rt::clock().now();
    const int minutes = now.offsetFromUtc() / 60;
    // An offset of -12600 seconds is -210 minutes and gives GMT-0330. The sign is written once,
    // and std::abs keeps it out of both numbers.
    const QString zone = QString("GMT%1%2%3")
                             .arg(minutes < 0 ? '-' : '+')
                             .arg(std::abs(minutes) / 60, 2, 10, QChar('0'))
                             .arg(std::abs(minutes) % 60, 2, 10, QChar('0'));
    // The quotes make Qt copy the zone as it stands; it would otherwise read the M of GMT as the
    // month.
    return QLocale::c().toString(now, "ddd MMM d HH:mm:ss '" + zone + "' yyyy");
}

// A text of nothing but spaces also ends up as "unknown".
QString known(QString text) {
    text.remove(' ');
    return text.isEmpty() ? "unknown" : text;
}

}  // namespace

LogItem::LogItem(const QString& category, const rt::Value& data)
    : timestamp(currentDate()), category(category), data(data) {}

void LogItem::renew(const QString& newCategory, const rt::Value& newData) {
    category = newCategory;
    data = newData;
    timestamp = currentDate();
}

void LogItem::reset() {
    retryTimes = 0;
    category = "default";
    data = nullptr;
}

void LogItem::setClientSession(const QString& id) {
    if (!data.isNone()) data.set("client_session", id);
}

QByteArray LogItem::toJsonString() const {
    rt::Value record = data.isNone() ? rt::Value::object() : data;
    // Set after the data's own fields, so the origin wins where both use a name such as "version".
    record.set("uid", known(origin.uid));
    record.set("ctimestamp", timestamp);
    record.set("category", category);
    record.set("platform", known(origin.platform));
    record.set("os", known(origin.os));
    record.set("version", known(origin.version));
    record.set("device_model", known(origin.deviceModel));
    record.set("device_uid", known(origin.deviceUID));
    record.set("manufacturer", known(origin.manufacturer));
    record.set("resolution", known(origin.resolution));
    record.set("format_version", origin.formatVersion);
    record.set("app_name", known(origin.appName));
    record.set("app_id", known(origin.appId));
    return record.toJson();
}

QString LogItem::toBriefString() const {
    // Works on a clone, since the filtered properties must still be in the record when it is sent.
    rt::Value brief = data.isNone() ? rt::Value::object() : data.clone();
    for (const QString& name : briefPropertiesFilter)
        brief.remove(name);
    brief.set("category", category);
    brief.set("ctimestamp", timestamp);
    return QString::fromUtf8(brief.toJson());
}
