/*
 * Runs the registered benchmarks and tells their results as figures, whose exit code becomes the
 * program's. The Reporter first lets the console reporter print its own lines, then passes on each
 * run. A benchmark sets its limit through the LIMIT_MS counter; without it the time is only told.
 */
#include "Figures.h"

#include <QGuiApplication>
#include <benchmark/benchmark.h>

namespace {

/// Tells the time of an iteration as a figure, and an error as a miss.
class Reporter : public benchmark::ConsoleReporter {
public:
    Reporter() : ConsoleReporter(OO_None) {}

    void ReportRuns(const std::vector<Run>& runs) override {
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs)
            tell(run);
    }

private:
    static void tell(const Run& run) {
        const QString name =
            QString::fromStdString(run.run_name.function_name + " " + run.run_name.args);
        if (run.error_occurred)
            return figures::fail(name, QString::fromStdString(run.error_message));
        std::optional<figures::Limit> limit;
        if (run.counters.contains(figures::LIMIT_MS))
            limit = figures::under(run.counters.at(figures::LIMIT_MS));
        // The accumulated time is in seconds over all iterations: 0.5 s for 100 gives 5 ms.
        figures::tell(name, run.real_accumulated_time * 1e3 / double(run.iterations), "ms", limit);
    }
};

}  // namespace

int main(int argc, char** argv) {
    // Has to be set before the application is constructed, which chooses its platform then.
    if (qEnvironmentVariableIsEmpty("DISPLAY")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    benchmark::Initialize(&argc, argv);
    Reporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return figures::exitCode;
}
