/*
 * Handles picture books from both ends: the pupil's taps on shelves, dialogs and videos, and the
 * server's data that those screens show. Opening a book goes through downloadBook, which finds the
 * tile by turning pages, and ends when isInRun reports the host. haveWork and stockLibrary change
 * the school directly, so they belong before the screens that are to show the result.
 */
#include "pupil/ways/Library.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "runtime/base/Pcm.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/library/JumpToLibraryMdt.h"
#include "shell/library/LibraryBookItem.h"
#include "tools/voice/Voice.h"

using rt::Value;

namespace ways {

namespace {

constexpr int mostPages = 40;
const QPointF besideTheButtons(500, 200);

// Speaks the sentence with a synthetic voice, keeps it as a WAV among the account's works on the
// server, and answers its address and length. The time is in milliseconds: 2.5 seconds of speech
// give 2500.
Value recordingOf(Tablet& tablet, const QString& account, const QString& sentence) {
    const voice::Speech speech = voice::speak(sentence, voice::Voice::named("girl"));
    const rt::Pcm take{speech.samples, voice::RATE};
    const QString path = tablet.server.files().keepWork(account, take.toWav(), "wav");
    return Value::object(
        {{"url", tablet.server.httpsUrl(path)}, {"time", speech.seconds() * 1000}});
}

}  // namespace

void openLibrary(Pupil& pupil) {
    pupil.tap("library");
    pupil.waitToTouch("libraryView/btnBack");
}

Thing bookTile(const QString& name) {
    return onScreen(Thing::of<LibraryBookItem>())
        .where(name, [name](const rt::DisplayObject& tile) {
            return static_cast<const LibraryBookItem&>(tile).data()->name == name;
        });
}

void downloadBook(Pupil& pupil, const QString& name) {
    const Thing tile = bookTile(name);
    // The limit ends the search for a name that is on no page. The waitFor below then has to find
    // the tile, and reports the missing book.
    for (int page = 0; page < mostPages && !pupil.sees(tile); ++page)
        turnPage(pupil, Direction::Left);
    const LibraryBook::Ptr book = pupil.waitFor<LibraryBookItem>(tile)->data();
    // A book that is already on the tablet must not be tapped here, as that tap would open it.
    if (!book->needsDownload()) return;
    pupil.tap(Thing("bookBg").in(tile));
    // The condition holds the book itself and not its tile, so it does not depend on the view.
    pupil.waitUntil("the book is downloaded", [book] { return !book->needsDownload(); });
}

void openBookFromTile(Pupil& pupil, const QString& name) {
    downloadBook(pupil, name);
    // This is a second tap when downloadBook had to fetch the book: the first one downloads, this
    // one opens.
    pupil.tap(Thing("bookBg").in(bookTile(name)));
    pupil.waitUntil("the book opens", isInRun);
}

void showBookCode(Tablet& tablet, const std::vector<int>& bookIds) {
    const Value ids = Value::list(std::vector<Value>(bookIds.begin(), bookIds.end()));
    tablet.tell(NotificationName::POPUP, MdtSwitchContext::buildInstance(
                                             MdtClass::named(JumpToLibraryMdt::NAME), true, ids));
    tablet.pupil.waitFor("jumpToLibraryView");
    // The dialog shows this text until it has the library's data; its buttons mean nothing for
    // these books before that.
    tablet.pupil.waitUntilGone(Thing::text(JumpToLibraryMdt::MSG_INIT_LIBRARY_DATA));
}

void agreeToOpenBook(Pupil& pupil) {
    pupil.waitToTouch("jumpToLibraryView/okBtn");
    // The dialog asks about the download only for a book that needs it. The same okBtn answers
    // both questions, so the wait for the second question below keeps the last tap from landing on
    // the first.
    if (pupil.sees(Thing::textWith("是否开始下载"))) pupil.tap("jumpToLibraryView/okBtn");
    pupil.waitFor(Thing::textWith("是否进入图书"));
    pupil.tap("jumpToLibraryView/okBtn");
    pupil.waitUntil("the book opens", isInRun);
}

void haveWork(Tablet& tablet, const QString& module, const QString& account) {
    school::School& school = tablet.server.school();
    const Value sounds = Value::list({recordingOf(tablet, account, "I have a yellow kite."),
                                      recordingOf(tablet, account, "My kite can fly.")});
    school::BookResult& result = school.pupil(account)->bookResults[KITE_BOOK_ID];
    // The recordings go to the first page of the module, so the book must have at least one page
    // of it. The share key is filed under the module instead.
    result.pages[school.curriculum.book(KITE_BOOK_ID)->pagesOf(module).at(0).id()] =
        Value::object({{"mp3_urls", sounds}});
    result.shareKeys[module] = school::newToken();
}

void watchWork(Pupil& pupil, const QString& button) {
    pupil.tap(Thing(button).in(bookTile(KITE_BOOK)));
    pupil.waitFor("video");
}

void pressVideoButton(Pupil& pupil, const QString& button) {
    pupil.waitFor("workVideo");
    // btnLibClose stands for all the buttons here: if it is hidden, a tap on a bare spot of the
    // video comes first.
    if (!pupil.sees("btnLibClose")) pupil.tap(besideTheButtons);
    pupil.tap(button);
}

void stockLibrary(Tablet& tablet, int count) {
    school::Files& files = tablet.server.files();
    school::Curriculum& curriculum = tablet.server.school().curriculum;
    const auto coverOf = [](int id) {
        return QString("/app/dorvi/library/%1/1024x768/cover.png").arg(id);
    };
    const QByteArray cover = files.read(coverOf(KITE_BOOK_ID)).value();
    // A copy by value, taken before the list of books is replaced below. It serves as the pattern
    // for each further book.
    school::Book book = *curriculum.book(KITE_BOOK_ID);
    curriculum.books = {book};
    // The id of the pattern is also the loop counter. A count of 3 adds "Book 2" and "Book 3" to
    // the kite book, three in all; a count of 1 leaves the kite book alone. The kite book keeps
    // its id 301, so a count below that keeps the ids distinct.
    for (book.id = 2; book.id <= count; ++book.id) {
        book.name = QString("Book %1").arg(book.id);
        curriculum.books.push_back(book);
        // Each copy needs its own cover file, because the path is made from the id.
        files.put(coverOf(book.id), cover);
    }
}

}  // namespace ways
