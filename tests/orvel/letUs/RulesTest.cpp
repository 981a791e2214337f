/*
 * Checks the rules behind the counting and drawing pages by calling their static functions with
 * literal input. No page is opened, so the cases share no state and their order does not matter.
 * Colours, points and places are compared with exact expected values.
 */
#include "orvel/sceneBehaviors/letUsCount2/LetUsCount2Behavior.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/CountPointsView.h"
#include "orvel/sceneBehaviors/letUsDraw/PencilColor.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkMovieContainer.h"

#include <gtest/gtest.h>

namespace {

using namespace orvel;

TEST(CountingRulesTest, OnlyANameOfThreePiecesHasAGroup) {
    // The number between two dashes counts only among exactly three pieces. "-12-" passes because
    // its empty outer pieces count as pieces, while "a-2-b-c" has four.
    const std::map<QString, int> groups{{"armatures/mc-2-bee", 2},
                                        {"-12-", 12},
                                        {"mc-2", 0},
                                        {"a-2-b-c", 0},
                                        {"a-x-b", 0},
                                        {"", 0}};
    for (const auto& [name, group] : groups)
        EXPECT_EQ(letUsCount2::LetUsCount2Behavior::getIndexByArmatureName(name), group)
            << qPrintable(name);
}

TEST(CountingRulesTest, AStemGivesResultPointsAndColours) {
    struct Case {
        QString stem;
        int result;
        QString points, colors;
    };
    const QString usual = "red blue yellow green orange purple brown";
    // The sum ends at the first comma and trimmed colour names follow. A trailing comma gives no
    // colours instead of the usual seven. 5-2 crosses out the last two of five points, yet 2 - 5
    // leaves both points plain.
    for (const Case& one : std::vector<Case>{{"3 + 2", 5, "ooo++", usual},
                                             {"5-2, red ,sky-blue", 3, "oooxx", "red sky-blue"},
                                             {"1 + 1, sky-blue", 2, "o+", "sky-blue"},
                                             {"2 - 5,", -3, "oo", ""},
                                             {"7", 7, "", usual}}) {
        const auto sum = letUsCount3::Sum::of(one.stem);
        QString points;
        for (const auto look : letUsCount3::CountPointsView::pointsOf(sum))
            points += "o+x"[look];
        SCOPED_TRACE(qPrintable(one.stem));
        EXPECT_EQ(sum.result(), one.result);
        EXPECT_EQ(points, one.points);
        EXPECT_EQ(sum.colorNames.join(' '), one.colors);
    }
}

TEST(ColouringRulesTest, APencilWithoutAKnownNameTakesItsSlotsColour) {
    std::vector<quint32> paints;
    // Names are case-sensitive, so "Red" falls back to the fourth slot's colour. The empty entry
    // still uses up the fifth slot, and the list is filled up to eight.
    for (const auto& color : letUsDraw::PencilColor::listOf(" gold , voilet,violet,Red,,gray"))
        paints.push_back(color.main);
    EXPECT_EQ(paints, (std::vector<quint32>{0xCC9922, 0xC738D8, 0xC738D8, 0xFFEA33, 0xF27300,
                                            0xAEAEAE, 0x4B25A7, 0x12BBE4}));
}

TEST(ColouringRulesTest, AnOddCardGoesToTheLeftColumnAndTheLowerRow) {
    using Board = letUsDraw::SkMovieContainer;
    const QRectF board(182, 145, 660, 490);
    EXPECT_EQ(Board::placeInColumns(2, 5), QPointF(25, 490));
    EXPECT_EQ(Board::placeInColumns(3, 5), QPointF(869, 200));
    // Of five cards two stand above three. A lone card has x 447; the upper row ends 100 to its
    // right and the lower starts 200 to its left, so both rows are centred.
    EXPECT_EQ(Board::placeInRows(1, 5, board), QPointF(547, 260));
    EXPECT_EQ(Board::placeInRows(2, 5, board), QPointF(247, 435));
    EXPECT_EQ(Board::placeInRows(0, 1, board), QPointF(447, 320));
}

}  // namespace
