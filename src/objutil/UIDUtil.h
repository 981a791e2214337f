#pragma once

#include "runtime/base/Value.h"

#include <QIODevice>

namespace objutil {

/// What carries an identifier.
struct IUID {
    virtual ~IUID() = default;
    QString uid;
};

/// Identifiers of 36 characters: upper-case hex digits in groups of 8, 4, 4, 4 and 12.
struct UIDUtil {
    /// Random, but for eight digits of the time.
    static QString createUID();
    static bool isUID(const QString& text);
    /// Reads the next 16 bytes; null, and nothing is read, when there are fewer.
    static QString fromByteArray(QIODevice& bytes);
    /// Null for what is no identifier.
    static QByteArray toByteArray(const QString& text);
    /// An IUID's, which gets one if need be; a text itself; a member "uid"; else a new one.
    static QString getUID(const rt::Value& item);
};

}  // namespace objutil
