#pragma once

#include "runtime/base/Value.h"

#include <QDateTime>
#include <QString>

#include <optional>

/// Small operations on texts. A null QString is the absence of a text.
class StringUtils {
public:
    static inline const QString DateFormatterString = "Y-m-d h:i:s";
    static inline const QString DateFormatterCnStr = "Y'年'n'月'd'日'";
    static inline const QString DAYS[] = {"星期日", "星期一", "星期二", "星期三",
                                          "星期四", "星期五", "星期六"};

    static QString trimWhitespace(const QString& text);
    /// Null stays null.
    static QString trim(const QString& text);
    static bool isEmpty(const QString& text);
    static bool isNotEmpty(const QString& text) { return !isEmpty(text); }
    /// The characters from startIndex up to position `length`, filled with blanks to that length.
    static QString formatString(const QString& text, int length, int startIndex = 0);
    /// Without so many code units at its end, and without the half of a character that would stay.
    static QString chopped(const QString& text, qsizetype count);

    /// Reads "2015-03-05 08:30:00" by position, whatever separates the fields. Nothing for an empty
    /// text, an invalid date for one without digits in a field.
    static std::optional<QDateTime> dateParse(const QString& text,
                                              const std::optional<QDateTime>& date = {});
    static QString formatDateCnStr(const std::optional<QDateTime>& date);
    static QString formatDayCnStr(const std::optional<QDateTime>& date);

    static bool isEmail(const QString& text);
    static bool isMobile(const QString& text);
    static bool isValidPhoneNumber(const QString& text);

    /// Bytes in GB2312, without line breaks at the end: 2 for a Chinese character, else 1.
    static int getStringLength(const QString& text);
    /// What follows the first "://"; null when there is none.
    static QString getUrlHost(const QString& url);

    /// Nested lists drawn as a tree, for the log.
    static QString getArrayStr(const rt::Value& array, const QString& parentStr = "    ");
};
