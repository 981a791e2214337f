/*
 * Checks which face a character ends up being drawn with, by laying it out with Qt and asking its
 * first glyph run, so that the fallback for characters that a face lacks is included.
 */
#include "runtime/text/Fonts.h"
#include "runtime/text/TextFormat.h"
#include "testing/Testing.h"

#include <QGlyphRun>
#include <QRawFont>
#include <QTextLayout>

using namespace rt;

namespace {

/// The face that a character is really drawn with.
QString faceOf(const QString& character, const QString& font) {
    TextFormat format;
    format.font = font;
    QTextLayout layout(character, fonts::fontFor(format));
    layout.beginLayout();
    layout.createLine();
    layout.endLayout();
    return layout.glyphRuns().front().rawFont().familyName();
}

}  // namespace

TEST(Fonts, LeadFromTheNamesOfLayoutsToRealFaces) {
    EXPECT_EQ(faceOf("a", "Arial"), "Andika");
    EXPECT_EQ(faceOf("a", "COURIER new"), "Andika");
    EXPECT_EQ(faceOf("a", "Quicksand"), "Quicksand");
    // Whichever of these names is asked for, the Chinese character comes from the same face.
    for (const QString& font : {u"黑体"_qs, u"Heiti SC"_qs, u"Arial"_qs, u"Quicksand"_qs, u""_qs})
        EXPECT_EQ(faceOf(u"直"_qs, font), "Noto Sans CJK SC") << font;
}

TEST(Fonts, AMissingFaceGivesTheStandardOneAndOneWarning) {
    const testing_support::LogCapture log;
    EXPECT_EQ(faceOf("a", "No Such Face"), "Andika");
    EXPECT_EQ(faceOf("b", "No Such Face"), "Andika");
    EXPECT_EQ(log.lines.size(), 1);

    // Registering must override the fallback already found for this name. Names are matched
    // without regard to case.
    fonts::registerName("No Such Face", "Quicksand");
    EXPECT_TRUE(fonts::isRegistered("no such face"));
    EXPECT_EQ(faceOf("a", "No Such Face"), "Quicksand");
}
