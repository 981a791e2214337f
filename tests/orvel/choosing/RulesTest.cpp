/*
 * Checks the rules behind the choosing pages without a display: cutting a text into groups,
 * joining and scattering puzzle halves, and hiding and finding words in a grid. Where chance plays
 * a part, an rt::FixedRandom is held for the whole test so that the outcome can be repeated. The
 * grid keeps its selection between taps, so the order of the cells tapped matters.
 */
#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseParser.h"
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/Jigsaw.h"
#include "orvel/sceneBehaviors/findAndMatch/WordGrid.h"
#include "runtime/base/Random.h"

#include <QLineF>
#include <gtest/gtest.h>

namespace {

using orvel::findAndMatch::WordGrid;

// Returns the result of the last tap only; without cells it is an empty Tap.
WordGrid::Tap tapAll(WordGrid& grid, const WordGrid::Cells& cells) {
    WordGrid::Tap last{};
    for (const QPoint cell : cells)
        last = grid.tap(cell);
    return last;
}

TEST(ClickAndChooseParserTest, CutsAtGapsAndTags) {
    orvel::clickAndChoose::ClickAndChooseParser parser;
    // The tags come as entities and leave no trace in the characters, and neither does the marked
    // word. A gap is filled with six w.
    parser.parse("I &lt;b&gt;do&lt;/b&gt; ______$@here$@ it");
    QStringList groups;
    for (const auto& group : parser.groups())
        groups << QString::number(group->type) + group->lastBlock()->characters();
    EXPECT_EQ(groups.join('|').toStdString(), "0I do |1wwwwww|1wwwwww|2|0 it");
}

TEST(JigsawTest, HalvesJoinOnlySideBySide) {
    // Each offset is the distance between the two middles. At 28 the right half begins at 0.5,
    // just past the left one's middle, and joins; at 27 it begins at -0.5 and does not. At 82 it
    // begins at 54.5, clear of the left one's edge at 41. Up or down, 56 is still accepted and 57
    // is not.
    const std::vector<std::pair<QPointF, bool>> cases{{{41, 0}, true},   {{27, 0}, false},
                                                      {{28, -56}, true}, {{82, 0}, false},
                                                      {{41, 57}, false}, {{-41, 0}, false}};
    const QRectF left(-41, -55, 82, 110), right(-27.5, -55, 55, 110);
    for (const auto& [apart, joins] : cases)
        EXPECT_EQ(orvel::completePuzzlesAndMatch::lieJoined(left, right.translated(apart)), joins)
            << apart.x() << ", " << apart.y();
}

TEST(JigsawTest, NoHalfIsBuriedInThePool) {
    const rt::FixedRandom chance;
    const QRectF room(68, 68, 344, 354);
    for (int round = 0; round < 100; ++round) {
        const auto places = orvel::completePuzzlesAndMatch::scatteredPlaces(room, 8);
        for (size_t i = 0; i < 8; ++i) {
            ASSERT_TRUE(room.contains(places.at(i)));
            // Compares each pair once. The distance has to exceed 82, the width of the left half
            // in the test above.
            for (size_t k = 0; k < i; ++k)
                ASSERT_GT(QLineF(places[i], places[k]).length(), 82);
        }
    }
}

TEST(WordGridTest, LongWordsAlwaysFindAPlaceAndImpossibleOnesAreLeftOut) {
    const rt::FixedRandom chance;
    WordGrid grid;
    for (int round = 0; round < 300; ++round) {
        // Four of the six are hidden. Crocodile with nine letters and hot dog with its space
        // differ from the rest, which have eight letters each. The grid is reused, so filling it
        // has to clear the round before.
        grid.fill({"elephant", "crocodile", "umbrella", "hot dog", "hospital", "computer"});
        ASSERT_EQ(grid.hidden().size(), 4u);
        for (const auto& [word, cells] : grid.hidden()) {
            ASSERT_FALSE(grid.isComplete());
            const auto found = tapAll(grid, cells).found;
            ASSERT_TRUE(found && found->word == word);
        }
        ASSERT_TRUE(grid.isComplete());
    }
}

TEST(WordGridTest, ARunStaysStraight) {
    const rt::FixedRandom chance;
    struct Case {
        WordGrid::Cells taps, selection;
        int click;
    };
    // A tap out of line or past a gap starts a new run with that cell. Tapping an end again takes
    // it out, and tapping inside keeps what lies before it. The selection is sorted, whatever the
    // order of the taps. The click counts on through such taps and begins again at 1 with the
    // ninth.
    const std::vector<Case> cases{
        {{{3, 3}, {4, 2}, {2, 4}}, {{2, 4}, {3, 3}, {4, 2}}, 3},
        {{{3, 3}, {3, 2}, {4, 2}}, {{4, 2}}, 1},
        {{{3, 3}, {5, 3}}, {{5, 3}}, 1},
        {{{1, 0}, {2, 0}, {3, 0}, {1, 0}}, {{2, 0}, {3, 0}}, 4},
        {{{1, 0}, {2, 0}, {3, 0}, {2, 0}}, {{1, 0}}, 4},
        {{{0, 0}, {0, 1}, {0, 2}, {0, 3}, {0, 4}, {0, 5}, {0, 6}, {0, 7}, {0, 1}}, {{0, 0}}, 1}};
    for (const Case& each : cases) {
        WordGrid grid;
        grid.fill({"WXYZ"});
        EXPECT_EQ(tapAll(grid, each.taps).click, each.click);
        EXPECT_EQ(grid.selection(), each.selection);
    }
}

TEST(WordGridTest, AWordIsReadForwardsBeforeBackwards) {
    // Without chance the words run down the first column, one below the other.
    const rt::FixedRandom none([] { return 0.0; });
    WordGrid grid;
    grid.fill({"pot", "top"});
    // These cells read top one way and pot the other, and both are hidden words, so the direction
    // of reading decides.
    EXPECT_EQ(tapAll(grid, grid.hidden()[1].cells).found.value().word, "top");
    grid.fill({"not", "on"});
    // The first two letters of not read no, which is not a word here, so the reverse is tried and
    // gives on.
    EXPECT_EQ(tapAll(grid, {{0, 0}, {0, 1}}).found.value().word, "on");
}

}  // namespace
