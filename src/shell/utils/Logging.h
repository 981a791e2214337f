#pragma once

#include <QString>

/// "debug" logs everything; "info", "warn", "error" and "fatal" log what is at least that serious.
/// Any other name counts as "error".
void loggingSetupLevel(const QString& level);
