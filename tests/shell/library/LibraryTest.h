/*
 * Prepares the library for its tests: enter() stocks the books before signing in and opening the
 * shelves, while the other helpers find parts of the kite book's tile and count the server's
 * requests for either of its packs.
 */
#pragma once

#include "pupil/ways/Books.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

class LibraryTest : public testing_support::AppTest {
protected:
    void enter(int books = 1) {
        ways::stockLibrary(tablet, books);
        ways::signInAtOnce(tablet);
        ways::openLibrary(pupil);
    }
    static Thing ofKite(const QString& part) {
        return Thing(part).in(ways::bookTile(ways::KITE_BOOK));
    }

    /// Of the kite book's two packs.
    QString packFile(int position) {
        const school::Book& book = *server.school().curriculum.book(ways::KITE_BOOK_ID);
        return school::bookPath(book.packs.at(size_t(position)).id, 1);
    }
    size_t downloadsOf(int position) { return server.requests(packFile(position)).size(); }
};
