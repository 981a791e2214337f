/*
 * Moves through sentences with two cards that trade roles on every slide. The hidden card is
 * filled, becomes the centre and fades in while the old centre fades out the opposite way. The
 * position is not stored separately: it is the index of the centre card, so the swap itself moves
 * it on.
 */
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/TwoCardsView.h"

#include "runtime/base/Error.h"

namespace orvel::storyTimeV2 {
namespace {

struct Pose {
    double y, alpha, scale;
};

constexpr Pose TOP{-30, 0, 0.9}, CENTER{20, 1, 1}, BOTTOM{70, 0, 0.9};
constexpr double DURATION = 0.55;

void place(rt::DisplayObject& card, const Pose& pose) {
    card.setY(pose.y);
    card.setAlpha(pose.alpha);
    card.setScale(pose.scale);
    // A finger still finds what has faded away.
    card.setTouchable(pose.alpha > 0);
}

Pose between(const Pose& from, const Pose& to, double share) {
    // Halfway from BOTTOM to CENTER a card is at y 45 with alpha 0.5 and scale 0.95.
    return {std::lerp(from.y, to.y, share), std::lerp(from.alpha, to.alpha, share),
            std::lerp(from.scale, to.scale, share)};
}

}  // namespace

TwoCardsView::TwoCardsView(std::vector<Card::Ptr> cards, const Card::Sentences& sentences)
    : _count(int(sentences.size())) {
    if (cards.size() != 2) throw rt::Error("invalid input");
    _centre = cards[0];
    _other = cards[1];
    for (const Card::Ptr& card : cards)
        card->setComponentVOs(sentences);
}

void TwoCardsView::onInit() {
    PageView::onInit();
    addChild(_other);
    addChild(_centre);
    reset();
}

void TwoCardsView::reset() {
    // A slide still under way would go on placing the cards after they are put back here.
    cancelSteps();
    _centre->stopSound();
    _centre->stopRecord();
    _centre->enable();
    // Index -1 hides the centre card, while the other one already holds the first sentence,
    // unseen.
    _centre->setVoIndex(-1);
    _other->setVoIndex(0);
    place(*_centre, CENTER);
    place(*_other, BOTTOM);
}

void TwoCardsView::slide(int step) {
    // This must come before the swap, since recordIndex() reads the centre card. From 2, a step of
    // +1 fills the other card with 3.
    _other->setVoIndex(recordIndex() + step);
    std::swap(_centre, _other);
    // Added again so that the incoming card is drawn above the outgoing one.
    addChild(_centre);
    _centre->stopSound();
    _other->stopRecord();

    const auto show = [this, entry = step > 0 ? BOTTOM : TOP,
                       exit = step > 0 ? TOP : BOTTOM](double share) {
        place(*_centre, between(entry, CENTER, share));
        place(*_other, between(CENTER, exit, share));
    };
    // Puts both cards at their starting poses at once, before the first animated step.
    show(0);
    steps()
        .lockScene()
        .then([this] { dispatchEventWith(ANIMATION_START, true); })
        .animate(DURATION, show)
        .then([this] { dispatchEventWith(ANIMATION_COMPLETE, true); })
        .run();
}

}  // namespace orvel::storyTimeV2
