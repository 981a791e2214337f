/*
 * Plays one book from start to end on a tablet and checks that its results survive a restart of
 * the app. Each activity starts from the book's home page and ends on the report page, and
 * leaveReport() brings the pupil home for the next one. The QR codes of the two recorded
 * activities are read off the screen, and their links are fetched over the network to count the
 * recordings. Those links are kept, because the second half compares them with what the restarted
 * app shows.
 */
#include "pupil/pages/Stories.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/SigningIn.h"
#include "testing/AppTest.h"
#include "testing/Scanned.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QRegularExpression>

namespace {

using namespace ways;

const QString HOME = "LB_QAP_HOME_v2", REPORT = "LB_REPORT_PAGE";

class WholeBookTest : public testing_support::AppTest {
protected:
    void openBook() {
        openAppAs(tablet);
        openLibrary(pupil);
        openBookFromTile(pupil, KITE_BOOK);
        waitForPage(pupil, HOME);
    }

    void play(const QString& tile) {
        orvel::SceneData& page = openActivity(pupil, tile);
        Playing::of(page.tid).way({tablet, pupil, page});
    }

    void leaveReport() {
        waitForPage(pupil, REPORT);
        pupil.tap("homePageBtn");
        waitForPage(pupil, HOME);
    }

    QString codeOnShow() {
        return testing_support::scanned(pupil.waitFor<rt::Image>("qrImage")->texture()->image());
    }

    /// As her parent's telephone would.
    QByteArray browse(const QUrl& address) {
        QNetworkAccessManager browser;
        const std::unique_ptr<QNetworkReply> reply(browser.get(QNetworkRequest(address)));
        // Has to come before waitUntil() lets the request proceed, or a certificate error would
        // end it.
        reply->ignoreSslErrors();
        EXPECT_TRUE(testing_support::waitUntil([&] { return reply->isFinished(); }));
        EXPECT_EQ(reply->error(), QNetworkReply::NoError) << qPrintable(address.toString());
        return reply->readAll();
    }

    /// How many recordings the page behind a link really plays.
    int recordingsAt(const QString& link) {
        static const QRegularExpression audio("<audio controls src=\"([^\"]+)\"");
        int count = 0;
        // The audio addresses may be relative, so they are resolved against the link. A body of
        // more than 1000 bytes adds 1 and a shorter one adds 0.
        for (const auto& match : audio.globalMatch(QString::fromUtf8(browse(link))))
            count += browse(QUrl(link).resolved(match.captured(1))).size() > 1000;
        return count;
    }
};

TEST_F(WholeBookTest, SheDoesEverythingInABookAndFindsItThereAgain) {
    openBook();
    // Both tiles stay out of reach until the story has been heard.
    EXPECT_FALSE(pupil.canTouch("record_view_1/icon") || pupil.canTouch("rebus_view_1/icon"));
    hearStory(pupil);

    openActivity(pupil, "record");
    readSentence(pupil);
    goToLastSentence(pupil);
    readSentence(pupil);
    pupil.tap("finishBtn");
    const QString reading = codeOnShow();
    // Two sentences were read, the one on show at the start and the last, hence two recordings.
    EXPECT_EQ(recordingsAt(reading), 2);
    leaveReport();

    for (const char* tile : {"mc", "wordlist"}) {
        play(tile);
        leaveReport();
    }
    play("rebus");
    const QString rebus = codeOnShow();
    EXPECT_NE(rebus, reading);
    leaveReport();
    play("nonfiction");
    closeBook(pupil);

    // What is checked from here on has to come from stored results, since nothing is played again.
    tablet.start();
    waitForLobby(pupil);
    openLibrary(pupil);
    openBookFromTile(pupil, KITE_BOOK);
    waitForPage(pupil, HOME);
    for (const QString tile : {"story", "wordlist", "mc", "record", "rebus", "nonfiction"})
        EXPECT_FALSE(pupil.find(tile + "_view_1/imgFoot")->filter()) << qPrintable(tile);
    for (const auto& [tile, link, recordings] :
         {std::tuple("record", reading, 2), {"rebus", rebus, 1}}) {
        pupil.tap(QString(tile) + "_view_1/imgShare");
        EXPECT_EQ(codeOnShow(), link);
        EXPECT_EQ(recordingsAt(link), recordings);
        leaveReport();
    }
}

}  // namespace
