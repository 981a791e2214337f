/*
 * Checks how syllables are coloured and where cards and sentence parts are placed, by calling the
 * calculating classes directly without opening a page. Expected values are exact, so a changed
 * margin, gap or rounding shows up here first.
 */
#include "orvel/sceneBehaviors/listenAndCount/Syllables.h"
#include "orvel/sceneBehaviors/listeningTrueOrFalse/ListeningTrueOrFalseBehavior.h"
#include "orvel/sceneBehaviors/makeASentence/SentenceLayout.h"
#include "orvel/sceneBehaviors/makeAWord/CardRows.h"

#include <gtest/gtest.h>

namespace {

using orvel::listenAndCount::Syllables;
using orvel::makeASentence::SentenceLayout;

TEST(SyllablesTest, TheyLoseTheirBlanksAndAreEscapedAndTheSeventhHasTheFirstColour) {
    const Syllables word("a, <b> ,c");
    EXPECT_EQ(word.black(), "a&lt;b&gt;c");
    EXPECT_EQ(word.partlyColoured(0, 0), "<font color=\"#F9C806\">a</font>&lt;b&gt;c");
    // Positions count the plain characters of "a<b>c", not the escaped ones: 3 is ">" in the
    // second syllable and 4 is "c". A position past the end, such as 9, gives the last syllable.
    EXPECT_EQ(word.indexOfCharacter(3), 1);
    EXPECT_EQ(word.indexOfCharacter(4), 2);
    EXPECT_EQ(word.indexOfCharacter(9), 2);
    EXPECT_TRUE(Syllables("a,b,c,d,e,f,g")
                    .colourful(6)
                    .endsWith("<b><font color=\"#F9C806\">g</font></b>"));
}

TEST(CardPlacesTest, TrueOrFalseCardsStandInOneRowOrTwo) {
    const auto placeOf = orvel::listeningTrueOrFalse::ListeningTrueOrFalseBehavior::placeOfCard;
    EXPECT_EQ(placeOf(3, 4), QPointF(777, 307.5));
    EXPECT_EQ(placeOf(2, 5), QPointF(737, 182));
    // The lower row starts at the left and is not centred: the fifth of five cards stands in the
    // second column, 320 left of the third.
    EXPECT_EQ(placeOf(4, 5), QPointF(417, 442));
    EXPECT_EQ(placeOf(4, 7), QPointF(57, 442));
}

TEST(CardPlacesTest, WordCardsAreSpreadOverTheirRows) {
    const struct {
        int count, index;
        // A row of three leaves 106 on both sides, as 718 + 200 + 106 = 1024, and a row of two
        // leaves 208. A lone card stands where a row of three begins.
        QPointF place;
    } cases[]{{1, 0, {106, 500}}, {2, 1, {616, 586.5}}, {3, 2, {718, 586.5}},
              {4, 2, {208, 625}}, {5, 4, {616, 605}},   {6, 5, {718, 605}}};
    for (const auto& [count, index, place] : cases)
        EXPECT_EQ(orvel::makeAWord::CardRows(count).placeOf(index, {200, 80}, {1024, 768}), place)
            << count;
}

SentenceLayout layOut(size_t parts, bool isMultiLine, double widthPerPoint = 10) {
    return SentenceLayout::calculate(
        [=](int size) { return std::vector(parts, size * widthPerPoint); }, {0, 365, 1024, 320},
        isMultiLine);
}

TEST(SentenceLayoutTest, ItShrinksUntilItFitsOneLineOrTheLinesFitTheArea) {
    const SentenceLayout line = layOut(4, false);
    EXPECT_EQ(line.fontSize, 19);
    // At size 19 a part is 190 wide plus 50, and four with gaps of 20 take 1020 of 1024, leaving 2
    // on each side. Size 20 would need 1060.
    EXPECT_EQ(line.parts[0], QRectF(2, 500, 240, 50));

    const SentenceLayout lines = layOut(4, true);
    EXPECT_EQ(lines.fontSize, 25);
    EXPECT_EQ(lines.parts[3], QRectF(42, 550, 300, 50));

    EXPECT_EQ(layOut(10, true).fontSize, 18);
    // Parts that fit at no size must still end the shrinking and give a place for each.
    EXPECT_EQ(layOut(2, false, 5000).parts.size(), 2u);
}

}  // namespace
