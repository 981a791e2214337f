/*
 * Filters, formats and hands out log lines. The five level methods end in log(), which drops a
 * record below the common level, fills in the arguments, prints to stderr and then passes the
 * record to the targets. Level, printed level and targets form one state that is shared by all
 * loggers.
 */
#include "runtime/base/Logger.h"

#include <algorithm>
#include <cstdio>
#include <map>

namespace rt {

namespace {

struct State {
    LogLevel level = LogLevel::Debug;
    /// Targets also get what is not printed.
    LogLevel printed =
        Logger::levelByName(qEnvironmentVariable("KIDORA_LOG")).value_or(LogLevel::Debug);
    std::map<int, Logger::Target> targets;
    int lastTarget = 0;
};

// Built on first use, so that a static Logger in another file can log before the statics of this
// file would be ready.
State& state() {
    static State instance;
    return instance;
}

// In the order of LogLevel, since a level serves as index and a found index is cast back to a
// level. LogLevel::None has no entry, so it is a threshold only and not a level to log with.
const char* const levelNames[] = {"debug", "info", "warn", "error", "fatal"};

// "{0} of {0}" with the argument 3 gives "3 of 3". A placeholder without an argument stays in the
// text.
QString filled(const QString& text, Logger::Arguments arguments) {
    QString result = text;
    int index = 0;
    for (const Value& argument : arguments) {
        const QString placeholder = "{" + QString::number(index++) + "}";
        result.replace(placeholder, argument.toText());
    }
    return result;
}

}  // namespace

void Logger::debug(const QString& text, Arguments arguments) const {
    log(LogLevel::Debug, text, arguments);
}
void Logger::info(const QString& text, Arguments arguments) const {
    log(LogLevel::Info, text, arguments);
}
void Logger::warn(const QString& text, Arguments arguments) const {
    log(LogLevel::Warn, text, arguments);
}
void Logger::error(const QString& text, Arguments arguments) const {
    log(LogLevel::Error, text, arguments);
}
void Logger::fatal(const QString& text, Arguments arguments) const {
    log(LogLevel::Fatal, text, arguments);
}

void Logger::log(LogLevel level, const QString& text, Arguments arguments) const {
    // Tested before the text is filled, so a dropped record costs no formatting.
    if (level < state().level) return;
    const LogRecord record{level, _name, filled(text, arguments)};
    if (level >= state().printed)
        std::fprintf(stderr, "[%s] %s: %s\n", levelNames[int(level)], qPrintable(_name),
                     record.message.toUtf8().constData());
    // A copy, since a target may add or remove targets while it is called, which would upset the
    // loop. One removed meanwhile still gets this record.
    const auto targets = state().targets;
    for (const auto& [id, target] : targets)
        target(record);
}

void Logger::setLevel(LogLevel level) {
    state().level = level;
}

LogLevel Logger::level() {
    return state().level;
}

std::optional<LogLevel> Logger::levelByName(const QString& name) {
    const auto* const found = std::find(std::begin(levelNames), std::end(levelNames), name);
    if (found == std::end(levelNames)) return std::nullopt;
    return LogLevel(found - std::begin(levelNames));
}

QString Logger::nameOf(LogLevel level) {
    return levelNames[int(level)];
}

int Logger::addTarget(Target target) {
    // Counts from 1 and does not go back on removal, so an old id cannot hit a newer target.
    const int id = ++state().lastTarget;
    state().targets.emplace(id, std::move(target));
    return id;
}

void Logger::removeTarget(int id) {
    state().targets.erase(id);
}

}  // namespace rt
