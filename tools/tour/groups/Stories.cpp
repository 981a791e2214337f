/*
 * Goes through the curriculum's story books, skips those with no picture asked for, and has each
 * of the others opened, heard, looked at on its exercise pages and closed before the next.
 */
#include "pupil/pages/Stories.h"

#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

namespace {

void lookAtTheOtherPages(scripted::Pupil& pupil, const QString& pictures) {
    // The condition already steps on, so the page on show at the call gets no picture here.
    for (const orvel::SceneData* page = ways::pageOnShow(); (page = page->nextSceneData);) {
        if (!page->exercise || page->tid == "KJ_QAP_ST_v2") continue;
        ways::openedBook()->getPlugin(orvel::SCENE_HELPER_PLG)->requestGotoTargetScene(page->index);
        pupil.waitUntil("the page is turned", [&] { return ways::pageOnShow() == page; });
        pupil.wait(1000);
        // A group index of 0 ends the name in "-1".
        pupil.look(pictures + page->tid + '-' + QString::number(page->groupIndex() + 1));
    }
}

}  // namespace

TOUR(Stories, "story-") {
    ways::signInAtOnce(tablet);
    for (const school::Book& book : tablet.server.school().curriculum.books) {
        const QString pictures = QString("story-%1-").arg(book.id);
        if (!book.isStory() || !pupil.isAskedFor(pictures)) continue;
        ways::openBookAtOnce(tablet, book.id);
        pupil.look(pictures + "home");
        ways::hearStory(pupil, pictures + "page");
        lookAtTheOtherPages(pupil, pictures);
        ways::closeBook(pupil);
    }
}
