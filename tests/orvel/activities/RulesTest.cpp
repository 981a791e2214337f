/*
 * Checks rules that need no running page: the lyrics markup and its timing, blanks in sentences,
 * the arrangement of question and picture, and the colours and palettes. The tests are mostly
 * tables of input and expected result, run through the real classes in a loop. Lyrics are parsed
 * once and then asked for a place in time or for the HTML that belongs to such a place.
 */
#include "orvel/sceneBehaviors/aboutYou/Arrangement.h"
#include "orvel/sceneBehaviors/common/colouring/ColorConst.h"
#include "orvel/sceneBehaviors/common/colouring/LetsColorSceneLayoutHelper.h"
#include "orvel/sceneBehaviors/completeSentence/uiComponents/SentenceBox.h"
#include "orvel/sceneBehaviors/letUsChant/textEngine/Lyrics.h"
#include "runtime/base/Error.h"

#include <gtest/gtest.h>

namespace {

using namespace orvel;
using aboutYou::Arrangement;
using letUsChant::Lyrics;

/// "1000 Hello@1400 3000", or the parser's complaint.
std::string parsed(const QString& markup) {
    try {
        // Copied, because the Lyrics is a temporary that is gone after this statement.
        const Lyrics::Line line = Lyrics({markup}).lines().front();
        QStringList parts{QString::number(line.start)};
        for (size_t i = 0; i < line.times.size(); ++i)
            parts << line.units[qsizetype(i)] + '@' + QString::number(line.times[i]);
        // The end comes last without a unit, so a line with n units shows n + 2 times.
        return (parts << QString::number(line.end)).join(' ').toStdString();
    } catch (const rt::Error& error) {
        return error.what();
    }
}

TEST(LyricsTest, ALineHasItsTimesBeforeOrBehindItsUnits) {
    const char* const hello = "1000 Hello@1400 my friend@2200 3000";
    // Times are seconds, turned into milliseconds and cut: 1.9999 gives 1999, while abc and 1e99
    // give 0. Bars make one unit of several words. Hello world is two units and would need four
    // times, so its three are refused, and so is a bar that is not closed.
    const std::pair<const char*, const char*> lines[] = {
        {"[1.0,1.4,2.2,3.0]Hello |my friend|", hello},
        {"Hello |my friend| [1.0,1.4,2.2,3.0]", hello},
        {"[1.0, 1.4,2.2,3.0]Hello\t |my   friend|", hello},
        {"[1,2,3]|Hello|", "1000 Hello@2000 3000"},
        {"[abc,1.9999,1e99]Hi", "0 Hi@1999 0"},
        {"[1.5,2.0,2.5]2", "1500 2@2000 2500"},
        {"Hello [1,2,3] ", "1000 Hello@2000 3000"},
        {"[1,2,3]Hello world", "data is illegal"},
        {"Hello", "data is illegal"},
        {"[1,2,3,4]Hello |my friend", "sentence is illegal"}};
    for (const auto& [markup, expected] : lines)
        EXPECT_EQ(parsed(markup), expected) << markup;
}

TEST(LyricsTest, ThePlaceIsFoundFromAnyLine) {
    // A place is the line and the number of its units already begun. At 5500 the second line has
    // passed 4000 and 5000, which gives {1, 2}. A line's end still belongs to it: 3000 is {0, 2},
    // 3001 is {1, 0}.
    const Lyrics lyrics({"[1,1,2,3]a b", "[4,4,5,6]c d", "[7,7,8]e"});
    const std::pair<int, Lyrics::Place> moments[] = {{0, {0, 0}},    {1000, {0, 0}}, {1001, {0, 1}},
                                                     {3000, {0, 2}}, {3001, {1, 0}}, {5500, {1, 2}},
                                                     {8000, {2, 1}}, {8001, {3, 0}}};
    for (const auto& [time, place] : moments)
        for (int from = -1; from <= 3; ++from)
            EXPECT_EQ(lyrics.placeAt(time, from), place) << time << " from " << from;
}

TEST(LyricsTest, OnlyTheLineAndTheNextStandOutUntilAPause) {
    const Lyrics lyrics({"[1,1,2]a", "[3,3,4,5]b c", "[6,6,7]d", "[8,8,9]e"});
    QString html =
        R"(<font color="#D8D8D8"> a<br><br></font><font color="#FF0000"> b</font>)"
        R"(<font color="#000000"> c<br><br></font><font color="#000000"> d<br><br></font>)"
        R"(<font color="#D8D8D8"> e<br><br></font>)";
    EXPECT_EQ(lyrics.html({1, 1}, false), html);
    // replace alters html itself, so this has to stay the last comparison. In a pause the grey
    // lines turn black and the red unit stays red.
    EXPECT_EQ(lyrics.html({1, 1}, true), html.replace("#D8D8D8", "#000000"));
}

TEST(BlanksTest, TheyRunToTheNextBracketOfTheirLine) {
    using Sentence = completeSentence::TreatedSentence;
    // A blank is its start and the position behind its end, counted without the brackets: am is
    // {2, 4}. A bracket that closes at once does not end a blank, so the second one runs on to the
    // next. Across a line break, or with nothing inside, the brackets stay as text.
    const std::tuple<QString, QString, std::vector<Sentence::Blank>> sentences[] = {
        {"I [am] a [student]", "I am a student", {{2, 4}, {7, 14}}},
        {"a [] b] c", "a  b c", {{2, 4}}},
        {"a [b\nc] []", "a [b\nc] []", {}}};
    for (const auto& [marked, text, blanks] : sentences) {
        EXPECT_EQ(Sentence(marked).text, text);
        EXPECT_EQ(Sentence(marked).blanks, blanks);
    }
}

TEST(ArrangementTest, TheCodeAndThePictureShareThePage) {
    struct Case {
        QString explain;
        QSizeF picture;
        QRectF inBox, question, box;
    };
    // Both are relative to the picture's box. 1000 x 300 shrinks to the width of 575, hence 172.5
    // high and (515 - 172.5) / 2 = 171.25 down. 200 x 100 is not enlarged, only centred: (894 -
    // 200) / 2 = 347 and (240 - 100) / 2 = 70.
    const QRectF wide(0, 171.25, 575, 172.5), small(347, 70, 200, 100);
    // Question and box share 894 x 515 with 20 between them: 299 + 20 + 575 across, or 255 + 20 +
    // 240 down. An empty code gives the same as a 1.
    const Case cases[] = {
        {R"({"a":"1"})", {1000, 300}, wide, {0, 0, 299, 515}, {319, 0, 575, 515}},
        {"", {1000, 300}, wide, {0, 0, 299, 515}, {319, 0, 575, 515}},
        {R"({"a":"3","b":"0"})", {1000, 300}, wide, {595, 0, 299, 515}, {0, 0, 575, 515}},
        {R"({"a":"0"})", {200, 100}, small, {0, 0, 894, 255}, {0, 275, 894, 240}},
        {R"({"a":"2"})", {200, 100}, small, {0, 260, 894, 255}, {0, 0, 894, 240}}};
    for (const Case& page : cases) {
        SCOPED_TRACE(page.explain.toStdString());
        const Arrangement arrangement = Arrangement::of(page.explain);
        EXPECT_EQ(arrangement.fit(page.picture), page.inBox);
        EXPECT_EQ(arrangement.place(true, page.box.size()).question, page.question);
        EXPECT_EQ(arrangement.place(true, page.box.size()).picture, page.box);
    }
    // Without a question the picture is centred across the page: (894 - 430) / 2 = 232. Without a
    // picture size the question gets the whole page.
    EXPECT_EQ(Arrangement().place(false, QSizeF(430, 515)).picture.x(), 232);
    EXPECT_EQ(Arrangement().place(true, {}).question, QRectF(0, 0, 894, 515));
}

TEST(PaintsTest, NamesMatchExactlyAndPalettesShrinkWithTheirNumber) {
    EXPECT_EQ(ColorConst::getColorUintByName("indigo"), 0x12BBE4u);
    for (const char* name : {"Red", "red ", ""})
        EXPECT_EQ(ColorConst::getColorUintByName(name), 0u);

    // A row is the number of palettes, the x of the last one and the size step, which rises to 2
    // at four palettes and to 3 at six.
    const std::tuple<int, int, int> rows[] = {{1, 388, 1}, {3, 723, 1}, {4, 820, 2}, {5, 851, 2},
                                              {6, 884, 3}, {7, 907, 3}, {8, 1035, 3}};
    for (const auto& [count, lastX, size] : rows) {
        EXPECT_EQ(LetsColorSceneLayoutHelper(count).getPaletteX(count - 1), lastX);
        EXPECT_EQ(LetsColorSceneLayoutHelper(count).sizeStep(), size);
    }
}

}  // namespace
