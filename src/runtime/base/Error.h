#pragma once

#include <QString>

#include <stdexcept>

namespace rt {

/// A failure with the number and the words that reach the log.
class Error : public std::runtime_error {
public:
    explicit Error(const QString& message, int id = 0)
        : std::runtime_error(message.toStdString()), _message(message), _id(id) {}

    const QString& message() const { return _message; }
    int id() const { return _id; }

private:
    QString _message;
    int _id;
};

/// An argument or an index that the caller should not have passed.
class ArgumentError : public Error {
    using Error::Error;
};

/// Runs the handler of a timer, frame, touch or answer. What it throws goes to the uncaught-error
/// handler, and the event loop goes on.
void deliver(const std::function<void()>& handler);

/// Replaces the handler for errors that escaped; without one they are only logged.
void setUncaughtErrorHandler(std::function<void(const std::exception&)> handler);

}  // namespace rt
