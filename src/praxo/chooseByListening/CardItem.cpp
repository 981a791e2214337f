#include "praxo/chooseByListening/CardItem.h"

#include "runtime/base/Random.h"

namespace praxo::chooseByListening {

namespace {

constexpr double LEFT_X = 20;
constexpr double RIGHT_X = 460;
constexpr double HALF_WIDTH = 260;
constexpr double TOTAL_WIDTH = 700;
constexpr double LETTER_X = 8;
constexpr double LETTER_ROOM = 40;
constexpr double TEXT_X = 45;
constexpr double GAP = 4;
constexpr double WIDEST_SHORT_TEXT = HALF_WIDTH - 6;

bool isLong(const learning::Component& option) {
    return reading::makeText(option.text, TOTAL_WIDTH, CardItem::FONT_SIZE)->textWidth() >
           WIDEST_SHORT_TEXT;
}

}  // namespace

std::vector<CardItem::Ptr> CardItem::deal(const std::vector<learning::Component>& options,
                                          const rt::TextureAtlas& atlas) {
    const bool isLongLine = std::ranges::any_of(options, isLong);
    const Measures measures{(isLongLine ? TOTAL_WIDTH : HALF_WIDTH) + LETTER_ROOM, FONT_SIZE,
                            LETTER_X, TEXT_X};
    std::vector<Ptr> cards;
    double y = 0;
    double nextRow = 0;
    for (const learning::Component& option : rt::shuffled(options)) {
        const bool isOnTheRight = !isLongLine && cards.size() % 2 == 1;
        if (!isOnTheRight) y = nextRow;
        cards.push_back(std::make_shared<CardItem>(int(cards.size()), option, atlas, measures));
        cards.back()->setPosition(isOnTheRight ? RIGHT_X : LEFT_X, y);
        nextRow = std::max(nextRow, y + cards.back()->height() + GAP);
    }
    return cards;
}

}  // namespace praxo::chooseByListening
