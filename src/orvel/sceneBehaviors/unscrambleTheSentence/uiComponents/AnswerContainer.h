#pragma once

#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/SentenceCardView.h"

namespace orvel::unscrambleTheSentence {

/// The line on which the sentence grows, with an arrow that shows where a held card would go.
class AnswerContainer : public plumo::SUContainer {
public:
    /// After a card has come or gone, in whatever way.
    std::function<void(int count)> onCardNumberChangeCallback;

    const rt::DisplayObject& bg() const { return *_bg; }
    const std::vector<SentenceCardView::Ptr>& cards() const { return _cards; }
    /// A negative index is the end. rearrange() places it.
    void addCard(const SentenceCardView::Ptr& card, int index = -1);
    void rearrange();
    /// Every card goes home.
    void reset();

    // For a finger's x and the upper edge of its card, on the stage.
    int getCardIndex(QPointF point) const;
    void setArrowPosition(QPointF point);
    void setArrowVisible(bool isShown) { _arrow->setVisible(isShown); }

    void onCreateComplete() override;
    void removeChildAt(int index, bool dispose = false) override;
    void dispose() override;

private:
    /// The top of the row that is nearest to a card with this top.
    double rowAt(double y) const;
    void tellCount() const;

    rt::DisplayObject::Ptr _arrow, _bg;
    std::vector<SentenceCardView::Ptr> _cards;
};

}  // namespace orvel::unscrambleTheSentence
