/*
 * Reads a cron text of five parts and compares it with a point in time. Each part becomes a
 * symbol, which is the text before any slash, and a list of numbers. A time is active when each
 * part is a star or lists the matching number of that time. The parts, the bounds and the numbers
 * taken from a time share one order: minute, hour, day of month, month, weekday.
 */
#include "shell/core/model/config/CronTime.h"

#include <QRegularExpression>
#include <QStringList>

#include <algorithm>

namespace {

struct Bounds {
    int low;
    int high;
};
constexpr Bounds bounds[] = {{0, 60}, {0, 24}, {1, 31}, {1, 12}, {0, 6}};

/// The number that the text begins with.
std::optional<int> leadingNumber(const QString& text) {
    static const QRegularExpression number("^[+-]?\\d+");
    bool isNumber = false;
    const int value = number.match(text).captured().toInt(&isNumber);
    return isNumber ? std::optional(value) : std::nullopt;
}

std::vector<int> rangeOf(const QString& text, int step, const Bounds& bounds) {
    const QStringList ends = text.split('-');
    const int low = std::max(leadingNumber(ends[0]).value_or(0), bounds.low);
    const int high = std::min(leadingNumber(ends[1]).value_or(0), bounds.high);
    std::vector<int> values;
    // A greater step leads out of every range.
    const int safeStep = std::min(step, 100);
    // "10-20/5" gives 10, 15 and 20. A step of 0 or less gives no values, since the loop would not
    // move towards its end.
    for (int value = low; safeStep > 0 && value <= high; value += safeStep)
        values.push_back(value);
    return values;
}

std::vector<int> listOf(const QString& text) {
    std::vector<int> values;
    for (const QString& piece : text.split(','))
        if (const auto value = leadingNumber(piece)) values.push_back(*value);
    // checkTimeHit relies on the first value being the smallest.
    std::ranges::sort(values);
    return values;
}

std::array<int, 5> fieldsOf(const QDateTime& time) {
    const QDate date = time.date();
    // Qt counts from Monday as 1 to Sunday as 7; the remainder turns Sunday into 0.
    return {time.time().minute(), time.time().hour(), date.day(), date.month(),
            date.dayOfWeek() % 7};
}

}  // namespace

std::optional<CronTime> CronTime::read(const QString& text) {
    static const QRegularExpression blanks("\\s+");
    const QStringList parts = text.split(blanks);
    // Blanks at either end leave an empty part, so such a text is refused too.
    if (parts.size() != 5 || parts.contains("")) return std::nullopt;
    return CronTime(parts[0], parts[1], parts[2], parts[3], parts[4]);
}

CronTime::CronTime(const QString& min, const QString& hour, const QString& dom, const QString& mon,
                   const QString& dow)
    : _fields{parse(min, INDEX_MIN), parse(hour, INDEX_HOUR), parse(dom, INDEX_DOM),
              parse(mon, INDEX_MON), parse(dow, INDEX_DOW)} {}

CronTime::Field CronTime::parse(const QString& text, int index) {
    const QStringList pieces = text.split('/');
    const QString& base = pieces[0];
    const int step = pieces.size() == 2 ? leadingNumber(pieces[1]).value_or(0) : 1;
    // The search starts at the second character, so a leading minus sign does not make a range.
    const bool isRange = base.indexOf('-', 1) > 0;
    return {base, isRange ? rangeOf(base, step, bounds[index]) : listOf(base)};
}

bool CronTime::isActive(const QDateTime& time) const {
    const std::array<int, 5> now = fieldsOf(time);
    for (size_t i = 0; i < _fields.size(); ++i) {
        const bool matches = _fields[i].isStar() || std::ranges::count(_fields[i].values, now[i]);
        if (!matches) return false;
    }
    return true;
}

int CronTime::checkTimeHit(const QDateTime& time) const {
    // Before and after are told apart only when a single part is restricted. With "* 9 * * *",
    // 8:30 is INCOMING, 9:30 is HIT and 10:00 is PAST.
    if (toString().count('*') != 4) return NONE;
    if (isActive(time)) return HIT;
    const auto restricted = std::ranges::find_if_not(_fields, &Field::isStar);
    const auto index = restricted - _fields.begin();
    // A weekday can hit, but has no before or after.
    if (index == INDEX_DOW) return NONE;
    const std::vector<int>& values = restricted->values;
    const bool isBefore = !values.empty() && fieldsOf(time)[size_t(index)] < values.front();
    return isBefore ? INCOMING : PAST;
}

QString CronTime::toString() const {
    QStringList symbols;
    for (const Field& field : _fields)
        symbols += field.symbol;
    return symbols.join(' ');
}
