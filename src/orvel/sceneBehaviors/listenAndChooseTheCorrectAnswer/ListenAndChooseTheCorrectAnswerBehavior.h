#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/uiComponents/QuestionView.h"

namespace orvel::listenAndChooseTheCorrectAnswer {

/// A list of questions to listen to. Each shrinks to its right word, and those below move up.
class ListenAndChooseTheCorrectAnswerBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void initQuestions();
    void addQuestion(const QuestionVO::Ptr& question, double y);
    void updateWordItemSize();

    void onAnswered();
    void closeUpAfter(const QuestionView::Ptr& answered, double shift);
    /// Until the list would not jump when it gets shorter by the shift.
    void scrollBack(double shift, rt::Steps::Done done);
    void updateScrollContainer(const QuestionView::Ptr& answered, double shift);

    std::shared_ptr<plumo::SUFScrollContainer> mScrollContainer;
    std::vector<QuestionView::Ptr> mQuestionViews;
    size_t mAnsweredCount = 0;
    rt::TouchLock _lock;
};

}  // namespace orvel::listenAndChooseTheCorrectAnswer
