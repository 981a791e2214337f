#pragma once

#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/RecordSentenceView.h"

namespace orvel::storyTimeV2 {

/// Two cards for any number of sentences: one stands in the centre while the other is filled and
/// slides in. A slide locks the page.
class TwoCardsView : public PageView {
public:
    using Ptr = std::shared_ptr<TwoCardsView>;
    using Card = RecordSentenceView;

    /// Both bubble.
    static inline const QString ANIMATION_START = "ANIMATION_START";
    static inline const QString ANIMATION_COMPLETE = "ANIMATION_COMPLETE";

    /// Throws Error for any other number of cards.
    TwoCardsView(std::vector<Card::Ptr> cards, const Card::Sentences& sentences);

    Card& centre() const { return *_centre; }
    /// -1 before the first sentence.
    int recordIndex() const { return _centre->voIndex(); }
    bool hasPre() const { return recordIndex() > 0; }
    bool hasNext() const { return recordIndex() < _count - 1; }

    /// Beyond the sentences an empty card comes in.
    void plusCenterIndex() { slide(+1); }
    void minusCenterIndex() { slide(-1); }
    /// Back to before the first sentence.
    void reset();

protected:
    void onInit() override;

private:
    void slide(int step);

    Card::Ptr _centre, _other;
    int _count;
};

}  // namespace orvel::storyTimeV2
