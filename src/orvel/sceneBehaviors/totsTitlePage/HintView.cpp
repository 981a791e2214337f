/*
 * Blinks a clip by queueing frame flips on the clock. They share one lifetime, which is restarted
 * to drop the flips still waiting.
 */
#include "orvel/sceneBehaviors/totsTitlePage/HintView.h"

#include "runtime/base/Clock.h"

namespace orvel::totsTitlePage {
namespace {

constexpr int BLINK_MS = 350, BLINKS = 10;

}  // namespace

HintView::HintView(rt::MovieClip::Ptr clip) : _clip(std::move(clip)) {
    _clip->stop();
    addChild(_clip);
    setTouchable(false);
    setVisible(false);
}

void HintView::play() {
    _blinking.restart();
    setVisible(true);
    // Ten flips are even, so a full run of 3.5 s ends on its starting frame.
    for (int blink = 1; blink <= BLINKS; ++blink)
        rt::clock().after(blink * BLINK_MS, _blinking,
                          [this] { _clip->setCurrentFrame(_clip->currentFrame() == 0 ? 1 : 0); });
}

void HintView::stop() {
    _blinking.restart();
    setVisible(false);
}

void HintView::dispose() {
    _blinking.restart();
    Sprite::dispose();
}

}  // namespace orvel::totsTitlePage
