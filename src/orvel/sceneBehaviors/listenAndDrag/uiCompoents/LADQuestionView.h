#pragma once

#include "orvel/sceneBehaviors/listenAndDrag/Questions.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionContainerView.h"

namespace orvel::listenAndDrag {

/// A row of slots in the middle of the page: with the pictures, shuffled, or empty for the answers.
class LADQuestionView : public PageView {
public:
    using Ptr = std::shared_ptr<LADQuestionView>;

    /// The wrong pictures of a check are home again.
    static inline const QString CAN_SHOW_ANSWER = "can_show_answer";

    explicit LADQuestionView(Questions questions, bool forQuestion = false)
        : mQuestions(std::move(questions)), mForQuestion(forQuestion) {}

    /// From one slot to the next.
    static double pitchFor(const Questions& questions);

    const std::vector<OptionContainerView::Ptr>& optionContainers() const { return mSlots; }
    const std::vector<OptionView::Ptr>& options() const { return mOptions; }
    /// Null when it is full.
    OptionContainerView::Ptr firstEmptySlot() const;
    bool isFull() const { return !firstEmptySlot(); }

    /// Of a full row. Right slots lock, wrong pictures blink and go home. True when all are right.
    bool checkAnswer();

protected:
    void onInit() override;

private:
    void addSlot(const QuestionVO& question);
    void addPictures();
    void sendHome(const std::vector<OptionView::Ptr>& wrong);

    Questions mQuestions;
    bool mForQuestion;
    std::vector<OptionContainerView::Ptr> mSlots;
    std::vector<OptionView::Ptr> mOptions;
};

}  // namespace orvel::listenAndDrag
