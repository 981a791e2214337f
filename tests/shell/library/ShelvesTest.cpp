/*
 * Takes the library's shelves through downloads, updates, failures, covers and book codes in the
 * running app. The tests change the stock or set faults on the school's server, act as the pupil,
 * and then look at the tiles, the dialogs and the stored covers. The server's request counts show
 * whether a pack was fetched again or taken from what the tablet already had. Faults stay in force
 * until they are cleared, unless they are set for one request.
 */
#include "LibraryTest.h"
#include "pupil/ways/SigningIn.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/library/LibraryBookItem.h"

namespace {

using namespace ways;
using school::Fault;

class ShelvesTest : public LibraryTest {
protected:
    // Asks the asset manager for each id from 2 to 200 in turn, so the result is in rising order
    // and can be compared with a plain list. A cover with id 1 would not show up here.
    QList<int> storedCovers() {
        const auto& store = facade().proxy<LoadProxy>()->assetManager();
        QList<int> ids;
        for (int id = 2; id <= 200; ++id)
            if (store->isAvailable(QString("library_cover_%1").arg(id), "group_library_cover"))
                ids += id;
        return ids;
    }
};

TEST_F(ShelvesTest, ABookIsDownloadedOpenedAndLeftForThePageThatItStoodOn) {
    stockLibrary(tablet, 8);
    // Turned round, the eight books have the kite book on the second page, out of sight at first.
    std::ranges::reverse(server.school().curriculum.books);
    signInAtOnce(tablet);
    openLibrary(pupil);
    EXPECT_FALSE(pupil.sees(bookTile(KITE_BOOK)));
    downloadBook(pupil, KITE_BOOK);
    // A finished download must not open the book by itself, so some time is allowed for that to
    // show.
    pass(2000);
    EXPECT_FALSE(isInRun() || pupil.sees(ofKite("tipDownload")) ||
                 pupil.sees(ofKite("dlProgress")));

    openBookFromTile(pupil, KITE_BOOK);
    waitForPage(pupil, "LB_QAP_HOME_v2");
    closeBook(pupil);
    pupil.waitToTouch(ofKite("bookBg"));
    // A page holds six books, so two tiles on the screen mean the second page of eight: she is
    // back where the book stood.
    EXPECT_EQ(pupil.all(onScreen(Thing::of<LibraryBookItem>())).size(), 2u);
    EXPECT_EQ(downloadsOf(0) + downloadsOf(1), 2u);
}

TEST_F(ShelvesTest, AfterAFailedPackOnlyWhatIsMissingIsDownloaded) {
    enter();
    Fault fault = Fault::httpStatus(404);
    // The delay keeps the failing second pack back long enough to see the bar at 0.5, with one
    // pack of two there.
    fault.delayMs = 2000;
    server.setFault(packFile(1), fault);
    pupil.tap(ofKite("bookBg"));
    const auto bar = pupil.waitFor<shellui::SUProgressBar>(ofKite("dlProgress"));
    pupil.waitUntil("half is there", [&] { return bar->curtRatio() == 0.5; });
    EXPECT_FALSE(pupil.canTouch(ofKite("bookBg")));
    pupil.waitFor(Thing::text("下载出错了，请检查网络或者稍候重试。"));
    answerPanel(pupil);
    EXPECT_TRUE(pupil.sees(ofKite("tipDownload")));

    server.clearFaults();
    downloadBook(pupil, KITE_BOOK);
    // The first pack was asked for once in all, so the second try fetched only the one that had
    // failed.
    EXPECT_EQ(downloadsOf(0), 1u);
}

TEST_F(ShelvesTest, AnUpdatedBookIsNewUntilItIsOpenedFromItsTile) {
    enter();
    downloadBook(pupil, KITE_BOOK);
    // The second pack gets the first one's contents: still a proper pack, but a different file
    // from the stored one, which makes the book count as updated.
    server.files().put(packFile(1), server.files().read(packFile(0)).value());
    pupil.tap("btnBack");
    // A commit makes the app ask for the list again.
    facade().proxy<ServiceProxy>()->commitLibraryResult(
        rt::Value::object({{"book_id", KITE_BOOK_ID}}), [](const auto&) {});
    openLibrary(pupil);
    EXPECT_TRUE(pupil.sees(ofKite("tipUpdate")));
    downloadBook(pupil, KITE_BOOK);
    EXPECT_TRUE(pupil.sees(ofKite("tipNew")));
    // The unchanged first pack is not fetched again for the update.
    EXPECT_EQ(downloadsOf(0), 1u);

    openBookFromTile(pupil, KITE_BOOK);
    waitForPage(pupil);
    closeBook(pupil);
    pupil.waitToTouch(ofKite("bookBg"));
    EXPECT_FALSE(pupil.sees(ofKite("tipNew")));
}

TEST_F(ShelvesTest, AnUpdatedBookThatWasOpenBeforeHasItsNewPages) {
    enter();
    openBookFromTile(pupil, KITE_BOOK);
    closeBook(pupil);
    server.files().put(packFile(1), server.files().read(packFile(0)).value());
    school::Book& book = server.school().curriculum.books.front();
    // The page is edited in a copy, so the courseware value that the book had before stays as it
    // was.
    book.courseware = book.courseware.clone();
    book.pages().front().data.set("code", 42);
    pupil.tap("btnBack");
    showBookCode(tablet, {KITE_BOOK_ID});
    agreeToOpenBook(pupil);
    // The new code can come only from the new courseware, although the old pages were opened
    // earlier in the same run.
    EXPECT_EQ(waitForPage(pupil).rid, "42");
}

TEST_F(ShelvesTest, ABookThatCameForASmallScreenIsFetchedAnewForALargeOne) {
    enter();
    downloadBook(pupil, KITE_BOOK);
    // The app is closed before the pixels change and starts again on the same tablet. Opening from
    // the tile then has to succeed for the larger screen.
    close();
    screen.setPixels({1920, 1200});
    openApp(tablet);
    signIn(pupil, "20150001");
    openLibrary(pupil);
    openBookFromTile(pupil, KITE_BOOK);
    waitForPage(pupil);
}

TEST_F(ShelvesTest, ABookThatTheSchoolHasChangedMeanwhileIsOfferedAnewOnceItFails) {
    enter();
    downloadBook(pupil, KITE_BOOK);
    // The stored packs now fit neither the server's files nor the courseware, which also asks for
    // a new sound. Opening fails for that reason, and the tile must then offer the update.
    server.files().put(packFile(0), server.files().read(packFile(1)).value());
    school::Book& book = server.school().curriculum.books.front();
    book.courseware = book.courseware.clone();
    book.pages().front().data["preload"].append("new.mp3");
    pupil.tap(ofKite("bookBg"));
    pupil.waitFor(Thing::text("数据异常！"));
    answerPanel(pupil);
    pupil.waitFor(ofKite("tipUpdate"));
}

TEST_F(ShelvesTest, LeavingADownloadIsAskedAboutAndStopsItWithoutComplaint) {
    enter();
    // Eight seconds leave time for both questions while the first pack is still on its way. The
    // ten seconds further down go past its arrival, and the second pack must still not be asked
    // for.
    server.setFault(packFile(0), Fault::delay(8000));
    pupil.tap(ofKite("bookBg"));
    pupil.tap("btnBack");
    answerPanel(pupil, "noBtn");
    EXPECT_TRUE(pupil.sees(ofKite("dlProgress")));
    pupil.tap("btnBack");
    answerPanel(pupil, "okBtn");
    pass(10'000);
    EXPECT_TRUE(isInLobby(pupil));
    EXPECT_EQ(downloadsOf(1), 0u);
}

TEST_F(ShelvesTest, WithoutItsListOrItsCoursewareTheLibraryLeadsToTheLobby) {
    signInAtOnce(tablet);
    // Only the first request for the list is refused, so the library opens at the next try.
    server.setFault("/library_book_list", Fault::refuse("no").once());
    pupil.tap("library");
    answerPanel(pupil);
    waitForLobby(pupil);

    // The courseware is not needed for the download, only for opening, so the refusal shows at the
    // tap on the finished book.
    server.setFault("/library_book_json", Fault::refuse("no"));
    openLibrary(pupil);
    downloadBook(pupil, KITE_BOOK);
    pupil.tap(ofKite("bookBg"));
    answerPanel(pupil);
    waitForLobby(pupil);
}

TEST_F(ShelvesTest, OfTwoHundredBooksOnlyTheCoversNearHerPagesAreLoaded) {
    server.setFault("/9/1024x768/cover.png", Fault::httpStatus(404));
    enter(200);
    pupil.waitUntil("two pages of covers", [&] { return storedCovers().size() == 10; });
    pass(1000);
    // Two pages of six are books 1 to 12. Book 1 is not looked at by storedCovers() and the cover
    // of book 9 fails, which leaves these ten.
    EXPECT_EQ(storedCovers(), (QList{2, 3, 4, 5, 6, 7, 8, 10, 11, 12}));

    server.clearFaults();
    turnPage(pupil, Direction::Left);
    // The turn adds six covers for the next page and the one of book 9, now that its fault is
    // gone: 10 + 6 + 1 = 17.
    pupil.waitUntil("the next page and the missing one",
                    [&] { return storedCovers().size() == 17; });
    EXPECT_EQ(server.requests("/2/1024x768/cover.png").size(), 1u);
    const auto& store = facade().proxy<LoadProxy>()->assetManager();
    // The late cover must also reach the tile itself, not only the store.
    EXPECT_EQ(pupil.waitFor<rt::Image>(Thing("cover").in(bookTile("Book 9")))->texture(),
              store->getTexture("library_cover_9", "group_library_cover"));

    pupil.tap("btnBack");
    waitForLobby(pupil);
    EXPECT_TRUE(storedCovers().isEmpty());
}

TEST_F(ShelvesTest, ACodeDownloadsAndOpensItsBookAndLeadsBackToTheLobby) {
    signInAtOnce(tablet);
    // The unknown id 999 is passed over, so this counts as a code of one book.
    showBookCode(tablet, {KITE_BOOK_ID, 999});
    agreeToOpenBook(pupil);
    waitForPage(pupil, "LB_QAP_HOME_v2");
    closeBook(pupil);
    waitForLobby(pupil);

    // The book is on the tablet by now, so the question is about entering it, not about
    // downloading.
    showBookCode(tablet, {KITE_BOOK_ID});
    EXPECT_TRUE(pupil.sees(Thing::text("是否进入图书“The Yellow Kite”")));
}

TEST_F(ShelvesTest, ACodeOfSeveralBooksLeadsToTheShelvesAndOneOfNoneNowhere) {
    stockLibrary(tablet, 3);
    signInAtOnce(tablet);
    showBookCode(tablet, {999});
    EXPECT_TRUE(pupil.sees(Thing::text("没有找到对应图书！")));
    pupil.tap("confirmBtn");
    waitForLobby(pupil);

    // The names come in the order of the shelves, not in that of the code.
    showBookCode(tablet, {3, 2});
    EXPECT_TRUE(pupil.sees(Thing::text("你的图书: Book 2 Book 3")));
    pupil.tap("confirmBtn");
    pupil.waitToTouch(ofKite("bookBg"));
}

TEST_F(ShelvesTest, ACodeFindsABookThatTheSchoolHasJustGot) {
    enter();
    pupil.tap("btnBack");
    waitForLobby(pupil);
    // The app has already had its list with one book, so it must ask for the list again to know
    // the second.
    stockLibrary(tablet, 2);
    showBookCode(tablet, {2});
    EXPECT_TRUE(pupil.sees(Thing::textWith("是否开始下载")));
}

TEST_F(ShelvesTest, TheDialogClosesWhenItsDownloadIsLeftOrFails) {
    signInAtOnce(tablet);
    // A second pack that never comes holds the dialog at 50% until she leaves it.
    server.setFault(packFile(1), Fault::silence());
    showBookCode(tablet, {KITE_BOOK_ID});
    pupil.tap("okBtn");
    pupil.waitFor(Thing::text("下载图书资源中...50%"));
    pupil.tap("btnClose");
    answerPanel(pupil, "okBtn");
    waitForLobby(pupil);

    server.setFault(packFile(1), Fault::httpStatus(404));
    showBookCode(tablet, {KITE_BOOK_ID});
    pupil.tap("okBtn");
    answerPanel(pupil);
    waitForLobby(pupil);
    // The first pack outlived the download that she left, so the second dialog asked only for the
    // other one.
    EXPECT_EQ(downloadsOf(0), 1u);
}

}  // namespace
