/*
 * Shows the dialogue of the first question as a stack of bubbles with their sentences open.
 * onReady() builds and stacks them once. Each entry to the page then hides them, and the end of
 * the transition shows them and starts the flight.
 */
#include "orvel/sceneBehaviors/languageStructure/display/LanguageStructureDisplayBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel::languageStructure {
namespace {

using Page = LanguageStructureDisplayBehavior;

constexpr int VIEW_BASE_Y = 160;
constexpr int TOTAL_HEIGHT = 500;

}  // namespace

void Page::onReady() {
    LanguageStructureBehavior::onReady();
    for (const char* ofExamplePage : {"bgContainer", "unlockBtn", "lockBtn"})
        mModuleView->getItem(ofExamplePage)->setVisible(false);
    for (const BubbleVO& sentence : initBubbleVOs())
        createBubbleView(sentence.isOnLeftSide)->setBubbleVO(sentence);
    stack(mBubbles, VIEW_BASE_Y, TOTAL_HEIGHT);
}

std::vector<BubbleVO> Page::initBubbleVOs() const {
    std::vector<BubbleVO> sentences;
    if (exercise().questions.empty()) return sentences;
    for (const auto& component : exercise().questions.front()->questionComponents)
        sentences.emplace_back(BubbleVO::of(*component)).autoShow = true;
    const int count = int(sentences.size());
    // The text gets what the edges and gaps of the bubbles leave over: with four bubbles 500 - 40
    // * 4 - 10 * 3 = 310.
    fitFont(sentences, mAppConfigPlugin->sceneDefaultFontName,
            TOTAL_HEIGHT - BubbleView::EXTRA_HEIGHT * count - BUBBLE_GAP * (count - 1));
    return sentences;
}

void Page::onEnter() {
    LanguageStructureBehavior::onEnter();
    // Otherwise they would be seen at rest during the transition, and then jump to the start of
    // their flight.
    setBubblesVisible(false);
}

void Page::onEnterTransitionDidFinish() {
    LanguageStructureBehavior::onEnterTransitionDidFinish();
    setBubblesVisible(true);
    flyIn(mBubbles);
}

void Page::setBubblesVisible(bool isVisible) {
    for (const BubbleView::Ptr& bubble : mBubbles)
        bubble->setVisible(isVisible);
}

}  // namespace orvel::languageStructure
