#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <functional>
#include <initializer_list>
#include <optional>

namespace rt {

enum class LogLevel { Debug, Info, Warn, Error, Fatal, None };

struct LogRecord {
    LogLevel level;
    QString logger;
    QString message;
};

/// A named source of log lines. "{0}", "{1}" … in the text are replaced by the arguments:
///
///     static const Logger log("ServiceProxy");
///     log.info("clock offset {0} ms", {offset});
class Logger {
public:
    using Arguments = std::initializer_list<Value>;
    using Target = std::function<void(const LogRecord&)>;

    explicit Logger(QString name) : _name(std::move(name)) {}

    const QString& name() const { return _name; }
    void debug(const QString& text, Arguments arguments = {}) const;
    void info(const QString& text, Arguments arguments = {}) const;
    void warn(const QString& text, Arguments arguments = {}) const;
    void error(const QString& text, Arguments arguments = {}) const;
    void fatal(const QString& text, Arguments arguments = {}) const;
    void log(LogLevel level, const QString& text, Arguments arguments = {}) const;

    /// Records below the level are dropped, for all loggers.
    static void setLevel(LogLevel level);
    static LogLevel level();
    /// "debug", "info", "warn", "error", "fatal"; nothing for any other text.
    static std::optional<LogLevel> levelByName(const QString& name);
    static QString nameOf(LogLevel level);

    /// Adds a target beside the process's debug output. Answers an id for removeTarget().
    static int addTarget(Target target);
    static void removeTarget(int id);

private:
    QString _name;
};

}  // namespace rt
