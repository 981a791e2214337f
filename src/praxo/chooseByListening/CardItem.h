#pragma once

#include "praxo/reading/AnswerItem.h"

namespace praxo::chooseByListening {

/// One option of a gap.
class CardItem : public reading::AnswerItem {
public:
    using Ptr = std::shared_ptr<CardItem>;
    static constexpr size_t MOST_CARDS = 12;
    static constexpr double FONT_SIZE = 30;

    /// Shuffled and placed: two in a row, or one where any text is too long for that.
    static std::vector<Ptr> deal(const std::vector<learning::Component>& options,
                                 const rt::TextureAtlas& atlas);

    using AnswerItem::AnswerItem;
};

}  // namespace praxo::chooseByListening
