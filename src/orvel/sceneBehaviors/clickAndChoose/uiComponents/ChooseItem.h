#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/utils/CommonBlock.h"

namespace orvel::clickAndChoose {

/// One option of a list, from the component "answerItem". Its looks need a width first.
class ChooseItem : public PageView {
public:
    using Ptr = std::shared_ptr<ChooseItem>;

    /// After init().
    void setAnswerData(const QuestionComponentVO::Ptr& option);
    bool isKey() const { return _answerData->isKey; }
    const rt::TextField::Ptr& optionText() const { return _text; }
    double textWidth() const { return _text->textBounds().width(); }
    /// Once.
    void setOptionWidth(double width);

    void showNormal() { _stateMovie->setCurrentFrame(CommonBlock::NORMAL); }
    void showSelected() { _stateMovie->setCurrentFrame(CommonBlock::CHOSEN); }
    void showRight() { _stateMovie->setCurrentFrame(CommonBlock::RIGHT); }
    /// It takes no more touches.
    void showWrong();

    /// Without the text's box, which is as wide as the longest option may be.
    QRectF transformedBounds(const rt::Matrix& matrix) const override;

private:
    QuestionComponentVO::Ptr _answerData;
    rt::TextField::Ptr _text;
    rt::MovieClip::Ptr _stateMovie;
};

}  // namespace orvel::clickAndChoose
