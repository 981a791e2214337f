/*
 * Plays a pupil who scans codes with the camera or from a photo, and checks both what she sees and
 * what the server is asked. The fixture signs her in, and each test sets what the camera sees
 * before or after the scanner opens. Besides the good path it covers a change of pupil, a tablet
 * without a camera and bad answers.
 */
#include "pupil/ways/Books.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Scanning.h"
#include "shell/scan/CheckQrCodeOperateCmd.h"
#include "testing/AppTest.h"

using namespace ways;
using school::Fault;

namespace {

class Scanner : public testing_support::AppTest {
protected:
    Scanner() { signInAtOnce(tablet); }
};

TEST_F(Scanner, TheCameraFindsABooksCodeAndTheBookOpens) {
    // The camera sees no code at first, so nothing is found before she leaves the app.
    pointCameraAt({});
    openScanner(pupil);
    pass(5000);
    pupil.goToBackground();
    pointCameraAt("https://school.example/book/301");
    pass(5000);
    EXPECT_TRUE(server.requests("/parse_qrcode").empty()) << "not while the app is away";
    // The code is taken away before she returns, or it would be scanned before she gets to the
    // album.
    pointCameraAt({});
    pupil.comeBack();

    pupil.tap("btnAlbum");
    pointCameraAt("https://school.example/book/301");
    pass(5000);
    EXPECT_TRUE(server.requests("/parse_qrcode").empty()) << "not while she is in the album";

    // Leaving the album starts the scan again, and the code is still in front of the camera.
    pupil.tap("取消");
    agreeToOpenBook(pupil);
    pupil.waitUntil("the book has a page", [] { return bool(pageOnShow()); });
    EXPECT_FALSE(pupil.sees("scanner"));
    // One request is enough, however long the code stays in view.
    ASSERT_EQ(server.requests("/parse_qrcode").size(), 1);
    EXPECT_FALSE(server.requests("/parse_qrcode")[0].fields.has("type"));
}

TEST_F(Scanner, TheNextPupilIsNotAskedAboutHerBook) {
    pointCameraAt("book/301");
    openScanner(pupil);
    pupil.waitFor("jumpToLibraryView");
    // Another pupil signs in while the question is open, so it has to vanish unanswered.
    signInAtOnce(tablet, "20150002");
    pupil.waitUntilGone("jumpToLibraryView");
}

TEST_F(Scanner, WithoutACameraTheAlbumStillWorks) {
    openScanner(pupil);
    // A photo without a code fails with a message, after which the scanner must still take another
    // photo.
    scanPhoto(pupil, photoOfCode({}));
    pupil.waitFor(Thing::text("解析图片失败！"));
    pupil.tap("确定");
    scanPhoto(pupil, photoOfCode("book/301"));
    pupil.waitFor(Thing::textWith(KITE_BOOK));
}

TEST_F(Scanner, WhateverTheServerSaysSheIsToldAndCanGoOn) {
    using Command = CheckQrCodeOperateCmd;
    const std::vector<std::pair<Fault, QString>> cases{
        {Fault(), Command::MSG_PARSE_QRCODE_INVALID},
        {Fault::content(R"({"type": "library_book", "book_ids": []})"), Command::MSG_NO_BOOKS},
        {Fault::refuse("no"), Command::MSG_PARSE_QRCODE_ERROR},
        {Fault::silence(), Command::MSG_PARSE_QRCODE_ERROR}};
    pointCameraAt("pupil/20150002");
    for (const auto& [fault, message] : cases) {
        server.setFault("/parse_qrcode", fault);
        openScanner(pupil);
        // The wait is long because a silent server is only noticed after some time.
        pupil.waitFor(Thing::text(message), 90'000);
        answerPanel(pupil);
        // Each round has to end in the lobby, where the next one opens the scanner again.
        waitForLobby(pupil);
    }
}

}  // namespace
