/*
 * Opens a book at a page and pictures the questions asked on leaving the page and the book, then
 * starts the same book with an empty object for the message that brings.
 */
#include "pupil/ways/Books.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

TOUR(Books, "book-") {
    ways::signInAtOnce(tablet);
    const school::BookPlace place =
        tablet.server.school().curriculum.findPages("LB_QAP_MC_v2").back();
    ways::openPage(tablet, place);
    pupil.tap("exit_bookmodule_btn");
    pupil.look("book-leave-page");
    // No keeps the page open, so that closePage has one to leave.
    pupil.tap("exit_panel/noBtn");
    ways::closePage(pupil);
    pupil.tap("exit_bookmodule_btn");
    pupil.look("book-quit");
    ways::answerPanel(pupil, "noBtn");
    ways::closeBook(pupil);

    ways::startBook(place.book->id, rt::Value::object());
    pupil.waitToTouch("msgUI/confirmBtn");
    pupil.look("book-broken");
}
