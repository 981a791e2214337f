/*
 * Declares a sentence block whose text widens when its background is hidden and narrows again on
 * reset.
 */
#pragma once

#include "orvel/sceneBehaviors/pointMatching/uiComponents/BlockItemView.h"

namespace orvel::matchTheSoundWithSentences {

/// A sentence on a long block.
class MSSSentencesView : public pointMatching::BlockItemView {
public:
    static constexpr double BASE_WIDTH = 562;
    // The behavior adds its row gap to this to get the step between rows.
    static constexpr double BASE_HEIGHT = 80;
    static constexpr double FONT_SIZE = 40;

    explicit MSSSentencesView(QuestionStemVO::Ptr stem)
        : BlockItemView(std::move(stem), {BASE_WIDTH, BASE_HEIGHT}, Qt::Vertical) {}

    // Null until onInit has made the field.
    const rt::TextField::Ptr& textField() const { return _text; }
    void hideBg() override;
    void reset() override;

protected:
    void onInit() override;

private:
    double textWidth() const;

    rt::TextField::Ptr _text;
};

}  // namespace orvel::matchTheSoundWithSentences
