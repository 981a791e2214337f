/*
 * Sets the logger's threshold by name; an unknown name is itself logged as an error, then Error
 * applies.
 */
#include "shell/utils/Logging.h"

#include "runtime/base/Logger.h"

void loggingSetupLevel(const QString& level) {
    static const rt::Logger logger("KidoraStage");
    const std::optional<rt::LogLevel> known = rt::Logger::levelByName(level);
    if (!known) logger.error("unknown log level : " + level);
    rt::Logger::setLevel(known.value_or(rt::LogLevel::Error));
}
