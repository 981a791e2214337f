/*
 * Pictures the library: its shelves, downloads, books opened by a code and the film of a pupil's
 * work. Faults set on the server hold a download or make a film fail at the moment wanted, and
 * have to be set before the tap that sends the request.
 */
#include "pupil/ways/Library.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(Library, "library-shelves", "library-download", "library-leave") {
    haveWork(tablet, "LB_QAP_ST_v2");
    signInAtOnce(tablet);
    openLibrary(pupil);
    pupil.look("library-shelves");

    // Silences the book's last pack in both sizes, so the download hangs whichever one the app
    // asks for. A pack with the id 12 would match "12_1x.bin" and "12_2x.bin".
    const school::Book& book = *tablet.server.school().curriculum.book(KITE_BOOK_ID);
    tablet.server.setFault(QString::number(book.packs.back().id) + "_1x.bin",
                           school::Fault::silence());
    tablet.server.setFault(QString::number(book.packs.back().id) + "_2x.bin",
                           school::Fault::silence());
    pupil.tap(Thing("bookBg").in(bookTile(KITE_BOOK)));
    pupil.wait(500);
    pupil.look("library-download");
    pupil.tap("btnBack");
    pupil.look("library-leave");
}

TOUR(EmptyLibrary, "library-empty") {
    tablet.server.school().curriculum.books.clear();
    signInAtOnce(tablet);
    openLibrary(pupil);
    pupil.look("library-empty");
}

TOUR(BookCode, "library-code") {
    signInAtOnce(tablet);
    showBookCode(tablet, {KITE_BOOK_ID});
    pupil.look("library-code-download");
    // Set after the panel is pictured and before the tap that loads, so that the half-way mark can
    // be seen.
    tablet.server.setFault(".bin", school::Fault::delay(3000));
    pupil.tap("okBtn");
    pupil.waitFor(Thing::textWith("50%"));
    pupil.look("library-code-loading");
    pupil.waitToTouch("okBtn");
    pupil.look("library-code-open");
    pupil.tap("noBtn");

    // Two ids bring a choice of books, and the empty list below stands for a code that is not
    // known.
    showBookCode(tablet, {KITE_BOOK_ID, tablet.server.school().curriculum.books.back().id});
    pupil.look("library-code-books");
    showBookCode(tablet, {});
    pupil.look("library-code-unknown");
}

TOUR(WorkVideo, "library-video") {
    haveWork(tablet, "LB_QAP_ST_v2");
    signInAtOnce(tablet);
    openLibrary(pupil);
    watchWork(pupil);
    pupil.wait(1500);
    // The film runs in real time, so on a busy machine it may have ended by now.
    if (pupil.sees("btnLibPlay")) pupil.tap("btnLibPlay");
    pressVideoButton(pupil, "btnLibPause");
    pupil.look("library-video");
    pupil.tap("btnLibShare");
    pupil.look("library-video-share");
    // A tap at a bare point puts the share view away, so that the close button can be reached.
    pupil.tap(QPointF(100, 400));
    pupil.tap("btnLibClose");

    // From here on films are answered with 404, so playing the work again gives the message waited
    // for.
    tablet.server.setFault(".mp4", school::Fault::httpStatus(404));
    pupil.tap("mcRecord");
    pupil.waitFor(Thing::text("视频文件未找到！"));
    pupil.tap(QPointF(100, 400));
    pupil.look("library-video-missing");
}
