/*
 * Checks the rules of the boards as plain calculations, without player or screen. Slots and gaps
 * are found from rectangles and points, and pairs are kept by index, so each case is a small table
 * of input and expected result.
 */
#include "praxo/board/Pairing.h"
#include "praxo/board/SlotBoard.h"
#include "praxo/sentenceRecorder/Insertion.h"

#include <gmock/gmock.h>

namespace {

using namespace praxo::board;
using praxo::sentenceRecorder::Insertion;

TEST(SlotUnderTest, TheNearestSlotTakesWhatLiesOverIt) {
    const std::vector<QPointF> column{{500, 100}, {500, 150}, {500, 200}};
    // Slots have the size of the tile, 300 by 60. At y 57 it covers 60 - 43 = 17 of the first
    // slot, more than the 16 demanded; at 56 exactly 16, which is too little. Across, 16 is enough
    // and 15 is not. Between two slots the nearer wins: 124 is 24 from the first and 26 from the
    // second.
    const std::pair<QPointF, std::optional<int>> cases[] = {
        {{500, 57}, 0},  {{500, 56}, {}},  {{500, 124}, 0}, {{500, 126}, 1},
        {{500, 243}, 2}, {{500, 244}, {}}, {{216, 150}, 1}, {{215, 150}, {}},
    };
    for (const auto& [corner, expected] : cases)
        EXPECT_EQ(slotUnder({corner, QSizeF(300, 60)}, column, {15, 16}), expected)
            << corner.x() << ", " << corner.y();
}

TEST(PairingTest, ANewPairFreesBothFormerPartners) {
    Pairing pairing(3);
    const auto join = [&](int first, int second) {
        pairing.pick({Pairing::Second, second});
        pairing.pick({Pairing::First, first});
    };
    // Joining 2 with 2 again must leave that pair as it is.
    for (const int index : {0, 1, 2, 2})
        join(index, index);
    EXPECT_TRUE(pairing.isComplete());
    // First 0 leaves second 0, and second 1 leaves first 1; both are then free, and the pick is
    // used up.
    join(0, 1);
    EXPECT_EQ(pairing.partnerOf({Pairing::Second, 1}), 0);
    EXPECT_FALSE(pairing.partnerOf({Pairing::First, 1}) || pairing.partnerOf({Pairing::Second, 0}));
    EXPECT_FALSE(pairing.isComplete() || pairing.isPicked({Pairing::First, 0}));
}

TEST(InsertionTest, FindsTheGapInTheRowThatIsNearestToTheWord) {
    std::vector<QRectF> line;  // three rows of two
    for (int i = 0; i < 6; ++i)
        line.emplace_back(100 * (i % 2), 60 * (i / 2), 100, 60);
    // Position 2 has two gaps: the end of the first row at (200, 0) and the start of the second at
    // (0, 60). The row nearest to the word decides, which changes between y 20 and 40. Above or
    // below all rows the outermost row counts.
    const struct {
        QPointF corner;
        int position;
        QPointF gap;
    } cases[] = {
        {{-40, -30}, 0, {0, 0}},   {{50, -30}, 1, {100, 0}},   {{400, 0}, 2, {200, 0}},
        {{-40, 20}, 0, {0, 0}},    {{-40, 40}, 2, {0, 60}},    {{50, 80}, 3, {100, 60}},
        {{400, 50}, 4, {200, 60}}, {{50, 110}, 5, {100, 120}}, {{50, 170}, 5, {100, 120}},
    };
    for (const auto& [corner, position, gap] : cases) {
        const Insertion found = Insertion::of({corner, QSizeF(100, 60)}, line);
        EXPECT_EQ(found.position, position) << corner.x() << ", " << corner.y();
        EXPECT_EQ(found.gap, gap) << corner.x() << ", " << corner.y();
    }
    EXPECT_EQ(Insertion::of({0, 0, 100, 60}, {}).position, 0);
}

}  // namespace
