/*
 * Builds an option block of fixed size that shows one word; the base is set up first, then the
 * text goes in as a child.
 */
#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::chooseAndMatch {

/// One of the two words over a blank.
class ChooseItem : public OptionBlock {
public:
    using Ptr = std::shared_ptr<ChooseItem>;

    static constexpr QSizeF SIZE{290, 45};

    explicit ChooseItem(QString word) : OptionBlock(SIZE), word(std::move(word)) {}

    const QString word;

protected:
    void onInit() override {
        OptionBlock::onInit();
        showsPress = false;
        addChild(makeText(TEXT_WIDTH, SIZE.height(), word, FONT_SIZE));
    }

private:
    // Leaves 30 of the block's width of 290 free of text.
    static constexpr double TEXT_WIDTH = 260;
    static constexpr double FONT_SIZE = 30;
};

}  // namespace orvel::chooseAndMatch
