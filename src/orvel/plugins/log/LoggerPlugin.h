#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "runtime/base/Logger.h"

namespace orvel {

/// Writes each message as it stands to the debug output.
class LoggerPlugin : public OrvelPlugin {
public:
    using Arguments = rt::Logger::Arguments;

    void debug(const QString& text, Arguments with = {}) { log(rt::LogLevel::Debug, text, with); }
    void info(const QString& text, Arguments with = {}) { log(rt::LogLevel::Info, text, with); }
    void warn(const QString& text, Arguments with = {}) { log(rt::LogLevel::Warn, text, with); }
    void error(const QString& text, Arguments with = {}) { log(rt::LogLevel::Error, text, with); }
    void fatal(const QString& text, Arguments with = {}) { log(rt::LogLevel::Fatal, text, with); }

protected:
    virtual void log(rt::LogLevel level, const QString& text, Arguments arguments);
};

using ILoggerPlugin = LoggerPlugin;

/// Logs as the rest of the app does.
class VantuLoggerPlugin : public LoggerPlugin {
protected:
    void log(rt::LogLevel level, const QString& text, Arguments arguments) override;
};

}  // namespace orvel
