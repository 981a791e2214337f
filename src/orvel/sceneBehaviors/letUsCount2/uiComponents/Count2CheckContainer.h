#pragma once

#include "orvel/sceneBehaviors/letUsCount2/uiComponents/Count2CheckView.h"

namespace orvel::letUsCount2 {

/// The row of cards and the feedback on their choices, of which one runs at a time.
class Count2CheckContainer : public PageView {
public:
    /// Once, until the next reset.
    static inline const QString CHECK_ALL_COMPLETE = "CHECK_ALL_COMPLETE";

    /// The picture is locked with the row after a right choice.
    explicit Count2CheckContainer(rt::DisplayObject::Ptr picture) : _picture(std::move(picture)) {}

    /// Of the card's middle.
    static int cardX(int index, int count);

    /// Once, when it is initialised.
    void setComponentsVOs(const std::vector<QuestionComponentVO::Ptr>& components);
    int count() const { return int(mCount2CheckViews.size()); }
    /// Groups count from 1. Answers whether that completed the group.
    bool addAtIndex(int group);
    void reset();

private:
    void judge(Count2CheckView& card, bool isRight);
    void reveal(Count2CheckView& card);
    /// Whether its sounds have ended or are cut short.
    void endFeedback();

    rt::DisplayObject::Ptr _picture;
    std::vector<Count2CheckView::Ptr> mCount2CheckViews;
    Count2CheckView* _inFeedback = nullptr;
};

}  // namespace orvel::letUsCount2
