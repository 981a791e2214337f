#pragma once

#include <QString>

#include <cmath>
#include <cstdio>
#include <optional>

/// How every benchmark tells its results. `tools/bench` shows the lines that begin with "| ".
namespace figures {

struct Limit {
    const char* relation;
    double bound;
    bool (*holds)(double value, double bound);
};

inline Limit under(double bound) {
    return {"under", bound, [](double value, double most) { return value < most; }};
}

inline Limit atLeast(double bound) {
    return {"at least", bound, [](double value, double least) { return value >= least; }};
}

/// What main() returns: 1 once a figure has missed its limit.
inline int exitCode = 0;

inline void fail(const QString& name, const QString& reason) {
    std::printf("| %-48s %s  MISSED\n", qPrintable(name), qPrintable(reason));
    exitCode = 1;
}

inline void tell(const QString& name, double value, const char* unit,
                 const std::optional<Limit>& limit = {}) {
    std::printf("| %-48s %9.*f %-2s", qPrintable(name), std::abs(value) < 1 ? 3 : 1, value, unit);
    if (limit) {
        const bool holds = limit->holds(value, limit->bound);
        std::printf("  %8s %4g %-2s  %s", limit->relation, limit->bound, unit,
                    holds ? "ok" : "MISSED");
        if (!holds) exitCode = 1;
    }
    std::printf("\n");
    std::fflush(stdout);
}

/// The counter in which a Google Benchmark states the limit for the time of one iteration.
constexpr const char* LIMIT_MS = "limit ms";

}  // namespace figures
