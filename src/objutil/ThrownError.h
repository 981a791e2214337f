#pragma once

#include "runtime/base/Value.h"

#include <exception>

namespace objutil {

/// An exception on its way as a value: the reason of a rejection, the data of an event.
class ThrownError : public rt::SharedObject {
public:
    /// The one that is being handled, in a catch block.
    explicit ThrownError(const std::exception& error)
        : message(QString::fromUtf8(error.what())), _exception(std::current_exception()) {}

    [[noreturn]] void rethrow() const { std::rethrow_exception(_exception); }

    const QString message;
    /// Somebody has heard of it.
    bool isTaken = false;

private:
    std::exception_ptr _exception;
};

/// A failure in words for the log, whether it was thrown or given.
inline QString messageOf(const rt::Value& reason) {
    const auto thrown = reason.as<ThrownError>();
    return thrown ? thrown->message : reason.toText();
}

}  // namespace objutil
