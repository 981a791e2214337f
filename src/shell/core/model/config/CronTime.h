#pragma once

#include <QDateTime>
#include <QString>

#include <array>
#include <optional>
#include <vector>

/// A pattern of moments in local time, as cron writes them: minute, hour, day of month, month and
/// weekday (Sunday is 0). Each is a star, a number, a list as "8,20" or a range as "0-59/15"; a
/// field that is none of these matches nothing.
class CronTime {
public:
    // How a moment lies to a pattern with one field that is no star
    static constexpr int NONE = -1;  // the pattern is another, or cannot tell
    static constexpr int HIT = 1;
    static constexpr int INCOMING = 2;
    static constexpr int PAST = 3;

    // Places of the fields
    static constexpr int INDEX_MIN = 0;
    static constexpr int INDEX_HOUR = 1;
    static constexpr int INDEX_DOM = 2;
    static constexpr int INDEX_MON = 3;
    static constexpr int INDEX_DOW = 4;

    /// Nothing when the text has not exactly five fields.
    static std::optional<CronTime> read(const QString& text);
    CronTime(const QString& min, const QString& hour, const QString& dom, const QString& mon,
             const QString& dow);

    bool isActive(const QDateTime& time) const;
    int checkTimeHit(const QDateTime& time) const;
    /// The fields without their steps.
    QString toString() const;

private:
    struct Field {
        QString symbol;
        std::vector<int> values;  // ascending

        bool isStar() const { return symbol == "*"; }
    };
    static Field parse(const QString& text, int index);

    std::array<Field, 5> _fields;
};
