// How long the app takes from the start of its process until the first page is drawn under the
// launch picture, step by step, and how much processor time and memory it has taken by then. Needs
// a display:
//     tools/with-display build/…/bench/start_bench [RUNS]

#include "Memory.h"
#include "Times.h"
#include "app/KidoraStage.h"
#include "runtime/app/Window.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"
#include "shell/constant/NotificationName.h"
#include "testing/AppFiles.h"

#include <QGuiApplication>
#include <QProcess>

#include <chrono>
#include <cstdio>
#include <ctime>
#include <map>
#include <vector>

namespace {

/// Milliseconds on a clock that all processes share.
double now() {
    using namespace std::chrono;
    // On Linux this clock counts from a point common to all processes, so the moments that the app
    // tells can be set against the start that measure() takes.
    return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count();
}

// Prints a line that measure() takes apart at its first "=", so a name must not contain one.
// Standard output is a pipe there; the flush sends each line off at once instead of leaving it in
// the buffer.
void tell(const char* name, double value) {
    std::printf("%s=%f\n", name, value);
    std::fflush(stdout);
}

/// Tells the moments of the start that only notifications show, and ends after the last one.
class StartWatch : public rt::Mediator {
public:
    StartWatch() : Mediator("StartWatch") {}
    QStringList listNotificationInterests() const override {
        return {NotificationName::CHECK_VERSION_FIRST_DONE,
                NotificationName::LOGO_DISPLAY_COMPLETE};
    }
    void handleNotification(const rt::Notification& notification) override {
        if (notification.name == NotificationName::CHECK_VERSION_FIRST_DONE)
            return tell("version check", now());
        tell("first page built", now());
        // The frame is drawn right after this event.
        rt::Screen::current().stage()->on(rt::events::ENTER_FRAME, _life, [] {
            rt::later([] {
                tell("first page drawn", now());
                // These two are amounts, not moments, and have to stay the last two lines in this
                // order: duration() and print() find them by their place.
                tell("processor ms", std::clock() * 1000.0 / CLOCKS_PER_SEC);
                tell("resident MB", residentMegabytes());
                QCoreApplication::quit();
            });
        });
    }
};

/// One start as main() makes it.
int startApp(int argc, char** argv) {
    // Told first, so that the time from the parent's start to this line is the cost of making the
    // process and loading its libraries.
    tell("process and libraries", now());
    const QGuiApplication application(argc, argv);
    rt::setDirectories(QString(argv[2]) + "/app", argv[2]);
    rt::trustCertificates(argv[3]);
    rt::Screen screen({1280, 800});
    rt::Window window(screen, "Kidora");
    window.show();
    tell("window and OpenGL", now());

    // Log messages that mark the end of a step. They are compared whole, so a reworded one drops
    // out and its time falls to the step told next.
    const std::map<QString, const char*> steps{
        {"assets_preload_base_cfg_done", "environment and database"},
        {"assets_preload_common_cfg_done", "courses and layouts"},
        {"assets_preload_common_ui_done", "sounds and pictures"}};
    const int target = rt::Logger::addTarget([&](const rt::LogRecord& record) {
        if (const auto step = steps.find(record.message); step != steps.end())
            tell(step->second, now());
    });
    const KidoraStage stage(screen);
    tell("launch picture and shell", now());
    KidoraFacade::getInstance().registerMediator(std::make_shared<StartWatch>());
    const int result = QGuiApplication::exec();
    // The target refers to steps, a local, and so must go before this function returns.
    rt::Logger::removeTarget(target);
    return result;
}

using Moments = std::vector<std::pair<QByteArray, double>>;

// Starts this program in its --app mode and gives the lines in the order told, after an entry
// without a name that holds the start.
Moments measure(const QString& program, const AppFiles& files, const QString& authority) {
    QProcess app;
    const double start = now();
    app.start(program, {"--app", files.folder(), authority});
    // Waiting this way keeps events going in this process, where main() also has the school that
    // the app talks to.
    while (app.state() != QProcess::NotRunning)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    Moments moments{{"", start}};
    for (const QByteArray& line : app.readAllStandardOutput().split('\n'))
        if (const qsizetype at = line.indexOf('='); at > 0)
            moments.emplace_back(line.left(at), line.mid(at + 1).toDouble());
    // The resident memory is told last, so a list that ends otherwise comes from an app that
    // stopped on its way.
    const bool isComplete = moments.back().first == "resident MB";
    if (!isComplete) throw rt::Error("the app did not start:\n" + app.readAllStandardError());
    return moments;
}

// The third entry from the end is the drawn first page, as processor time and memory follow it.
// With twelve entries that is index 9.
double duration(const Moments& moments) {
    return moments[moments.size() - 3].second - moments.front().second;
}

void print(const Moments& moments) {
    const size_t end = moments.size() - 2;
    const double whole = duration(moments);
    for (size_t i = 1; i < end; ++i) {
        // A step costs the time since the entry before it: told at 130 ms after one at 100 ms, it
        // cost 30 ms, or 5 % of a whole of 600 ms.
        const double cost = moments[i].second - moments[i - 1].second;
        std::printf("%-26s %6.0f ms %5.1f %%\n", moments[i].first.constData(), cost,
                    cost / whole * 100);
    }
    std::printf("%-26s %6.0f ms, %.0f ms of processor time, %.0f MB resident\n\n", "together",
                whole, moments[end].second, moments[end + 1].second);
}

}  // namespace

int main(int argc, char** argv) {
    // The process that measure() starts turns off here; going on, it would start further ones
    // itself. startApp() reads argv[2] and argv[3], hence argc > 3.
    if (argc > 3 && QByteArray(argv[1]) == "--app") return startApp(argc, argv);
    const QGuiApplication application(argc, argv);
    const school::SchoolServer server;
    rt::Value environment = server.environment();
    // startApp() learns its middle steps from log messages, so the level has to let them through.
    environment.set("logLevel", "info");
    const AppFiles files(environment);
    const int runs = argc > 1 ? QByteArray(argv[1]).toInt() : 3;
    std::vector<double> times;
    double megabytes = 0;
    for (int i = 0; i < runs; ++i) {
        const Moments moments =
            measure(QCoreApplication::applicationFilePath(), files, server.authority());
        print(moments);
        times.push_back(duration(moments));
        // Memory is judged by the run that took the most.
        megabytes = std::max(megabytes, moments.back().second);
    }
    tellTimes("to the drawn first page", times, figures::under(1000));
    figures::tell("resident by then", megabytes, "MB", figures::under(200));
    return figures::exitCode;
}
