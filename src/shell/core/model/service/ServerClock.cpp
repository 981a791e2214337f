/*
 * Keeps the difference between the server's clock and the tablet's and adds it to the wall clock
 * to tell the server's time. Each header replaces the difference; the answer's time on its way is
 * not taken off.
 */
#include "shell/core/model/service/ServerClock.h"

#include "runtime/base/Clock.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/utils/DataUtil.h"

#include <QLocale>
#include <QTimeZone>

namespace {

constexpr qint64 MAX_TIME_OFFSET = 24 * 3600 * 1000;
const QString TIME_ERROR_MSG = "发现设备时间不正确，可能导致功能异常，请检查并正确设置！";

/// Milliseconds since 1970; the present time when the header cannot be read.
qint64 timeOf(const QString& dateHeader) {
    QDateTime date = QLocale::c().toDateTime(DataUtil::parseServerTimeStrForDate(dateHeader),
                                             "ddd, dd MMM HH:mm:ss 'GMT+0000' yyyy");
    // The zone in the pattern is literal text, so the date is parsed as local time. This keeps the
    // hour as read and declares it UTC.
    date.setTimeZone(QTimeZone::utc());
    return date.isValid() ? date.toMSecsSinceEpoch() : rt::clock().wallTime();
}

}  // namespace

void ServerClock::synchronise(const QString& dateHeader) {
    // An unreadable header gives a difference of about 0, which also replaces an earlier good one.
    _localOffsetTime = timeOf(dateHeader) - rt::clock().wallTime();
    const bool isWrong = std::abs(_localOffsetTime) > MAX_TIME_OFFSET;
    if (!isWrong || _showedTimeAbnormal) return;
    _showedTimeAbnormal = true;
    const Alert alert{.title = "警告", .content = TIME_ERROR_MSG, .buttons = {{"确定"}}};
    _facade.sendNotification(NotificationName::SHOW_ALERT, alert.body());
}

qint64 ServerClock::now() const {
    return rt::clock().wallTime() + _localOffsetTime;
}
