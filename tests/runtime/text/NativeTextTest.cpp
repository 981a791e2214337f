/*
 * Checks how NativeText breaks, measures, aligns, formats and draws text, and how markup becomes
 * text with formats. The tests set up a text, often with textOf, and compare its lines, boxes or
 * formats by character index; the end of a range is not part of it. Formats and widths set after
 * the text apply to it as well, so a test can change them and measure again. The last test times
 * readHtml on broken markup.
 */
#include "runtime/base/Error.h"
#include "runtime/text/HtmlReader.h"
#include "runtime/text/NativeText.h"
#include "testing/Testing.h"

#include <cmath>
#include <ctime>

using namespace rt;

namespace {

NativeText textOf(const QString& content, double width) {
    NativeText text;
    TextFormat format;
    format.size = 20;
    text.setDefaultFormat(format);
    text.setWidth(width);
    text.setText(content);
    return text;
}

// Cuts the text at the positions that the lines report, so blanks and line breaks at the end of a
// line stay in the result.
QStringList linesOf(const NativeText& text) {
    QStringList lines;
    for (int i = 0; i < text.numLines(); ++i) {
        const LineMetrics line = text.lineMetrics(i);
        lines += text.text().mid(line.firstCharacter, line.length);
    }
    return lines;
}

/// The lowest row that has more than a trace of ink between two columns.
int lowestInk(const QImage& picture, double left, double right) {
    // Goes from the bottom up, in pixels of the picture. White is 255, and a grey of 230 or more
    // counts as a mere trace; -1 means no ink.
    for (int y = picture.height() - 1; y >= 0; --y)
        for (int x = int(left); x < int(right); ++x)
            if (qGray(picture.pixel(x, y)) < 230) return y;
    return -1;
}

}  // namespace

TEST(NativeText, WrapsBetweenWordsAndChineseCharacters) {
    EXPECT_EQ(linesOf(textOf("one elephant", 90)), QStringList({"one ", "elephant"}));
    EXPECT_EQ(linesOf(textOf(u"我们学习英语"_qs, 90)), QStringList({u"我们学习"_qs, u"英语"_qs}));
    EXPECT_EQ(linesOf(textOf(u"我们学English"_qs, 90)), QStringList({u"我们学"_qs, "English"}));
    EXPECT_EQ(linesOf(textOf("a\n\nb\n", 90)), QStringList({"a\n", "\n", "b\n", ""}));
    // Only a word that is wider than the box is cut.
    const QStringList cut = linesOf(textOf("hippopotamus", 90));
    EXPECT_EQ(cut.size(), 2);
    EXPECT_EQ(cut.join(""), "hippopotamus");
}

TEST(NativeText, ABlankThatKeepsThePlaceOfAPictureDoesNotHangOverTheEdge) {
    NativeText text = textOf("A big cat   sat", 100);
    TextFormat picture;
    picture.letterSpacing = 30;
    // Character 10 is the middle one of the three blanks. Widened by 30, it no longer fits the
    // first line and has to start the second.
    text.setFormat(picture, 10, 11);
    EXPECT_EQ(linesOf(text), QStringList({"A big cat ", "  sat"}));
    EXPECT_GT(text.characterBox(10)->width(), 30);
}

TEST(NativeText, MeasuresWithoutWrappingWhateverTheBox) {
    NativeText text = textOf(u"The quick brown fox 敏捷的狐狸"_qs, 10);
    text.wordWrap = false;
    const double width = text.textWidth();
    text.setWidth(2000);
    EXPECT_EQ(text.textWidth(), width);
    EXPECT_EQ(text.textHeight(), 23);

    // A box that is just as wide as its text does not wrap it.
    text.wordWrap = true;
    // The gutter is taken off on both sides, so this leaves exactly the measured width.
    text.setWidth(width + 2 * NativeText::gutter);
    EXPECT_EQ(text.numLines(), 1);
    EXPECT_EQ(textOf("", 100).textHeight(), 0);
    EXPECT_GT(textOf(" ", 100).textWidth(), 0);
}

TEST(NativeText, FindsEveryCharacterInItsBox) {
    for (const char* align : {"left", "center", "right", "justify"}) {
        NativeText text = textOf(u"Find the office 办公室\nin a file"_qs, 120);
        TextFormat format;
        format.align = align;
        text.setDefaultFormat(format);
        for (int i = 0; i < text.text().size(); ++i) {
            const auto box = text.characterBox(i);
            EXPECT_EQ(box.has_value(), text.text()[i] != u'\n');
            if (text.text()[i].isSpace()) continue;
            ASSERT_TRUE(box);
            EXPECT_EQ(text.characterAt(box->center()), i) << align;
            EXPECT_EQ(box->top(), text.lineMetrics(text.lineOfCharacter(i)).box.top());
        }
        // Past the text each call answers in its own way: no box, -1, or an error for a line that
        // does not exist.
        EXPECT_FALSE(text.characterBox(int(text.text().size())));
        EXPECT_EQ(text.characterAt({60, 500}), -1);
        EXPECT_EQ(text.lineOfCharacter(-1), -1);
        EXPECT_THROW(text.lineMetrics(text.numLines()), ArgumentError);
    }
}

TEST(NativeText, AlignsInsideTheGutter) {
    const auto edges = [](const QString& align) {
        NativeText text = textOf("word", 200);
        TextFormat format;
        format.align = align;
        text.setDefaultFormat(format);
        const QRectF box = text.lineMetrics(0).box;
        return std::pair(box.left(), 200 - box.right());
    };
    EXPECT_EQ(edges("left").first, 2);
    EXPECT_EQ(edges("right").second, 2);
    EXPECT_EQ(edges("center").first, edges("center").second);
}

TEST(NativeText, FormatsStayWithTheirCharacters) {
    NativeText text = textOf("red green blue", 200);
    TextFormat red, large;
    red.color = 0xFF0000;
    large.size = 40;
    // Red covers "red green" and the large size "green blue", so character 5 has both, 3 only the
    // colour and 10 only the size.
    text.setFormat(red, 0, 9);
    text.setFormat(large, 4, 14);
    text.setWidth(100);
    EXPECT_EQ(text.formatAt(5).color, 0xFF0000U);
    EXPECT_EQ(text.formatAt(5).size, 40);
    EXPECT_EQ(text.formatAt(3).size, 20);
    EXPECT_EQ(text.formatAt(10).color, 0U);

    // The new word is four characters longer, so the old character 4 is now 8 and the old 10 is
    // 14. The word takes over the format of what it replaces.
    text.replaceText(0, 3, "crimson");
    EXPECT_EQ(text.text(), "crimson green blue");
    EXPECT_EQ(text.formatAt(6).color, 0xFF0000U);
    EXPECT_EQ(text.formatAt(6).size, 20);
    EXPECT_EQ(text.formatAt(8).size, 40);
    EXPECT_EQ(text.formatAt(14).color, 0U);
}

TEST(NativeText, TheFirstCharacterOfALineOpensRoomBelowIt) {
    NativeText text = textOf("first line\nsecond line", 200);
    TextFormat leading;
    leading.leading = 50;
    text.setFormat(leading, 0, 1);
    EXPECT_EQ(text.lineMetrics(1).box.top(), text.lineMetrics(0).box.bottom() + 50);
    EXPECT_EQ(text.characterAt({10, text.lineMetrics(0).box.bottom() + 20}), -1);
    // The same leading on a later character of the line adds nothing: two lines of 23 and one gap
    // of 50 make 96.
    text.setFormat(leading, 3, 4);
    EXPECT_EQ(text.textHeight(), 2 * 23 + 50);
}

TEST(NativeText, ReadsTheTextBehindMarkup) {
    // A < that begins no complete tag stays as it was typed, and so does an unknown entity. A
    // closing p breaks the line only if something follows it, whereas a closing li does so even at
    // the end.
    const std::pair<QString, QString> cases[] = {
        {"Title: <br><p align='center'><b>Hello</b></p> world", "Title: \nHello\n world"},
        {"a<br/>b<BR >c\nd\r\ne", "a\nb\nc\nd\ne"},
        {"end</p>", "end"},
        {"&lt;b&gt; &amp;&quot;&apos;&#65;&#x4E2D; &unknown; A&B", u"<b> &\"'A中 &unknown; A&B"_qs},
        {"a&nbsp;b", u"a\u00A0b"_qs},
        {"1 < 2 <3 <_> <= x", "1 < 2 <3 <_> <= x"},
        {"<img src='http://x/y.png'><a href='event:3'>here</a><!-- <b> -->", "here"},
        {"<ul><li>one</li><li>two</li></ul>", u"\u2022 one\n\u2022 two\n"_qs},
        {"open <b", "open <b"},
        {"<font color=\"#FF0000", "<font color=\"#FF0000"},
    };
    for (const auto& [html, plain] : cases) {
        NativeText text;
        text.setHtml(html);
        EXPECT_EQ(text.text(), plain) << html;
    }
}

TEST(NativeText, ReadsTheFormatsOfMarkup) {
    NativeText text;
    // The tags b and i overlap instead of nesting: the i at index 2 is still bold, the j at 3 is
    // italic only. The line break is character 4, u is 5 and a is 6.
    text.setHtml(
        "<textformat leading='4' indent=\"9\"><p align=right>x<b>b<i>i</b>j</i></p></textformat>"
        "<font color='#960C0C' size='30' face='Quicksand' letterspacing='2'><u>u</u></font>"
        "<a href='event:7'>a</a>");
    ASSERT_EQ(text.text(), "xbij\nua");
    EXPECT_EQ(text.formatAt(0).align, "right");
    EXPECT_EQ(text.formatAt(0).leading, 4);
    EXPECT_EQ(text.formatAt(0).indent, 9);
    EXPECT_EQ(text.formatAt(2).bold, true);
    // Bold is unset here, which is not the same as set to false.
    EXPECT_EQ(text.formatAt(3).bold, std::nullopt);
    EXPECT_EQ(text.formatAt(3).italic, true);
    EXPECT_EQ(text.formatAt(5).color, 0x960C0CU);
    EXPECT_EQ(text.formatAt(5).size, 30);
    EXPECT_EQ(text.formatAt(5).font, "Quicksand");
    EXPECT_EQ(text.formatAt(5).letterSpacing, 2);
    EXPECT_EQ(text.formatAt(5).underline, true);
    EXPECT_EQ(text.formatAt(6).url, "event:7");
    EXPECT_EQ(text.formatAt(6).align, "left");
}

TEST(NativeText, AParagraphThatEndsTheTextOpensNoFurtherLine) {
    NativeText text;
    text.setHtml("<p align='center'>Title</p>");
    EXPECT_EQ(text.numLines(), 1);
    // The break that the closing tag stands for shows only now that text comes after it.
    text.replaceText(6, 6, "more");
    EXPECT_EQ(text.numLines(), 2);
}

TEST(NativeText, StandsOnOneSharpBaselineAtEveryScale) {
    for (const double scale : {0.625, 1.0, 1.375, 2.0}) {
        for (const double size : {20, 91}) {
            NativeText text = textOf(u"H国H中H"_qs, 600);
            TextFormat format;
            format.size = size;
            text.setDefaultFormat(format);
            QImage picture(int(600 * scale), int(120 * scale), QImage::Format_ARGB32_Premultiplied);
            picture.fill(Qt::white);
            picture.setDevicePixelRatio(scale);
            text.drawInto(picture);
            const double baseline = text.lineMetrics(0).box.top() + text.lineMetrics(0).ascent;
            // Only the letters H are measured, as they stand on the baseline; the Chinese
            // characters between them reach below it.
            for (const int letter : {0, 2, 4}) {
                const QRectF box = *text.characterBox(letter);
                // Boxes are in units of the text and ink is in pixels, hence the scale. Rows count
                // from 0, so a baseline at 27.5 pixels rounds to 28 and the lowest row with ink is
                // 27.
                EXPECT_EQ(lowestInk(picture, box.left() * scale, box.right() * scale),
                          std::round(baseline * scale) - 1)
                    << size << " x " << scale;
            }
        }
    }
}

TEST(HtmlReader, BrokenMarkupCostsNoMoreThanItsLength) {
    // Takes processor time rather than time on the clock, so other programs disturb it less.
    const auto cost = [](const QString& html) {
        const std::clock_t start = std::clock();
        readHtml(html);
        return std::clock() - start;
    };
    for (const QString piece : {"<a ", "<a", "<a x=\"<a y\" ", "<b>", "<b></i>", "&"}) {
        const std::clock_t brief = cost(piece.repeated(1000));
        // For 16 times the length, 64 times the time is allowed, plus 50 ms because brief may
        // measure as almost nothing. A quadratic reader would need about 256 times.
        EXPECT_LT(cost(piece.repeated(16'000)), 64 * brief + CLOCKS_PER_SEC / 20) << piece;
    }
    EXPECT_EQ(readHtml("1 <a <b x").text(), "1 <a <b x");
}
