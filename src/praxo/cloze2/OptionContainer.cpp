/*
 * Builds the shuffled, lettered options of one gap and lays them out in a grid. Letters follow the
 * shown place, while ids keep the component's original position.
 */
#include "praxo/cloze2/OptionContainer.h"

#include "runtime/base/Random.h"

#include <numeric>

namespace praxo::cloze2 {

namespace {

// A short option's width of 400 plus a space of 20.
constexpr double SECOND_COLUMN = 420;

}  // namespace

OptionContainer::OptionContainer(const std::vector<learning::Component>& components,
                                 const ClozeResources& resources) {
    // One text of more than 20 characters puts the whole list in a single column.
    const bool isLong = std::ranges::any_of(
        components, [](const auto& each) { return each.text.size() > MAX_STRING_LENGTH; });
    const int columns = isLong ? 1 : 2;
    std::vector<int> order(components.size());
    std::iota(order.begin(), order.end(), 0);
    rt::shuffle(order);

    for (int place = 0; place < std::ssize(order); ++place) {
        // There are 14 letters; a later place gets none.
        const QString letter = place < INDEX_ARR.size() ? INDEX_ARR.mid(place, 1) + "." : "";
        const auto option = std::make_shared<OptionItem>(
            components[order[place]], order[place], letter,
            isLong ? LONG_OPTION_WIDTH : SHORT_OPTION_WIDTH, resources);
        // In two columns place 3 is row 1, column 1, at x 420 and y 9 + 42 = 51.
        const int row = place / columns;
        option->setPosition(place % columns * SECOND_COLUMN,
                            ITEM_GAP + row * (OptionItem::OPTION_HEIGHT + ITEM_GAP));
        addChild(option);
        _options.push_back(option);
    }
}

}  // namespace praxo::cloze2
