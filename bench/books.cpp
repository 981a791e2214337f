// What a book costs: the time from the tap on its tile to its drawn first page, the time for
// building each page of the school's books once it is loaded, and the memory that books leave
// behind. The app's delays and slides pass on a clock of its own and are not counted. Needs a
// display:
//     tools/with-display build/…/bench/books_bench [WIDTHxHEIGHT] [BOOKS]

#include "pupil/ways/Books.h"

#include "Memory.h"
#include "Times.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "pupil/tablet/Studio.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/SigningIn.h"

#include <QElapsedTimer>
#include <QGuiApplication>

namespace {

/// The app gives back its memory a moment after it has closed.
constexpr qint64 untilBookIsGone = 500;  // ms

class Reader {
public:
    explicit Reader(scripted::Tablet& tablet) : _tablet(tablet), _pupil(tablet.pupil) {
        ways::openAppAs(tablet);
        ways::openLibrary(_pupil);
        ways::downloadBook(_pupil, ways::KITE_BOOK);
    }

    void readFromTile() {
        _pupil.press(ways::Thing("bookBg").in(ways::bookTile(ways::KITE_BOOK)));
        _watch.start();
        _pupil.lift();
        if (!_pupil.pace().passUntil(ways::pageOnShow, scripted::Pupil::PATIENCE))
            _pupil.giveUp("the book does not open");
        // A whole frame, with the textures on their way to the graphics processor and back.
        rt::Screen::current().snapshot();
        starts.push_back(ms());
        leafThrough();
    }

    void read(const school::Book& book) {
        ways::openBookAtOnce(_tablet, book.id);
        leafThrough();
    }

    std::vector<double> starts, builds;
    std::pair<double, QString> slowest;

private:
    double ms() const { return double(_watch.nsecsElapsed()) / 1e6; }

    /// The first page comes last once more, to be measured too.
    void leafThrough() {
        orvel::SceneManagerPlugin& scenes =
            *ways::openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG);
        orvel::EventEmitterPlugin& bus = *ways::openedBook()->getPlugin(orvel::EVENT_EMITTER_PLG);
        bus.on(orvel::APP_SCENE_CHANGE_READY, _life, [this] { _watch.start(); });
        bus.on(orvel::APP_SCENE_SWITCH_TRANSITION_PLAY, _life, [&] {
            builds.push_back(ms());
            slowest = std::max(slowest, {builds.back(), scenes.curSceneData()->tid});
        });
        for (int next = 1; next <= scenes.sceneLength(); ++next) {
            scenes.gotoScene(next % scenes.sceneLength());
            ways::waitForPage(_pupil);
            rt::Screen::current().snapshot();
        }
        ways::closeBook(_pupil);
        _pupil.waitToTouch("libraryView/btnBack");
        _pupil.wait(untilBookIsGone);
        _tablet.server.clearRequests();
    }

    scripted::Tablet& _tablet;
    scripted::Pupil& _pupil;
    QElapsedTimer _watch;
    rt::Lifetime _life;
};

}  // namespace

int main(int argc, char** argv) {
    const QGuiApplication application(argc, argv);
    scripted::Studio studio(scripted::Studio::sizeOf(argc > 1 ? argv[1] : "2048x1536"));
    const int count = argc > 2 ? QByteArray(argv[2]).toInt() : 30;

    Reader reader(studio.tablet());
    MemoryGrowth memory;
    for (int opened = 1; opened <= count; ++opened) {
        reader.readFromTile();
        memory.endRound();
    }
    for (const school::Book& book : studio.tablet().server.school().curriculum.books)
        reader.read(book);
    tellTimes("to the drawn first page", reader.starts, figures::under(1000));
    tellTimes("building a loaded page", reader.builds, figures::under(50));
    figures::tell("the slowest page, " + reader.slowest.second, reader.slowest.first, "ms");
    memory.tell("books", figures::under(10));
    return figures::exitCode;
}
