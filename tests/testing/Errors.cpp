/*
 * Listens to the runtime's log from before main() and keeps each uncaught error until a test takes
 * it.
 */
#include "testing/Errors.h"

#include "runtime/base/Logger.h"

#include <utility>

namespace testing_support {

namespace {

QStringList errors;

// Stands below the list because statics of one file are built in order, and the target writes into
// it.
[[maybe_unused]] const int target = rt::Logger::addTarget([](const rt::LogRecord& record) {
    if (record.logger == "runtime" && record.message.startsWith("uncaught error"))
        errors += record.message;
});

}  // namespace

bool hasErrors() {
    return !errors.isEmpty();
}

QStringList takeErrors() {
    // Hands the errors over and leaves the list empty, so that they do not count against the test
    // any more.
    return std::exchange(errors, {});
}

}  // namespace testing_support
