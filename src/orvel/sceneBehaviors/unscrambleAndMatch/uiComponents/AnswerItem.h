#pragma once

#include "orvel/sceneBehaviors/unscrambleAndMatch/UMSceneLayoutHelper.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerRow.h"

namespace orvel::unscrambleAndMatch {

/// At first only the strip behind a row of its page, and at last a sentence beside its picture.
class AnswerItem : public AnswerRow {
public:
    using Ptr = std::shared_ptr<AnswerItem>;

    /// Once, after init(). Without a width the strip keeps that of its image.
    void build(const QuestionVO::Ptr& question, double height, std::optional<double> stripWidth);
    const rt::Image::Ptr& imgWhiteBG() const { return _strip; }
    void resetTFPosition() { tfText->setX(_textX); }

    void showAnswer() override;
    void reset() override;

private:
    rt::Image::Ptr _strip;
    double _stripWidth = 0;
    double _textX = 0;
};

}  // namespace orvel::unscrambleAndMatch
