/*
 * Writes messages to Qt's debug output, or in the derived class passes them with their arguments
 * to rt::Logger.
 */
#include "orvel/plugins/log/LoggerPlugin.h"

#include <QtDebug>

namespace orvel {

void LoggerPlugin::log(rt::LogLevel level, const QString& text, Arguments) {
    // Indexed by the number of the level, so the order must follow rt::LogLevel.
    static const char* const openings[] = {"Debug", "Info", "Warn", "Error", "Error"};
    qDebug("[%s %s ]", openings[int(level)], qUtf8Printable(text));
}

void VantuLoggerPlugin::log(rt::LogLevel level, const QString& text, Arguments arguments) {
    rt::Logger("").log(level, text, arguments);
}

}  // namespace orvel
