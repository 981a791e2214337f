#pragma once

#include "orvel/sceneBehaviors/common/utils/Tries.h"
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/ChoiceItemView.h"

namespace orvel::multipleChoice {

/// The cards of one question, in a row or as lines. It judges the picks and shows what follows.
class ChoiceItemContainerView : public PageView {
public:
    using Choices = std::vector<QuestionComponentVO::Ptr>;

    static constexpr int MAX_SHORT_TEXT_LENGTH = 12;
    /// After every pick; its data is whether that counts as right.
    static inline const QString ANSWER_UPDATE = "ANSWER_UPDATE";
    /// After the right pick. When the page stays, as after a failed commit, a tap on the right card
    /// sends it again.
    static inline const QString PAGE_COMPLETE = "PAGE_COMPLETE";

    /// Before the choices.
    bool isShuffle = false;
    void setChoiceVOs(const Choices& choices);
    /// Of the first card; NaN when it has no text.
    double textFieldGlobalX() const;

    void reset();
    void stopSoundsExcept(const ChoiceItemView* exceptItem);
    /// A sound holds the end of the page back: the wait stops, and begins again.
    void clearDelayCall() { _wait.restart(); }
    void tryToComplete();

    void dispose() override;

private:
    void updateMode(const Choices& choices);
    void addCard(const QuestionComponentVO::Ptr& choice);
    void shareFontSize();
    void layout();
    void shufflePosition();

    void onChoiceItemClickedHandler(const ChoiceItemView::Ptr& card);
    void showRightEffect(ChoiceItemView& card);
    void showWrongEffect(const ChoiceItemView::Ptr& card);
    void askToGoOn();

    /// In the order of the courseware, wherever they stand.
    std::vector<ChoiceItemView::Ptr> mChoiceItems;
    QString mMode;
    bool mIsLongText = false;
    bool mIsEagerNext = false;
    bool _isOver = false;
    Tries _tries;
    rt::Lifetime _wait;
};

}  // namespace orvel::multipleChoice
