#include "pupil/ways/Books.h"

#include "pupil/ways/Library.h"
#include "pupil/ways/Runs.h"
#include "restless/Place.h"

/// While the book loads.
PLACE(book_start) {
    ways::signInAtOnce(tablet);
    ways::startBook(ways::KITE_BOOK_ID, ways::fetchBook(tablet, ways::KITE_BOOK_ID));
}

/// With answers to commit and the exit panel open.
PLACE(book_end) {
    ways::signInAtOnce(tablet);
    const auto pages = tablet.server.school().curriculum.findPages("LB_QAP_MC_v2");
    ways::openPage(tablet, pages.back()).answer->isFinished = true;
    pupil.tap("exit_bookmodule_btn");
}

/// On any page of the picture books.
PLACE(story_books) {
    ways::signInAtOnce(tablet);
    std::vector<school::BookPlace> homes =
        tablet.server.school().curriculum.findPages("LB_QAP_HOME_v2");
    const school::Book& book = *homes[seed % homes.size()].book;
    const int pages = int(book.pages().size());
    ways::openBookAtOnce(tablet, book.id, int(seed / homes.size()) % pages);
}
