/*
 * Runs an endless cycle on one lifetime: five seconds hidden, two seconds shown, then anew. Each
 * start goes through hideHand, which drops the waiting steps, so a second start doesn't run beside
 * the first.
 */
#include "orvel/sceneBehaviors/makeAWord/HintHand.h"

#include "runtime/display/Screen.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Steps.h"

namespace orvel::makeAWord {
namespace {

constexpr QPointF AT_TREE{465, 330};
constexpr double FRAMES_A_SECOND = 2;
constexpr int WAIT_MS = 5000;
constexpr int SHOW_MS = 2000;

}  // namespace

HintHand::HintHand(rt::MovieClip::Ptr hand) : _hand(std::move(hand)) {
    _hand->framesPerSecond = FRAMES_A_SECOND;
    _hand->setTouchable(false);
    pointAtTree();
}

void HintHand::pointAtTree() {
    _hand->setPosition(AT_TREE);
}

void HintHand::startShowHandTimer() {
    hideHand();
    rt::Steps(_timers)
        .wait(WAIT_MS)
        .then([this] { showHand(); })
        .wait(SHOW_MS)
        .then([this] { startShowHandTimer(); })
        .run();
}

void HintHand::showHand() {
    // Needs a parent; adding it again brings it to the front.
    _hand->parent()->addChild(_hand);
    _hand->setVisible(true);
    _hand->play();
    rt::Screen::current().juggler().add(_hand);
}

void HintHand::hideHand() {
    _timers.restart();
    _hand->stop();
    _hand->setVisible(false);
    // The destructor comes here too, perhaps when the screen is gone.
    if (rt::Screen::exists()) rt::Screen::current().juggler().remove(_hand);
}

}  // namespace orvel::makeAWord
