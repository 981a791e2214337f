/*
 * Checks QR pictures mostly by reading them back with a scanner, so the text has to survive the
 * round trip whatever the module layout. Size, border and colours are checked on the pixels, and
 * unusable text has to give a null texture.
 */
#include "clientlib/qrcode/QRCodeUtil.h"
#include "testing/Scanned.h"
#include "testing/Testing.h"

#include <set>

namespace {

using testing_support::scanned;

TEST(QRCodeUtil, AScannerReadsWhatWasWritten) {
    const QString address = "https://school.example/share/book/301?pupil=20150001";
    for (const auto level : {QRCodeUtil::Level::L, QRCodeUtil::Level::H}) {
        // The picture is not square and has no border, yet it must keep the requested size and
        // stay readable at both levels.
        const QImage picture = QRCodeUtil::createQRCodeBitMapData(
            address,
            {.width = 250, .height = 200, .errorCorrectionLevel = level, .borderWidth = 0});
        EXPECT_EQ(picture.size(), QSize(250, 200));
        EXPECT_EQ(scanned(picture), address);
    }
}

TEST(QRCodeUtil, AScannerReadsChinese) {
    for (const QString text : {"你好", "https://school.example/书", "é"})
        for (const char* charSet : {"UTF-8", "GB18030"})
            EXPECT_EQ(scanned(QRCodeUtil::createQRCodeBitMapData(
                          text, {.width = 200, .height = 200, .charSet = charSet})),
                      text);
}

TEST(QRCodeUtil, ABorderTakesThePlaceOfTheQuietZoneAndOnlyTwoColoursAreUsed) {
    const QImage picture = QRCodeUtil::createQRCodeBitMapData(
        "hello", {.width = 200, .height = 200, .codeColor = 0xFF9900, .fillColor = 0xFDF2DD});
    QRect dark;
    std::set<QRgb> colours;
    for (int y = 0; y < picture.height(); ++y) {
        for (int x = 0; x < picture.width(); ++x) {
            colours.insert(picture.pixel(x, y));
            // Uniting single pixels grows the rectangle into the bounds of all dark ones.
            if (picture.pixel(x, y) == 0xFFFF9900) dark |= QRect(x, y, 1, 1);
        }
    }
    // No border width is given, so 4 pixels apply on each side: the code fills 192 by 192 of the
    // 200.
    EXPECT_EQ(dark, picture.rect().adjusted(4, 4, -4, -4));
    EXPECT_THAT(colours, testing::ElementsAre(0xFFFDF2DD, 0xFFFF9900));
}

TEST(QRCodeUtil, AnEmptyOrEndlessTextGivesNoPicture) {
    const testing_support::LogCapture log;
    EXPECT_FALSE(QRCodeUtil::createQRCodeTexture("", {}));
    EXPECT_FALSE(QRCodeUtil::createQRCodeTexture(QString(9000, 'x'), {}));
    // One line for both calls together.
    EXPECT_EQ(log.lines.size(), 1);
}

}  // namespace
