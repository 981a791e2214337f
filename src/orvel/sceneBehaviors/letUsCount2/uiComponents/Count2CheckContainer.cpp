/*
 * Lays out one card per question component and runs the feedback when a number is chosen. A card's
 * event reaches judge(), whose steps play the verdict, reveal the right number, play the answer
 * sound and close with endFeedback(). _inFeedback names the card whose feedback is open; a further
 * choice closes it early through the same method, which is also where completion is checked.
 */
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/Count2CheckContainer.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsCount2 {
namespace {

using Card = Count2CheckView;

constexpr int HEIGHT = 185;
/// For one to five cards.
constexpr std::array START_XS{512, 342, 222, 192, 172};
constexpr std::array GAPS{0, 340, 290, 213, 170};

}  // namespace

// Three cards stand at 222, 512 and 802. A count outside 1 to 5 falls back to the single card's
// row, where the gap is 0 and every index gives 512.
int Count2CheckContainer::cardX(int index, int count) {
    const size_t row = count >= 1 && count <= int(GAPS.size()) ? size_t(count - 1) : 0;
    return START_XS[row] + GAPS[row] * index;
}

void Count2CheckContainer::setComponentsVOs(
    const std::vector<QuestionComponentVO::Ptr>& components) {
    setY(mAppConfigPlugin->sceneContentHeight - HEIGHT);
    for (const QuestionComponentVO::Ptr& component : components) {
        const auto card = makeComponentAs<Card>("CountCheckUI");
        card->setQuestionComponentVO(*component);
        card->setX(cardX(count(), int(components.size())));
        card->on(Card::RIGHT_CHOOSE, _life, [this, chosen = card.get()] { judge(*chosen, true); });
        card->on(Card::WRONG_CHOOSE, _life, [this, chosen = card.get()] { judge(*chosen, false); });
        mCount2CheckViews.push_back(card);
        addChild(card);
    }
}

bool Count2CheckContainer::addAtIndex(int group) {
    return group >= 1 && group <= count() && mCount2CheckViews[size_t(group - 1)]->addCount();
}

void Count2CheckContainer::reset() {
    // Cleared directly, because endFeedback() could report completion during a reset.
    _inFeedback = nullptr;
    for (const Card::Ptr& card : mCount2CheckViews)
        card->reset();
}

void Count2CheckContainer::judge(Card& card, bool isRight) {
    oneSound().stop();
    endFeedback();
    // The card sets its flag only after sending the event, so a first choice passes here and a
    // later one just repeats the answer sound.
    if (card.hasBeenCheckedRight()) return oneSound().play(card.answerSound());

    _inFeedback = &card;
    PageSteps feedback = steps();
    if (isRight) feedback.lock(rt::shared(this)).lock(_picture);
    feedback.hear(isRight ? Effect::CORRECT : Effect::WRONG, PageSteps::WhenCut::GoOn)
        .then([this, &card] { reveal(card); })
        .hear(card.answerSound(), PageSteps::WhenCut::GoOn)
        .then([this] { endFeedback(); })
        .run();
}

void Count2CheckContainer::reveal(Card& card) {
    card.moveTheRightToCenter();
    oneSound().take(untilReset(), [sound = card.answerSound()] {
        if (sound) sound->stop();
    });
}

void Count2CheckContainer::endFeedback() {
    if (!_inFeedback) return;
    cancelSteps();
    std::exchange(_inFeedback, nullptr)->moveTheRightToCenter();
    if (std::ranges::all_of(mCount2CheckViews, &Card::hasBeenCheckedRight))
        dispatchEventWith(CHECK_ALL_COMPLETE);
}

}  // namespace orvel::letUsCount2
