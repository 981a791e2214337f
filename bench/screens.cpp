// What the app takes of a machine without a graphics card: the share of a core for the lobby that
// is left alone, and the most resident memory on its heaviest screens, which a pupil visits one
// after another. The school that serves the app and the pupil's voice are in other processes; only
// her script and the curriculum that she takes her answers from count with the app. Needs a
// display:
//     tools/with-display build/…/bench/screens_bench [lobby | WIDTHxHEIGHT]…

#include "Memory.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "pupil/Throat.h"
#include "pupil/exercises/Exercises.h"
#include "pupil/tablet/Desk.h"
#include "pupil/tablet/Studio.h"
#include "pupil/ways/Books.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Parents.h"
#include "pupil/ways/SigningIn.h"
#include "pupil/ways/Videos.h"
#include "runtime/app/Window.h"

#include <QGuiApplication>
#include <QProcess>
#include <QTimer>

#include <ctime>

namespace {

// Milliseconds.
constexpr qint64 entrance = 4000;
constexpr qint64 leftAlone = 15'000;

constexpr QSize usualWindow(1280, 800);
const figures::Limit mostMegabytes = figures::under(350);

// Runs this program again with other arguments and gives what it printed. Waits without a limit; a
// process that does not finish, or ends with a code other than 0, becomes an error that carries
// its standard error.
QByteArray ownOutput(const QStringList& arguments) {
    QProcess process;
    process.start(QCoreApplication::applicationFilePath(), arguments);
    if (!process.waitForFinished(-1) || process.exitCode() != 0)
        throw rt::Error(process.readAllStandardError());
    return process.readAllStandardOutput();
}

// Takes the place of scripted::throat in the app's process, so that the memory for making speech
// belongs to a short-lived one. The bytes are 16-bit samples from say(): 6 bytes become 3 samples.
voice::Samples sayElsewhere(const QString& text, const QString& voiceName) {
    const QByteArray bytes = ownOutput({"--say", text, voiceName});
    const auto* first = reinterpret_cast<const qint16*>(bytes.constData());
    return {first, first + bytes.size() / 2};
}

// Writes the bare samples, without a header or length, so nothing else may go to standard output
// here. Gives 1 when not all could be written, which ownOutput() turns into an error.
int say(const QString& text, const QString& voiceName) {
    const voice::Samples samples = scripted::throat(text, voiceName);
    return std::fwrite(samples.data(), sizeof(qint16), samples.size(), stdout) != samples.size();
}

// The app with its window, and the pupil who goes through it on a clock set by hand. beTheApp()
// uses one of the two public ways for each process: the first measures processor time in step with
// real time, the second peak memory while frames are skipped.
class Visits {
public:
    explicit Visits(QSize pixels) : _screen(pixels) {
        scripted::Desk::sitDown();
        scripted::throat = sayElsewhere;
        _window.show();
    }

    void leaveLobbyAlone() {
        ways::openApp(_tablet);
        tellIdleShare("a guest's lobby");
        ways::openAppAs(_tablet);
        tellIdleShare("a pupil's lobby");
    }

    void goToHeavyScreens() {
        drawNowAndThen();
        // The order matters: the web page is reached through the login, before she signs in. What
        // earlier screens still hold counts in later figures.
        visit("a web page", &Visits::openWebPage);
        visit("the lobby", &Visits::signIn);
        visit("the library", &Visits::openLibrary);
        visit("every page of the books", &Visits::readBooks);
        visit("every kind of exercise", &Visits::openExercises);
        visit("a video", &Visits::watchVideo);
    }

private:
    /// Her clock keeps in step with real time here, frame by frame.
    void tellIdleShare(const QString& lobby) {
        _pupil.wait(entrance);
        // Whole milliseconds, used for the timer and the clock alike, so that rounding does not
        // set them apart: 60 frames per second would give 16.
        const int frameMs = 1000 / _screen.frameRate();
        qint64 passed = 0;
        QEventLoop loop;
        QTimer frames;
        frames.callOnTimeout([&] {
            _clock.advance(frameMs);
            if ((passed += frameMs) >= leftAlone) loop.quit();
        });
        frames.start(frameMs);
        // Taken after the entrance, so that only the idle loop is charged. std::clock() counts the
        // processor time of the process: 1,500 ms while 15,000 ms pass would be 10 %.
        const std::clock_t start = std::clock();
        loop.exec();
        const double ms = 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC;
        figures::tell(lobby + " left alone, of one core", 100 * ms / double(passed), "%",
                      figures::under(15));
    }

    // Resets the peak first, so that the figure is the most during this visit, not during an
    // earlier and heavier one.
    void visit(const QString& name, void (Visits::*way)()) {
        forgetPeakMemory();
        (this->*way)();
        figures::tell(atThisSize(name), peakMegabytes(), "MB", mostMegabytes);
    }

    QString atThisSize(const QString& name) const {
        const QSize size = _screen.pixels();
        return QString("%1 x %2: %3").arg(size.width()).arg(size.height()).arg(name);
    }

    /// She hurries through more frames than a machine can draw. Enough of them are drawn to meet
    /// the moments when one screen slides over another.
    void drawNowAndThen() {
        // During look() every frame is drawn and the count stands still; of the others, every
        // eighth is drawn.
        _screen.stage()->on(rt::events::ENTER_FRAME, _life, [this, frame = 0]() mutable {
            _screen.setRendering(_isLooking || ++frame % 8 == 0);
        });
    }

    void look(qint64 ms = 200) {
        _isLooking = true;
        _pupil.wait(ms);
        _isLooking = false;
    }

    void openWebPage() {
        ways::openApp(_tablet);
        look();
        ways::openLogin(_pupil);
        ways::turnToParents(_pupil);
        ways::openAuthorizePage(_pupil, "btnQQLogin");
        look(2000);
        // Taken before the page is closed, while the browser's processes still count.
        figures::tell(atThisSize("a web page with the browser's processes"),
                      FamilyMemory().megabytes(), "MB", mostMegabytes);
        _pupil.tap("webViewUI/btnClose");
    }

    void signIn() {
        ways::openAppAs(_tablet);
        look(2500);
    }

    void openLibrary() {
        ways::openLibrary(_pupil);
        look();
        _pupil.tap("libraryView/btnBack");
        ways::waitForLobby(_pupil);
    }

    void readBooks() {
        for (const school::Book& book : _tablet.server.school().curriculum.books) {
            ways::openBookAtOnce(_tablet, book.id);
            auto& scenes = *ways::openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG);
            for (int next = 1; next <= scenes.sceneLength(); ++next) {
                // With three scenes this goes to 1, 2 and 0: the first scene comes last, and the
                // remainder keeps the index below sceneLength().
                scenes.gotoScene(next % scenes.sceneLength());
                ways::waitForPage(_pupil);
                look();
            }
            ways::closeBook(_pupil);
        }
    }

    void openExercises() {
        for (const QString& controller : ways::builtControllers()) {
            const auto lessons = ways::lessonsOf(_tablet.server.school().curriculum, controller);
            if (lessons.empty()) continue;
            const school::Place& place = lessons.front().place;
            // A practice of this one exercise, so that a single goOn() leads to the report.
            ways::startPractice(_tablet, place.package->id, {place.exercise->id});
            ways::waitForExercise(_pupil);
            look();
            ways::answerExercise(_pupil, ways::Attempt::Right);
            look();
            ways::goOn(_pupil);
            ways::closeReport(_pupil);
        }
    }

    void watchVideo() {
        ways::openVideos(_pupil);
        ways::selectVideo(_pupil, 2);
        ways::downloadVideo(_pupil);
        ways::startVideo(_pupil);
        look(4000);
    }

    bool _isLooking = false;
    // The order of the members counts: the window takes the screen and the tablet the clock, so
    // these come first. _life is last and so the first to go, before the screen on whose stage it
    // holds a handler.
    rt::ManualClock _clock;
    rt::Screen _screen;
    rt::Window _window{_screen, "Kidora"};
    scripted::Tablet _tablet{_clock};
    scripted::Pupil& _pupil = _tablet.pupil;
    rt::Lifetime _life;
};

int beTheApp(const QString& part) {
    if (part == "lobby")
        Visits(usualWindow).leaveLobbyAlone();
    else
        Visits(scripted::Studio::sizeOf(part)).goToHeavyScreens();
    return figures::exitCode;
}

/// Each part has an app and a school of its own, so that none inherits another's memory or work.
bool keepsLimits(const QString& part) {
    QProcess app;
    app.setProcessChannelMode(QProcess::ForwardedChannels);
    scripted::Desk().runApp(app, {part});
    // A crash fails the part too; exitCode() means something only after a normal exit.
    return app.exitStatus() == QProcess::NormalExit && app.exitCode() == 0;
}

}  // namespace

int main(int argc, char** argv) {
    // Comes before QGuiApplication, as a process that only speaks needs no display.
    if (argc == 4 && QByteArray(argv[1]) == "--say") return say(argv[2], argv[3]);
    const QGuiApplication application(argc, argv);
    // Holds a value only in the app's process, where the first argument names the part. The
    // process started by hand goes on and runs one app for each part.
    if (const auto arguments = scripted::Desk::appArguments()) return beTheApp(arguments->value(0));
    QStringList parts = application.arguments().mid(1);
    if (parts.isEmpty()) parts = {"lobby", "1024x768", "1280x800", "2048x1536"};
    // A part that misses a limit does not keep the later ones from running.
    for (const QString& part : parts)
        if (!keepsLimits(part)) figures::exitCode = 1;
    return figures::exitCode;
}
