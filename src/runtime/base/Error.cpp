/*
 * Runs callbacks so that a std::exception from one ends in the log and then in a replaceable
 * handler, not in the caller.
 */
#include "runtime/base/Error.h"

#include "runtime/base/Logger.h"

namespace rt {

namespace {

std::function<void(const std::exception&)>& uncaughtErrorHandler() {
    static std::function<void(const std::exception&)> handler;
    return handler;
}

}  // namespace

void deliver(const std::function<void()>& handler) {
    static const Logger log("runtime");
    try {
        handler();
    } catch (const std::exception& error) {
        log.error("uncaught error: {0}", {QString::fromUtf8(error.what())});
        if (!uncaughtErrorHandler()) return;
        try {
            // A failure of the handler itself is only logged; handing it to the same handler again
            // could go on without end.
            uncaughtErrorHandler()(error);
        } catch (const std::exception& second) {
            log.error("the handler of uncaught errors failed: {0}",
                      {QString::fromUtf8(second.what())});
        }
    }
}

void setUncaughtErrorHandler(std::function<void(const std::exception&)> handler) {
    uncaughtErrorHandler() = std::move(handler);
}

}  // namespace rt
