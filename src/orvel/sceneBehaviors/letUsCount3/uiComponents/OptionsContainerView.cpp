/*
 * Lays out shuffled number cards in a centred row and turns a tap into an event for a right or a
 * wrong answer. A wrong card shakes and drops alone, while the right one vanishes and the whole
 * row drops. _isSolved lets only the first right card count until setComponentVOs() clears it.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/OptionsContainerView.h"

#include "orvel/views/SceneCommonUIConst.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Random.h"

namespace orvel::letUsCount3 {
namespace {

constexpr double PAGE_WIDTH = 1024, Y = 645, PITCH = 110, DROP = 150;
constexpr double DROP_SECONDS = 0.8, SHAKE_RADIANS = 0.2;

}  // namespace

void OptionsContainerView::setComponentVOs(
    const std::vector<QuestionComponentVO::Ptr>& components) {
    cancelSteps();
    removeChildren(true);
    _isSolved = false;
    for (const QuestionComponentVO::Ptr& component : rt::shuffled(components))
        addCard(*component);
    // The cards reach PIVOT_X to the left of their positions and PIVOT_Y above them, which this
    // shift makes up for.
    setPosition(plumo::UIHelper::half(PAGE_WIDTH - width()) + OptionView::PIVOT_X,
                Y + OptionView::PIVOT_Y);
}

void OptionsContainerView::addCard(const QuestionComponentVO& component) {
    const auto card = makeComponent<OptionView>("OptionUI");
    card->setNumber(component.text);
    card->isKey = component.isKey;
    // Before the card is added, numChildren() is its index, so the cards stand at 0, 110, 220 and
    // so on.
    card->setX(PITCH * numChildren());
    card->on(rt::events::TRIGGERED, _life, [this, tapped = card.get()] {
        tapped->isKey ? takeRight(*tapped) : dropWrong(rt::shared(tapped));
    });
    addChild(card);
}

void OptionsContainerView::takeRight(OptionView& card) {
    card.setVisible(false);
    if (std::exchange(_isSolved, true)) return;
    dispatchEventWith(RIGHT_ANSWER_CHOSEN, true);
    steps()
        .tween(rt::shared(this), DROP_SECONDS, {{"y", y() + DROP}})
        .then([this] { dispatchEventWith(AFTER_RIGHT_ANSWER_CHOSEN, true); })
        .run();
}

void OptionsContainerView::dropWrong(const OptionView::Ptr& card) {
    card->setTouchable(false);
    dispatchEventWith(WRONG_ANSWER_CHOSEN, true);
    steps()
        .play(Effect::WRONG)
        .shake(card, SHAKE_RADIANS)
        .tween(card, DROP_SECONDS, {{"y", DROP}})
        .run();
}

}  // namespace orvel::letUsCount3
