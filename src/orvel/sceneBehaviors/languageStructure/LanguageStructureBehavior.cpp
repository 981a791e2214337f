/*
 * Holds what the dialogue pages have in common: a container of bubbles, their stacking, their
 * flight and the stopping of their sounds. onReady() makes the container, so a derived page calls
 * it before createBubbleView(). stack() then sets the places from the bubbles' heights, and
 * flyIn() animates towards the places it finds, so it comes last.
 */
#include "orvel/sceneBehaviors/languageStructure/LanguageStructureBehavior.h"

#include "plumo/UIHelper.h"

namespace orvel::languageStructure {
namespace {

constexpr double LEFT_VIEW_X = 135;
constexpr double RIGHT_VIEW_X = 370;
constexpr int ANIMATION_DELAY = 300;

const QString LEFT_BUBBLE = "LeftLanguageBubble";
const QString RIGHT_BUBBLE = "RightLanguageBubble";

}  // namespace

ComponentBuilderMap LanguageStructureBehavior::getComponentBuilderMap() {
    return {{LEFT_BUBBLE, plumo::Factory::builderOf<BubbleView>()},
            {RIGHT_BUBBLE, plumo::Factory::builderOf<BubbleView>()}};
}

void LanguageStructureBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mBubbleContainer = std::make_shared<plumo::SUContainer>();
    mModuleView->addChild(mBubbleContainer);
}

BubbleView::Ptr LanguageStructureBehavior::createBubbleView(bool isLeft) {
    const auto bubble = makeComponent<BubbleView>(isLeft ? LEFT_BUBBLE : RIGHT_BUBBLE);
    bubble->setX(isLeft ? LEFT_VIEW_X : RIGHT_VIEW_X);
    // The bubble calls this before it plays, so all of them fall silent first and just one is
    // heard.
    bubble->onSoundPlayStartCallback = _life.bind([this] { stopReading(); });
    mBubbleContainer->addChild(bubble);
    mBubbles.push_back(bubble);
    return bubble;
}

void LanguageStructureBehavior::stack(const Bubbles& bubbles, double bandTop, double bandHeight) {
    double y = 0;
    for (const BubbleView::Ptr& bubble : bubbles) {
        bubble->setY(y);
        y += bubble->height() + BUBBLE_GAP;
    }
    // A container 150 high in a band of 500 that begins at 160 is put at 160 + 350 / 2 = 335.
    mBubbleContainer->setY(bandTop +
                           plumo::UIHelper::half(bandHeight - mBubbleContainer->height()));
}

void LanguageStructureBehavior::flyIn(const Bubbles& bubbles, int delay) {
    // Without a bubble nothing would call done, and the lock would stay.
    if (bubbles.empty()) return;
    const auto start = [bubbles, delay](const rt::Steps::Done& done) {
        // With a delay of 800 the bubbles start at 800, 1100 and 1400 ms. All fly equally long, so
        // the last to start is the last to land, and it alone reports done.
        for (size_t i = 0; i < bubbles.size(); ++i)
            bubbles[i]->playAutoShowAnimation(i + 1 == bubbles.size() ? done : nullptr,
                                              delay + int(i) * ANIMATION_DELAY);
    };
    steps().lockScene().await(start).run();
}

void LanguageStructureBehavior::stopReading() {
    for (const BubbleView::Ptr& bubble : mBubbles)
        bubble->stopSound();
}

}  // namespace orvel::languageStructure
