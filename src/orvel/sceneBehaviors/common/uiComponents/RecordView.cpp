/*
 * Shows the record button in its idle, recording, assessing and grey looks, and tells holds from
 * taps. A touch starts a timer for LONG_GESTURE that lives as long as _press, and lifting the
 * finger sends RECORD_CLICK in either case. The looks share the same parts, and _turning keeps the
 * spinner going until playIdle().
 */
#include "orvel/sceneBehaviors/common/uiComponents/RecordView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Clock.h"
#include "runtime/display/EachFrame.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/LastTap.h"

#include <numbers>

namespace orvel {
namespace {

constexpr int LONG_PRESS_MS = 500;
constexpr double SECONDS_A_TURN = 2;
constexpr double CIRCLE_DROP = 2;

}  // namespace

void RecordView::onCreateComplete() {
    _button = getItem<rt::Button>("recordBtn");
    _volumeBar = getItem<plumo::SUMaskProgressBar>("volumeBar");
    _recordBg = getItem("recordBg");
    _mic = getItem("mic");
    _waitCircle = getItem("waitCircle");
    // The circle then spins on the spot instead of about its corner.
    pivotToCentre(*_waitCircle);
    _waitCircle->setY(_waitCircle->y() + CIRCLE_DROP);
    playIdle();
    rt::useHandCursor(*this, _life);
    on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) { onTouch(event); });
}

void RecordView::onTouch(const rt::TouchEvent& event) {
    using rt::TouchPhase;
    if (event.touch(*this, TouchPhase::Began) && !_press) {
        // Lifted after 300 ms it sends just the click; after 700 ms it has sent LONG_GESTURE
        // first. A second finger finds _press set and starts no new timer.
        rt::clock().after(LONG_PRESS_MS, _press.emplace(),
                          [this] { dispatchEventWith(LONG_GESTURE); });
    } else if (event.touch(*this, TouchPhase::Cancelled)) {
        _press.reset();
    } else if (event.touch(*this, TouchPhase::Ended)) {
        _press.reset();
        dispatchEventWith(RECORD_CLICK);
    }
}

void RecordView::playIdle() {
    plumo::UIHelper::btnEnable(this);
    setBG(STATE_IDLE);
    _mic->setVisible(false);
    _waitCircle->setVisible(false);
    _volumeBar->setVisible(false);
    _turning.reset();
}

void RecordView::playRecording() {
    setBG(STATE_RECORDING);
    _mic->setVisible(true);
    _waitCircle->setVisible(false);
}

void RecordView::playAssessing() {
    // Has to come first, because it hides the circle shown below.
    playRecording();
    setTouchable(false);
    _waitCircle->setVisible(true);
    _volumeBar->setVisible(false);
    if (_turning) return;
    rt::eachFrame(_turning.emplace().token(), [this](double seconds) {
        constexpr double turn = 2 * std::numbers::pi;
        // A frame of 0.1 s adds a twentieth of a turn.
        _waitCircle->setRotation(
            std::fmod(_waitCircle->rotation() + turn * seconds / SECONDS_A_TURN, turn));
        return !isDisposed();
    });
}

void RecordView::playGary() {
    plumo::UIHelper::btnDisable(this);
}

void RecordView::setVol(double level) {
    _volumeBar->setVisible(true);
    // The root lifts quiet levels: 0.04 gives a ratio of 0.2, and 0.25 gives 0.5. A level below 0
    // counts as 0, since its root would not be a number.
    _volumeBar->setRatio(std::sqrt(std::max(level, 0.0)));
}

void RecordView::setBG(int state) {
    // What has started a take now ends it.
    rt::LastTap::current().changeMeaning();
    _button->setVisible(state == STATE_IDLE);
    _recordBg->setVisible(state == STATE_RECORDING);
}

}  // namespace orvel
