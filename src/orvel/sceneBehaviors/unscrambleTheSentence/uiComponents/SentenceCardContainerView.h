#pragma once

#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/SentenceCardView.h"

namespace orvel::unscrambleTheSentence {

/// The slot of the first card that it is given. It shows that card's outline while it is away.
class SentenceCardContainerView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<SentenceCardContainerView>;

    double width() const override { return _outline ? _outline->width() : SUContainer::width(); }
    double height() const override { return _outline ? _outline->height() : SUContainer::height(); }

    void onCreateComplete() override { _outline = getItem<plumo::SUContainer>("lineContainer"); }
    void addChildAt(const rt::DisplayObject::Ptr& child, int index) override;
    void removeChildAt(int index, bool dispose = false) override;

private:
    void buildOutline(double cardWidth);

    plumo::SUContainer::Ptr _outline;
};

}  // namespace orvel::unscrambleTheSentence
