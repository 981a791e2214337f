// Kills the app while a pupil works in it, and has her look for her work in the next one. This
// program keeps the school and the tablet's storage; the app lives in a second start of it.

#include "pupil/tablet/Studio.h"
#include "runtime/base/Directories.h"
#include "runtime/net/HttpClient.h"
#include "sudden/Chore.h"

#include <QCommandLineParser>
#include <QElapsedTimer>
#include <QEventLoop>
#include <QGuiApplication>
#include <QProcess>
#include <QRandomGenerator>
#include <QTimer>

#include <cstdio>

namespace {

constexpr int killsOnATablet = 4;

/// The arguments are those that Desk::live() gives.
int beTheApp(const QStringList& arguments) {
    const Chore chore = Chore::all().at(arguments[0].toUInt());
    scripted::Studio studio({1024, 768});
    rt::setDirectories(arguments[2] + "/app", arguments[2]);
    rt::trustCertificates(arguments[3]);
    try {
        chore.resume(studio.tablet(), arguments[1].toUInt(), [] {
            std::putchar('+');
            std::fflush(stdout);
        });
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}

/// So many ms after the app has started, or has saved that many things.
struct Moment {
    size_t saved;
    int ms;
};

/// A new tablet and its school, which outlive the app.
class Desk {
public:
    explicit Desk(size_t chore) : _chore(chore) {}

    /// One life of the app. Answers whether it was killed; throws rt::Error when it fails.
    bool live(std::optional<Moment> end = {}) {
        QProcess app;
        QTimer blow;
        bool isKilled = false;
        blow.callOnTimeout([&] {
            isKilled = true;
            app.kill();
        });
        QElapsedTimer time;
        const auto beginStep = [&] {
            time.start();
            if (end && saved() == end->saved) blow.start(end->ms);
        };
        const auto takeReports = [&] {
            for (auto count = app.readAllStandardOutput().count('+'); count > 0; --count) {
                _stepTimes.push_back(int(time.elapsed()));
                beginStep();
            }
        };
        QObject::connect(&app, &QProcess::readyReadStandardOutput, takeReports);
        beginStep();
        runToItsEnd(app);
        takeReports();
        const bool hasCrashed = app.exitStatus() == QProcess::CrashExit;
        if (hasCrashed ? !isKilled : app.exitCode() != 0) throw rt::Error("the app has failed");
        return hasCrashed;
    }

    size_t saved() const { return _stepTimes.size(); }
    /// In real ms.
    const std::vector<int>& stepTimes() const { return _stepTimes; }

private:
    void runToItsEnd(QProcess& app) const {
        // What is killed leaves its temporary folders behind.
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert("TMPDIR", _files.folder());
        app.setProcessEnvironment(environment);
        app.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        app.start(QCoreApplication::applicationFilePath(),
                  {"--app", QString::number(_chore), QString::number(saved()), _files.folder(),
                   _server.authority()});
        if (!app.waitForStarted()) throw rt::Error(app.errorString());
        QEventLoop loop;
        QObject::connect(&app, &QProcess::finished, &loop, &QEventLoop::quit);
        loop.exec();
    }

    const size_t _chore;
    /// It shows the day that the app's clock starts with.
    rt::ManualClock _clock;
    school::SchoolServer _server;
    AppFiles _files{_server.environment()};
    std::vector<int> _stepTimes;
};

void kill(size_t chore, int times, QRandomGenerator& chance) {
    const QString name = Chore::all()[chore].name;
    const std::vector<int> stepTimes = [&] {
        Desk undisturbed(chore);
        undisturbed.live();
        return undisturbed.stepTimes();
    }();
    while (times > 0) {
        Desk desk(chore);
        for (int i = 0; i < killsOnATablet && times > 0 && desk.saved() < stepTimes.size(); ++i) {
            const size_t step = std::min(desk.saved() + chance.bounded(2), stepTimes.size() - 1);
            const Moment moment{step, chance.bounded(stepTimes[step] + 1)};
            if (!desk.live(moment)) break;
            --times;
            std::printf("%s: killed %d ms into step %zu, with %zu saved\n", qPrintable(name),
                        moment.ms, step, desk.saved());
            std::fflush(stdout);
        }
        desk.live();
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (qEnvironmentVariableIsEmpty("KIDORA_LOG")) qputenv("KIDORA_LOG", "fatal");
    QGuiApplication application(argc, argv);
    if (application.arguments().value(1) == "--app")
        return beTheApp(application.arguments().mid(2));

    QCommandLineParser options;
    options.addOption({"kills", "How often the app is killed in each chore.", "N", "34"});
    options.addOption({"seed", "What the moments follow from.", "SEED", "1"});
    options.addPositionalArgument("chores", "homework, download, book; all when none", "[CHORE…]");
    options.addHelpOption();
    options.process(application);
    const QStringList wanted = options.positionalArguments();
    QRandomGenerator chance(options.value("seed").toUInt());
    int done = 0;
    try {
        for (size_t chore = 0; chore < Chore::all().size(); ++chore) {
            if (!wanted.isEmpty() && !wanted.contains(Chore::all()[chore].name)) continue;
            kill(chore, options.value("kills").toInt(), chance);
            ++done;
        }
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "FAILED: %s\n", error.what());
        return 1;
    }
    if (done == 0) options.showHelp(2);
    std::puts("The app started again each time, and all that it had saved was there.");
}
