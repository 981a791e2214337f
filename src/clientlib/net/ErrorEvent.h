#pragma once

#include "runtime/base/SharedObject.h"

#include <QString>

#include <memory>
#include <utility>

/// Why something failed. Failures of the transport have one of the types here; other failures are
/// classes of their own.
class ErrorEvent : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<ErrorEvent>;

    static inline const QString IO_ERROR = "ioError";
    static inline const QString SECURITY_ERROR = "securityError";
    static inline const QString TIMEOUT_ERROR = "httpTimeoutError";

    explicit ErrorEvent(QString type, QString text = "", int errorID = 0)
        : type(std::move(type)), text(std::move(text)), errorID(errorID) {}

    /// As it reads in a log line.
    virtual QString toString() const { return type + " " + QString::number(errorID) + ": " + text; }

    const QString type;
    const QString text;
    const int errorID;
};
