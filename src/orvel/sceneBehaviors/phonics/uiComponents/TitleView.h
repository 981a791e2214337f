#pragma once

#include "orvel/sceneBehaviors/phonics/uiComponents/Item.h"

namespace orvel::phonics {

/// The stem above some cards: the letters that they have in common, and a horn.
class TitleView : public Item {
public:
    static constexpr int TEXT_WIDTH = 100;
    static constexpr int TEXT_HEIGHT = 50;

    TitleView(QuestionStemVO::Ptr stem, int fontSize)
        : _stem(std::move(stem)), _fontSize(fontSize) {}

protected:
    void onInit() override;

private:
    const QuestionStemVO::Ptr _stem;
    const int _fontSize;
};

}  // namespace orvel::phonics
