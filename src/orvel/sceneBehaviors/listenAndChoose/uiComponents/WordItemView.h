/*
 * Declares the word form of an option; its font size is public because the page starts from it
 * when it fits all words to one size.
 */
#pragma once

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/ItemView.h"

namespace orvel::listenAndChoose {

class WordItemView : public ItemView {
public:
    static constexpr double FONT_SIZE = 50;

    explicit WordItemView(QuestionComponentVO::Ptr option);

    /// Blue on plain white.
    void showAsKey() override;

protected:
    void onInit() override;
};

}  // namespace orvel::listenAndChoose
