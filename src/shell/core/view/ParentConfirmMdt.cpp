/*
 * Asks for a swipe in a randomly chosen direction and reports whether it was made. The offsets of
 * the pan are summed into a path while reversals are counted, and the end of the gesture judges
 * that sum by direction and angle. The answer first closes the popup and then calls the payload; a
 * cancelled or failed gesture answers false.
 */
#include "shell/core/view/ParentConfirmMdt.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Random.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"

#include <array>
#include <cmath>
#include <numbers>

namespace {

/// A finger that shakes turns now and then.
constexpr int mostTurns = 4;
// About 0.466: the path may stray up to 25 degrees from the wanted axis.
const double maxTan = std::tan(25 * std::numbers::pi / 180);

struct Direction {
    const char* word;
    QPoint step;
};
const std::array<Direction, 4> directions{
    {{"上", {0, -1}}, {"下", {0, 1}}, {"左", {-1, 0}}, {"右", {1, 0}}}};

// Fractions are cut towards zero, so less than a pixel along an axis counts as no direction there.
QPoint wholePart(QPointF point) {
    return {int(point.x()), int(point.y())};
}

}  // namespace

ParentConfirmMdt::ParentConfirmMdt()
    : UIBaseMdt(NAME, {.assetCachable = true, .isPopup = true, .fullScreenLoading = false},
                "ui_cfg/parentConfirm_cfg.xml", "parentConfirm", NAME) {}

void ParentConfirmMdt::initViewComponent() {
    _direction = rt::randomInt(0, int(directions.size()) - 1);
    const auto content = _view->getItem<shellui::SUContainer>("contentContainer");
    if (const auto text = content ? content->getItem<rt::TextField>("text") : nullptr)
        text->setText(QString("为了确保您是家长,\n请用一根手指向%1滑动")
                          .arg(directions[size_t(_direction)].word));

    _pan = std::make_shared<rt::PanGesture>(_view->getItem("touchArea"));
    _pan->on(rt::Gesture::BEGAN, _life, [this] { begin(); });
    _pan->on(rt::Gesture::CHANGED, _life, [this] { follow(); });
    _pan->on(rt::Gesture::ENDED, _life, [this] { answer(!_isFailed && isRightWay()); });
    for (const QString& end : {rt::Gesture::CANCELLED, rt::Gesture::FAILED})
        _pan->on(end, _life, [this] { answer(false); });
}

void ParentConfirmMdt::begin() {
    _isFailed = false;
    _turns = 0;
    _way = {_pan->offsetX(), _pan->offsetY()};
    _wayBefore = wholePart(_way);
}

void ParentConfirmMdt::follow() {
    if (_isFailed) return;
    const QPointF step(_pan->offsetX(), _pan->offsetY());
    _way += step;
    // A step is a turn when it runs against the path so far on either axis: after (12, -40), a
    // step of (0, 3) gives -120.
    const bool turnsBack = _wayBefore.x() * step.x() < 0 || _wayBefore.y() * step.y() < 0;
    if (turnsBack) {
        logger().info("dir changed! _offsetX:{0},{1} {2},{3}",
                      {_way.x(), _way.y(), _wayBefore.x(), _wayBefore.y()});
        // The fifth turn fails the swipe, and only begin() clears that.
        _isFailed = ++_turns > mostTurns;
        if (_isFailed) return;
    }
    _wayBefore = wholePart(_way);
}

bool ParentConfirmMdt::isRightWay() const {
    logger().info("offsetX:{0} offsetY:{1} max_tan:{2}", {_way.x(), _way.y(), maxTan});
    const QPointF step = directions[size_t(_direction)].step;
    const double along = QPointF::dotProduct(_way, step);
    const double aside = QPointF::dotProduct(_way, {step.y(), step.x()});
    // For "up" and a path of (20, -50), along is 50 and aside is -20; the ratio 0.4 passes, while
    // (30, -50) gives 0.6 and does not. Testing along first turns down the opposite direction and
    // keeps zero out of the division.
    return along > 0 && std::abs(aside / along) <= maxTan;
}

void ParentConfirmMdt::answer(bool isParent) {
    // Closing can run disposeViewsAndData(), which empties _callback, so the call needs its own
    // copy.
    const rt::Value callback = _callback;
    sendNotification(NotificationName::CLOSE_POPUP,
                     MdtSwitchContext::buildInstance(MdtClass::of<ParentConfirmMdt>()));
    callback.call({isParent});
}

void ParentConfirmMdt::disposeViewsAndData() {
    _callback = {};
    if (_pan) {
        _pan->dispose();
        // Its own listener may be what closes the gate.
        rt::later([pan = std::exchange(_pan, nullptr)] {});
    }
    UIBaseMdt::disposeViewsAndData();
}
