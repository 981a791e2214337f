/*
 * Checks the rules behind several word exercises by calling them with small literal inputs: which
 * slots letter groups take, how a sentence is joined, how rows and cards are placed, and how a
 * finger stroke is read. The results are compared as whole values, so one misplaced letter or card
 * fails its test. Where chance could play a part, an rt::FixedRandom is held as a local for the
 * length of the test to keep the outcome repeatable.
 */
#include "orvel/sceneBehaviors/phonics/PhonicsLayout.h"
#include "orvel/sceneBehaviors/phonics/PhonicsWord.h"
#include "orvel/sceneBehaviors/pullApartWords/TouchPointAnalysts.h"
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudView.h"
#include "orvel/sceneBehaviors/segmentTheWord/Slots.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/UMSceneLayoutHelper.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/Sentence.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/QuestionContainer.h"
#include "runtime/base/Random.h"

#include <gtest/gtest.h>

#include <set>

namespace {

using namespace orvel::segmentTheWord;
using orvel::phonics::PhonicsLayout;
using orvel::phonics::PhonicsWord;
using Analysts = orvel::pullApartWords::TouchPointAnalysts;

std::vector<Offsets> groupsOf(const QStringList& texts) {
    std::vector<Offsets> groups;
    for (const QString& text : texts)
        groups.push_back(offsetsOf(text));
    return groups;
}

TEST(WordRulesTest, AGroupBeginsAtTheLowestFreeSlot) {
    // "c" takes slot 0, "a_e" takes 1 and 3 because its underscore leaves a gap, "k" drops into
    // that gap at 2, and "s" goes on at 4.
    EXPECT_EQ(correctStarts(groupsOf({"c", "a_e", "k", "s"})), Starts({0, 1, 2, 4}));
    // Without "k" slot 2 stays empty, so there is no answer. Below, "th" needs two neighbouring
    // slots, but "a_e" leaves only slot 1 free between its letters.
    EXPECT_FALSE(correctStarts(groupsOf({"c", "a_e"})));
    EXPECT_FALSE(correctStarts(groupsOf({"a_e", "th"})));
}

TEST(WordRulesTest, EveryScatterFillsEachSlotOnceAlsoWithInterleavedGaps) {
    const rt::FixedRandom seed;
    const auto groups = groupsOf({"a__e", "th", "i_e", "k", "sh"});
    std::set<Starts> seen;
    for (int round = 0; round < 200; ++round) {
        // insert() points at the stored element even when the arrangement was seen before, so
        // repeated ones are checked too.
        const Starts starts = *seen.insert(scatteredStarts(groups)).first;
        std::set<int> taken;
        for (size_t i = 0; i < groups.size(); ++i)
            for (const int offset : groups[i])
                taken.insert(starts[i] + offset);
        // The five groups have nine letters. Two letters on one slot would merge in the set and
        // leave it short of nine entries.
        ASSERT_EQ(taken, std::set({0, 1, 2, 3, 4, 5, 6, 7, 8}));
    }
    EXPECT_GT(seen.size(), 5u);
}

TEST(WordRulesTest, ASentenceHasNoBlanksBeforeItsPunctuation) {
    using namespace orvel::unscrambleTheSentence;
    EXPECT_EQ(sentenceOf(segmentsOf("i | have|3 |cats|&|dogs||, |Tom|–|\"yes\"|.")),
              "I have 3 cats & dogs, Tom – \"yes\".");
}

TEST(WordRulesTest, ALaterSlotFillsTheEndOfARow) {
    const rt::FixedRandom order([] { return 0.0; });
    const auto area = std::make_shared<orvel::unscrambleTheSentence::QuestionContainer>();
    for (const double width : {500, 500, 300, 1000}) {
        const auto slot = std::make_shared<plumo::SUContainer>();
        slot->setWidth(width);
        slot->setHeight(60);
        area->addChild(slot);
    }
    area->rearrange();
    QList<QPointF> places;
    for (const auto& slot : area->children())
        places << QPointF(slot->x(), slot->y());
    // Gaps are 12 across and 7 down. The second 500 would end at 1012 and opens a row at 67; the
    // 300 goes back to the first row at 500 + 12 and ends at 812; the 1000 gets its own row at
    // 134.
    EXPECT_EQ(places, QList<QPointF>({{0, 0}, {0, 67}, {512, 0}, {0, 134}}));
}

TEST(WordRulesTest, RowsShareTheHeightOfThePage) {
    using namespace orvel::unscrambleAndMatch;
    EXPECT_DOUBLE_EQ(UMSceneLayoutHelper(4).rowY(3), 532 - 150);
    EXPECT_DOUBLE_EQ(CMSceneLayoutHelper(3).rowY(2), 498 - 170);
    // A single row has no neighbour to keep a gap from, and seven are crowded: the gap must not
    // turn negative, or rows would overlap.
    for (const int count : {1, 2, 7}) {
        const UMSceneLayoutHelper rows(count);
        EXPECT_GE(rows.gap, 0);
        EXPECT_LE(rows.rowY(count - 1) + rows.itemHeight, rows.height + 0.001);
    }
}

TEST(WordRulesTest, TheShapeOfASwipe) {
    const struct {
        Analysts::Points points;
        bool isVertical, isHorizontal;
    } strokes[] = {
        {{{0, 0}, {10, 100}}, true, false},
        {{{0, 0}, {100, 10}}, false, true},
        {{{0, 0}, {100, 100}}, false, false},
        {{{5, 0}, {5, 50}, {5, 100}}, true, false},
        {{{5, 0}, {15, 50}, {5, 100}}, true, false},
        {{{5, 5}, {5, 5}}, false, true},
        {{}, false, true},
    };
    // A diagonal is neither vertical nor horizontal, while a stroke without length or without
    // points counts as horizontal.
    for (int row = 0; const auto& [points, isVertical, isHorizontal] : strokes) {
        SCOPED_TRACE(row++);
        EXPECT_EQ(Analysts::checkIsVerticalLine(points), isVertical);
        EXPECT_EQ(Analysts::checkIsHorizontalLine(points), isHorizontal);
    }
    const auto [k, b] = Analysts::fittingStraightLine({{1, 5}, {3, 9}});
    EXPECT_EQ(QPointF(k, b), QPointF(2, 3));

    // x ends at 2 after starting at 10, so it is TO_LESS although two of its three steps rise. y
    // needs its last point: a rise of 2 over three points names no direction yet.
    const Analysts::Points back{{10, 0}, {0, 1}, {1, 2}, {2, 3}};
    EXPECT_EQ(Analysts::xDirection(back), Analysts::TO_LESS);
    EXPECT_EQ(Analysts::yDirection(back), Analysts::TO_MORE);
    EXPECT_EQ(Analysts::yDirection(back.first(3)), Analysts::UNKNOWN);
}

TEST(WordRulesTest, ACloudHoldsOnlyWhatIsNarrowerThanItsTextArea) {
    const rt::FixedRandom chance([] { return 0.0; });
    for (const auto& [width, cloud] : std::map<double, int>{
             {76, 5}, {76.5, 2}, {109, 4}, {161.5, 9}, {281, 7}, {335.5, 8}, {468, 6}, {900, 6}})
        EXPECT_EQ(orvel::pullApartWords::CloudView::cloudFor(width), cloud) << width;
}

TEST(WordRulesTest, EachLetterOfAPhonicsWordBelongsToAPart) {
    // Parts are numbered from 1 in the order after the first comma, and both letters of a split
    // part share its number: in "cake" a and e are 2. Without parts each letter gets -1, and a
    // surplus part is ignored.
    const std::map<QString, std::vector<int>> words{
        {"c[a]k[e],c,a_e,k", {1, 2, 3, 2}},
        {"bathes,b,a__e,th,s", {1, 2, 3, 3, 2, 4}},
        {"cat", {-1, -1, -1}},
        {"at,a,t,too many", {1, 2}},
    };
    for (const auto& [markup, parts] : words)
        EXPECT_EQ(PhonicsWord(markup).parts, parts) << qPrintable(markup);
    EXPECT_EQ(PhonicsWord("a]b[c").letters, "abc");
    EXPECT_EQ(PhonicsWord("a]b[c").isSpecial, std::vector({false, true, false}));
}

TEST(WordRulesTest, WherePhonicsCardsStand) {
    using Places = std::vector<QPointF>;
    const auto row = [](const std::vector<int>& counts) {
        return PhonicsLayout::withQuestions(counts, 0).cards;
    };
    EXPECT_EQ(row({4}), Places({{67, 0}, {302, 0}, {537, 0}, {772, 0}}));
    EXPECT_EQ(row({1, 1, 1, 1}), row({4}));
    // Cards of one question stand 210 apart and the two questions 285, while the outer cards keep
    // their places at 67 and 772.
    EXPECT_EQ(row({2, 2}), Places({{67, 0}, {277, 0}, {562, 0}, {772, 0}}));
    EXPECT_EQ(row({1}), Places({{419, 0}}));

    const QSizeF card(180, 250);
    EXPECT_EQ(PhonicsLayout::withoutQuestion(2, card, true).cards,
              Places({{264, 259}, {579, 259}}));
    EXPECT_EQ(PhonicsLayout::withoutQuestion(4, card, true).cards[2], QPointF(264, 430));
    // Five cards stand as three and two, with the shorter row centred: 264 is midway between 107
    // and 422, less the half.
    EXPECT_EQ(PhonicsLayout::withoutQuestion(5, card, false).cards,
              Places({{107, 170}, {422, 170}, {737, 170}, {264, 330}, {579, 330}}));
}

}  // namespace
