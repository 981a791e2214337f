/*
 * Follows a library book through the shell: opening it at a given page, leaving it, keeping its
 * results and coping with broken content. The fixture opens the app and holds a private copy of
 * the book's JSON, which the tests alter and then either start directly or have the server
 * deliver. Alterations have to precede the delivery, because the JSON is written out at that
 * moment.
 */
#include "pupil/ways/Books.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "pupil/ways/SigningIn.h"
#include "runtime/base/Directories.h"
#include "testing/AppTest.h"

using rt::Value;

namespace {

constexpr int bookId = ways::KITE_BOOK_ID;

class BookInShellTest : public testing_support::AppTest {
protected:
    BookInShellTest() {
        // Cloned so that later changes stay out of the fetched book.
        ways::openAppAs(tablet);
        courseware = ways::fetchBook(tablet, bookId).clone();
    }

    // Returns a handle into courseware, so setting or removing something in the result changes the
    // book itself.
    Value pages() const { return courseware["data"]["classes"].at(0)["pages"]; }
    /// All media stay, but no family plays them.
    void makePagesPlain() {
        for (const Value& page : pages().items())
            page["params"].set("module", "PLAIN");
    }
    static QString zipPath() {
        return rt::directoryPath(rt::Directory::ApplicationStorage) + "/library_package/301.bin";
    }
    // Expects the library on show with the book downloaded, and ends in the library again, so it
    // can be repeated. The cached JSON has to be dropped first, or the shell would not ask the
    // server for the altered one.
    void expectMessageAndWayBack() {
        ways::shell<ServiceProxy>().dirtyLibraryBookJsonCache(bookId);
        server.setFault("/library_book_json", school::Fault::content(courseware.toJson()));
        pupil.tap(Thing("bookBg").in(ways::bookTile(ways::KITE_BOOK)));
        pupil.waitFor(Thing::text("数据异常！"));
        ways::answerPanel(pupil);
        pupil.waitToTouch("libraryView/btnBack");
        EXPECT_FALSE(ways::isInRun());
    }

    Value courseware;
};

}  // namespace

TEST_F(BookInShellTest, OpensAtAnyPageAndClosesByWayOfTheFirst) {
    makePagesPlain();
    ways::startBook(bookId, courseware, 2);
    EXPECT_EQ(ways::waitForPage(pupil).exercise->id, pages().at(2)["code"].toInt());
    ways::closePage(pupil);

    pupil.tap("exit_bookmodule_btn");
    EXPECT_TRUE(pupil.comesTrue([&] { return pupil.sees(Thing::text("确认退出？")); }));
    // Declining the question has to leave the page open; closeBook() then goes through with it.
    ways::answerPanel(pupil, "noBtn");
    EXPECT_TRUE(ways::pageOnShow());
    ways::closeBook(pupil);
    ways::waitForLobby(pupil);
}

TEST_F(BookInShellTest, TheSchoolKeepsWhatWasFinished) {
    const school::BookPlace place = server.school().curriculum.findPages("LB_QAP_MC_v2").back();
    // The flag is set on the live answer without playing; closing the book is what carries it to
    // the school.
    ways::openPage(tablet, place).answer->isFinished = true;
    ways::closeBook(pupil);
    ways::waitForLobby(pupil);
    EXPECT_TRUE(ways::openPage(tablet, place).isFinished());
}

TEST_F(BookInShellTest, ABrokenBookLeadsBackToTheLibraryWithAMessage) {
    ways::openLibrary(pupil);
    ways::downloadBook(pupil, ways::KITE_BOOK);
    makePagesPlain();
    pages().at(0)["preload"].append("nowhere.mp3");
    expectMessageAndWayBack();

    // Only a damaged book is fetched again.
    rt::writeFile(zipPath(), "no zip");
    expectMessageAndWayBack();
    pupil.waitFor(Thing("tipDownload").in(ways::bookTile(ways::KITE_BOOK)));
    ways::downloadBook(pupil, ways::KITE_BOOK);

    pages().at(1).remove("params");
    expectMessageAndWayBack();
}
