#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/languageStructure/uiComponents/BubbleView.h"

namespace orvel::languageStructure {

/// What the two pages with a dialogue in speech bubbles share.
class LanguageStructureBehavior : public PageBehavior {
protected:
    using Bubbles = std::vector<BubbleView::Ptr>;

    static constexpr int BUBBLE_GAP = 10;

    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;

    /// On top of mBubbleContainer, and last in mBubbles.
    BubbleView::Ptr createBubbleView(bool isLeft);
    /// Puts them below each other, and the container into the middle of a band of the page.
    void stack(const Bubbles& bubbles, double bandTop, double bandHeight);
    /// One after another, the first after so many ms. The page is locked meanwhile.
    void flyIn(const Bubbles& bubbles, int delay = 0);
    void stopReading();

    plumo::SUContainer::Ptr mBubbleContainer;
    Bubbles mBubbles;
};

}  // namespace orvel::languageStructure
