// What a run of the exercise player costs: the time until its first exercise is drawn, the time for
// each further one, and the memory that runs leave behind. The app's delays and slides pass on a
// clock of its own and are not counted. Needs a display:
//     tools/with-display build/…/bench/player_bench [WIDTHxHEIGHT] [RUNS]

#include "Memory.h"
#include "Times.h"
#include "praxo/common/ExerciseController.h"
#include "pupil/exercises/Exercises.h"
#include "pupil/tablet/Studio.h"
#include "pupil/ways/Lobby.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/subapp/SubAppMdt.h"

#include <QElapsedTimer>
#include <QGuiApplication>

namespace {

constexpr qint64 patience = 10'000;  // ms on the app's clock

/// Runs from the moment at which the host puts up the loading bar.
class Stopwatch : public rt::Mediator, public QElapsedTimer {
public:
    Stopwatch() : Mediator("Stopwatch") {}
    QStringList listNotificationInterests() const override {
        return {NotificationName::SHOW_LOADING};
    }
    void handleNotification(const rt::Notification&) override { start(); }
    double ms() const { return double(nsecsElapsed()) / 1e6; }
};

/// The queue position of the exercise that is built; -1 between two.
int builtExercise() {
    const auto player = std::dynamic_pointer_cast<praxo::LearningBaseApp>(
        KidoraFacade::getInstance().mediator<SubAppMdt>()->currentApp());
    const auto controller =
        std::dynamic_pointer_cast<praxo::ExerciseController>(player->controller());
    const bool isBuilt =
        controller && controller->moduleSkin() && controller->moduleSkin()->visible();
    return isBuilt ? player->status().curtExeIndex() : -1;
}

class Runs {
public:
    explicit Runs(scripted::Tablet& tablet) : _tablet(tablet), _pupil(tablet.pupil) {
        ways::signInAtOnce(tablet);
        KidoraFacade::getInstance().registerMediator(_watch);
    }

    void play(const school::Package& package) {
        _tablet.server.school().pupil("20150001")->results.clear();
        ways::startPractice(_tablet, package.id);
        waitUntilBuilt(0);
        // A whole frame, with the textures on their way to the graphics processor and back.
        rt::Screen::current().snapshot();
        starts.push_back(_watch->ms());
        for (int next = 1; next <= std::ssize(package.exercises); ++next) {
            ways::answerExercise(_tablet, ways::Attempt::Right);
            ways::goOn(_pupil);
            if (next == std::ssize(package.exercises)) break;
            _tablet.server.clearRequests();
            _watch->start();
            waitUntilBuilt(next);
            // Only her clock waits for a batch of the log that happens to go out meanwhile.
            if (_tablet.server.requests().empty()) nexts.push_back(_watch->ms());
            rt::Screen::current().snapshot();
        }
        ways::closeReport(_pupil);
        ways::waitForLobby(_pupil);
        _pupil.wait(3000);  // the player's assets stay for two seconds
        _tablet.server.clearRequests();
    }

    std::vector<double> starts, nexts;

private:
    void waitUntilBuilt(int index) {
        if (builtExercise() == index) _pupil.giveUp("the exercise came before the watch ran");
        if (!_pupil.pace().passUntil([index] { return builtExercise() == index; }, patience))
            _pupil.giveUp("the exercise does not come");
    }

    scripted::Tablet& _tablet;
    scripted::Pupil& _pupil;
    std::shared_ptr<Stopwatch> _watch = std::make_shared<Stopwatch>();
};

}  // namespace

int main(int argc, char** argv) {
    const QGuiApplication application(argc, argv);
    scripted::Studio studio(scripted::Studio::sizeOf(argc > 1 ? argv[1] : "2048x1536"));
    const int count = argc > 2 ? QByteArray(argv[2]).toInt() : 30;
    const school::Curriculum& curriculum = studio.tablet().server.school().curriculum;
    const QStringList styles{"kids", "teens", "vorizeviz"};

    Runs runs(studio.tablet());
    MemoryGrowth memory;
    for (int run = 1; run <= count; ++run) {
        runs.play(*curriculum.find("IM4_IA_VAIM", styles[run % styles.size()]).package);
        memory.endRound();
    }
    tellTimes("to the drawn first exercise", runs.starts, figures::under(500));
    tellTimes("to the built next exercise", runs.nexts, figures::under(40));
    memory.tell("runs", figures::under(10));
    return figures::exitCode;
}
