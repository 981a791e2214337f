#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/ChoiceItemContainerView.h"
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/MCQuestionView.h"

namespace orvel::multipleChoice {

/// One question of a book's quiz. The pupil taps cards until she has the right one, and the book
/// turns to the next question.
class MultipleChoiceBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void removeTemplates();
    void addStem(const QuestionVO& question);
    void fillBoard(const QuestionVO& question);
    void alignStemWithLines(const QuestionVO& question);

    void onAnswerUpdate(bool isRight);
    void onPageCompleteHandler();

    std::shared_ptr<ChoiceItemContainerView> mChoiceItemCtn;
    std::shared_ptr<MCQuestionView> mQuestionView;
};

}  // namespace orvel::multipleChoice
