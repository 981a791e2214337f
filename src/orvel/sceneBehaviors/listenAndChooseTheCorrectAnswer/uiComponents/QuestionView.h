#pragma once

#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/common/utils/Tries.h"
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/uiComponents/WordItemView.h"

namespace orvel::listenAndChooseTheCorrectAnswer {

/// A speaker and its words in two columns. Once it is answered, only the right word stays.
class QuestionView : public PageView {
public:
    using Ptr = std::shared_ptr<QuestionView>;

    /// It is answered.
    static inline const QString LOCK_VIEW = "lock_view";
    /// It has shrunk to one row; the data is how far the questions below have to move up.
    static inline const QString UPDATE_SCROLL = "update_scroll";
    /// By so much a speaker stands out above a single row.
    static constexpr double OVERHANG = 6;

    explicit QuestionView(QuestionVO::Ptr question, bool isFirstQuestion = false)
        : mQuestionVO(std::move(question)), mIsFirstQuestion(isFirstQuestion) {}

    const std::vector<WordItemView::Ptr>& options() const { return mOptions; }
    /// Asked when the answer is revealed.
    std::function<bool()> isPageDone;
    /// From now on the list keeps one row for it.
    void takeOneRow();

    /// The room that the list keeps for it, whatever is hidden.
    QRectF transformedBounds(const rt::Matrix& matrix) const override;

protected:
    void onInit() override;

private:
    void addOption(const QuestionComponentVO& option);
    void addSpeaker();
    void silenceOtherQuestions();

    void checkAnswer(const WordItemView::Ptr& option);
    void close();
    void showRightAnswer();
    /// Answers the last key, or null.
    WordItemView::Ptr showOnlyKeys();

    QuestionVO::Ptr mQuestionVO;
    bool mIsFirstQuestion;
    std::vector<WordItemView::Ptr> mOptions;
    const plumo::SUContainer::Ptr mOptionsContainer = std::make_shared<plumo::SUContainer>();
    Speaker _speaker;
    Tries _tries;
};

}  // namespace orvel::listenAndChooseTheCorrectAnswer
