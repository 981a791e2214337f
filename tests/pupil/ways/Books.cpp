/*
 * Opens books straight from the school, waits for their pages and leaves them. fetchBook()
 * downloads the packs and then the courseware, startBook() gives that to the loader, and
 * waitForPage() lets time pass until a page is ready. The page is looked up afresh in the app that
 * the host runs, so nothing about an open book is kept here.
 */
#include "pupil/ways/Books.h"

#include "orvel/core/OrvelAppWrapperView.h"
#include "orvel/data/exercise/Parsers.h"
#include "orvel/platform/library/LibraryPlugins.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/library/BookLoader.h"
#include "shell/subapp/RunConst.h"
#include "shell/subapp/SubAppMdt.h"

using rt::Value;

namespace ways {

namespace {

/// The engine puts its report pages in between.
int sceneIndexOf(const school::BookPlace& place) {
    // The app's own parser and provider build the scenes, so the index counts what they add. An id
    // that is not among them gives the number of scenes.
    orvel::LibraryExerciseDataProviderPlugin provider;
    provider.exerciseData = orvel::QuarnRootParser::parse(place.book->courseware)->course;
    const orvel::SceneDatas scenes = provider.createSceneDatasByExercises().scenes;
    const QString rid = QString::number(place.page.id());
    return int(std::ranges::find(scenes, rid, &orvel::SceneData::rid) - scenes.begin());
}

void download(Pupil& pupil, int packId) {
    // Empty while the download runs, then its outcome. The callbacks write to it by reference, so
    // they are bound to life, which ends with this function.
    std::optional<bool> isThere;
    const rt::Lifetime life;
    shell<LocalStorageProxy>().libraryDelegate().loadPack(
        packId, "", life.bind([&](qint64) { isThere = true; }), {},
        life.bind([&](const auto&...) { isThere = false; }));
    pupil.waitUntil("the download ends", [&] { return isThere.has_value(); });
    if (!*isThere) pupil.giveUp("the download failed");
}

}  // namespace

Value fetchBook(Tablet& tablet, int bookId) {
    const school::Book* book = tablet.server.school().curriculum.book(bookId);
    if (!book) tablet.pupil.giveUp(QString("the school has no book %1").arg(bookId));
    for (const school::Pack& pack : book->packs)
        download(tablet.pupil, pack.id);
    return ask(tablet, "the courseware", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getLibraryBookJson(bookId, done, onFail);
    });
}

void startBook(int bookId, const Value& courseware, const Value& firstScene) {
    BookLoader::run(bookId, courseware,
                    Value::object({{"source", RunSource::JUMP_TO_LIBRARY},
                                   {"appFirstSceneInitData", firstScene}}));
}

orvel::SceneData& openBookAtOnce(Tablet& tablet, int bookId, const Value& firstScene) {
    startBook(bookId, fetchBook(tablet, bookId), firstScene);
    return waitForPage(tablet.pupil);
}

orvel::SceneData& openPage(Tablet& tablet, const school::BookPlace& place) {
    // The index becomes firstScene, which startBook() passes on as appFirstSceneInitData.
    return openBookAtOnce(tablet, place.book->id, sceneIndexOf(place));
}

orvel::OrvelEntity* openedBook() {
    const auto host = KidoraFacade::getInstance().mediator<SubAppMdt>();
    // Any other app, or none, fails the cast and gives null.
    const auto view = std::dynamic_pointer_cast<orvel::OrvelAppWrapperView>(host->currentApp());
    return view ? view->appEntity() : nullptr;
}

orvel::SceneData* pageOnShow() {
    const auto* scenes = openedBook() ? openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG) : nullptr;
    return scenes && !scenes->isSwitchSceneLocking() ? scenes->curSceneData() : nullptr;
}

orvel::SceneData& waitForPage(Pupil& pupil, const QString& module) {
    pupil.waitUntil("a page is on show " + module, [&] {
        const orvel::SceneData* page = pageOnShow();
        // A page under a loading bar does not count yet.
        return page && (module.isEmpty() || page->tid == module) &&
               !pupil.sees(Thing::of<ProgressBar>());
    });
    return *pageOnShow();
}

void closePage(Pupil& pupil) {
    // Read before the tap, because the tap changes the page and this decides which question to
    // answer.
    const bool isFirst = waitForPage(pupil).index == 0;
    pupil.tap("exit_bookmodule_btn");
    if (isFirst) {
        answerPanel(pupil, "okBtn");
        return pupil.waitUntil("the book has gone", [] { return !isInRun(); });
    }
    if (pupil.sees("exit_panel")) pupil.tap("exit_panel/yesBtn");
    pupil.waitUntil("the first page is on show",
                    [] { return pageOnShow() && pageOnShow()->index == 0; });
}

void closeBook(Pupil& pupil) {
    // From index 3 the first closePage() ends at index 0 and the second leaves the book; at index
    // 0 one is enough.
    if (waitForPage(pupil).index > 0) closePage(pupil);
    closePage(pupil);
}

}  // namespace ways
