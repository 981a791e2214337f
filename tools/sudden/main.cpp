// Kills the app while a pupil works in it, and has her look for her work in the next one. This
// program keeps the school and the tablet's storage; the app lives in a second start of it.

#include "pupil/tablet/Desk.h"
#include "pupil/tablet/Studio.h"
#include "sudden/Chore.h"

#include <QCommandLineParser>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QProcess>
#include <QRandomGenerator>
#include <QTimer>

#include <cstdio>

namespace {

constexpr int killsOnATablet = 4;

/// The arguments are those that Lives::live() gives.
int beTheApp(const QStringList& arguments) {
    const Chore chore = Chore::all().at(arguments[0].toUInt());
    scripted::Studio studio({1024, 768});
    scripted::Desk::sitDown();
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

/// The lives of the app at one chore, on a tablet that outlives them.
class Lives {
public:
    explicit Lives(size_t chore) : _chore(chore) {}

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
        app.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        _desk.runApp(app, {QString::number(_chore), QString::number(saved())});
        takeReports();
        const bool hasCrashed = app.exitStatus() == QProcess::CrashExit;
        if (hasCrashed ? !isKilled : app.exitCode() != 0) throw rt::Error("the app has failed");
        return hasCrashed;
    }

    size_t saved() const { return _stepTimes.size(); }
    /// In real ms.
    const std::vector<int>& stepTimes() const { return _stepTimes; }

private:
    const size_t _chore;
    scripted::Desk _desk;
    std::vector<int> _stepTimes;
};

void kill(size_t chore, int times, QRandomGenerator& chance) {
    const QString name = Chore::all()[chore].name;
    const std::vector<int> stepTimes = [&] {
        Lives undisturbed(chore);
        undisturbed.live();
        return undisturbed.stepTimes();
    }();
    while (times > 0) {
        Lives lives(chore);
        for (int i = 0; i < killsOnATablet && times > 0 && lives.saved() < stepTimes.size(); ++i) {
            const size_t step = std::min(lives.saved() + chance.bounded(2), stepTimes.size() - 1);
            const Moment moment{step, chance.bounded(stepTimes[step] + 1)};
            if (!lives.live(moment)) break;
            --times;
            std::printf("%s: killed %d ms into step %zu, with %zu saved\n", qPrintable(name),
                        moment.ms, step, lives.saved());
            std::fflush(stdout);
        }
        lives.live();
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (qEnvironmentVariableIsEmpty("KIDORA_LOG")) qputenv("KIDORA_LOG", "fatal");
    QGuiApplication application(argc, argv);
    if (const auto arguments = scripted::Desk::appArguments()) return beTheApp(*arguments);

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
