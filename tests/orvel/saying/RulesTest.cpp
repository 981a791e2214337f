/*
 * Checks two rules without opening a page: where CardPlaces puts letters and options for given
 * counts, and when a Coating has been rubbed enough to count as gone. The first compares places as
 * strings made by written(), the second rubs a fresh cover in bands through isGone().
 */
#include "orvel/sceneBehaviors/sayTheSound/CardPlaces.h"
#include "orvel/sceneBehaviors/sayTheWord/Coating.h"

#include <gtest/gtest.h>

namespace {

using orvel::sayTheSound::CardPlaces;
using orvel::sayTheWord::Coating;

/// The x of each; "v" stands before those of the lower row.
std::string written(const std::vector<QPointF>& places) {
    QStringList all;
    for (const QPointF& place : places)
        all << (place.y() == 190 ? "" : "v") + QString::number(place.x());
    return all.join(' ').toStdString();
}

TEST(CardPlacesTest, CardsStandInOneOrTwoRows) {
    // Taking x as the left edge, each row is centred on 512: 195 and 529 + 300 add up to 1024.
    // From five options on, the first two flank the letters in the upper row and the others go
    // below.
    const struct {
        int letters, options, size;
        std::string letterXs, optionXs;
    } cases[] = {{1, 1, 300, "195", "529"},
                 {1, 2, 220, "402", "v225 v579"},
                 {1, 3, 220, "402", "v150 v402 v654"},
                 {1, 4, 180, "422", "v95 v313 v531 v749"},
                 {1, 5, 180, "422", "95 749 v200 v422 v644"},
                 {2, 1, 250, "105 387", "669"},
                 {2, 3, 220, "280 524", "v150 v402 v654"},
                 {2, 6, 180, "313 531", "95 749 v95 v313 v531 v749"},
                 {3, 1, 180, "222 422 622", "v422"},
                 {0, 0, 180, "", ""}};
    for (const auto& row : cases) {
        const auto places = CardPlaces::of(row.letters, row.options);
        EXPECT_EQ(places.size, row.size);
        EXPECT_EQ(written(places.letters), row.letterXs);
        EXPECT_EQ(written(places.options), row.optionXs);
    }
}

/// 100 x 100 units, with bands 10 high rubbed off from the top.
bool isGone(int bands, const QRectF& letter, QColor colour = Qt::gray) {
    QImage cover(200, 200, QImage::Format_ARGB32_Premultiplied);
    cover.fill(colour);
    Coating coating(cover, letter);
    for (double y = 5; y < bands * 10; y += 10)
        coating.rub({0, y}, {100, y});
    return coating.countsAsGone();
}

// Three bands uncover 30 of 51 units of the letter, about 59%, which is too little; 30 of 50 is
// exactly 60%. A black cover does not count as gone even after ten bands.
TEST(CoatingTest, HalfOfItOrThreeFifthsOfTheLetterAreEnough) {
    EXPECT_FALSE(isGone(4, {}));
    EXPECT_TRUE(isGone(5, {}));
    EXPECT_FALSE(isGone(3, {10, 0, 20, 51}));
    EXPECT_TRUE(isGone(3, {10, 0, 20, 50}));
    EXPECT_FALSE(isGone(10, {10, 0, 20, 50}, Qt::black));
}

}  // namespace
