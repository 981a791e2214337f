/*
 * Looks after the monster of one wheel slot, from its entrance to its replacement. initData()
 * makes the monster and showMonster() adds it to the slot's parent, so the slot has to lie in the
 * wheel by then. updateData() exchanges it behind a cloud when the unit or the kind changes.
 * _monsterLife is restarted with each monster and carries its tap and its flight; _life carries
 * the exchange and ends in close().
 */
#include "shell/errorBank/component/WheelItem.h"

#include "runtime/display/Steps.h"
#include "shell/errorBank/ErrorBankConst.h"
#include "shell/errorBank/component/WheelListView.h"

namespace {

/// Where the flight begins, from the monster's point.
constexpr QPointF flightStart(133, 108);
constexpr double flightSeconds = 1.2;
/// Scale and alpha before it.
constexpr double faint = 0.1;
/// Every second monster begins later, so that neighbours move out of step.
constexpr int outOfStepMs = 100;
constexpr int cloudComesMs = 300;
constexpr int cloudStaysMs = 700;

int kindOf(const rt::Value& unit) {
    return WheelListView::monsterType(unit["amount"].toInt());
}

void discard(shellui::SUSkeletonMovie::Ptr& movie) {
    // The member is null before the movie is disposed, so a second call does nothing.
    if (const auto gone = std::exchange(movie, nullptr)) {
        gone->removeFromParent();
        gone->dispose();
    }
}

}  // namespace

void WheelItem::initData(const rt::Value& unit, bool firstLoad) {
    if (unit.isNone()) return showEmpty();
    _dataObj = unit;
    addMonster(kindOf(unit), firstLoad);
}

void WheelItem::updateData(const rt::Value& unit) {
    if (unit.isNone()) return updateMonster(unit);
    // If only the amount changes and the kind stays, the data is replaced and the monster is left
    // alone.
    const bool staysTheSame = idOf(unit) == unitId() && kindOf(unit) == _monsterType;
    _dataObj = unit;
    if (!staysTheSame) updateMonster(unit);
}

void WheelItem::addMonster(int kind, bool firstLoad) {
    removeMonster();
    _monsterType = kind;
    _monster = WheelListView::getMonster(kind);
    // With no movie for this kind the slot keeps its data but has no monster; the other methods
    // test for that.
    if (!_monster) return;
    _monster->setName("monster" + QString::number(_serialNum));
    _monster->clearFadeInTime();
    _monster->stop();
    _monster->setPosition(_point);
    // Starts small and pale only for the flight, which brings it to 1. An update has no flight, so
    // that monster has to be at full size already.
    _monster->setScale(firstLoad ? faint : 1);
    _monster->setAlpha(firstLoad ? faint : 1);
    _tapGesture = std::make_shared<rt::TapGesture>(_monster);
    _tapGesture->on(rt::Gesture::RECOGNIZED, _monsterLife,
                    [this] { dispatchEventWith(ErrorBankConst::DISPOSE_MONSTER); });
}

void WheelItem::showMonster(bool isUpdate) {
    if (!_monster) return;
    parent()->addChild(_monster);
    rt::Steps steps(_monsterLife);
    if (!isUpdate) {
        _monster->setPosition(_point.x() + flightStart.x(), _point.y() + flightStart.y());
        steps.tween(
            _monster, flightSeconds,
            {{"x", _point.x()}, {"y", _point.y()}, {"scaleX", 1}, {"scaleY", 1}, {"alpha", 1}},
            "easeInOutBack");
    }
    // Even slots start to play 100 ms later than odd ones: slot 2 waits, slot 3 does not.
    steps.wait(_serialNum % 2 == 0 ? outOfStepMs : 0).then([this] { monsterPlay(); }).run();
}

void WheelItem::removeMonster() {
    // Comes first, so that no pending step or tap reaches the monster being discarded.
    _monsterLife.restart();
    if (_tapGesture) std::exchange(_tapGesture, nullptr)->dispose();
    discard(_monster);
}

void WheelItem::showEmpty() {
    getItem("wheel")->setVisible(false);
    getItem("wheel1")->setVisible(true);
    _dataObj = nullptr;
}

// The cloud comes after 300 ms and the new monster 700 ms later, a second after the call. When the
// slot is being emptied, unitData() keeps the old unit until then.
void WheelItem::updateMonster(const rt::Value& unit) {
    rt::Steps(_life)
        .wait(cloudComesMs)
        .then([this] { hideBehindCloud(); })
        .wait(cloudStaysMs)
        .then([this, unit] {
            discard(_cloud);
            initData(unit);
            showMonster(true);
            dispatchEventWith(ErrorBankConst::CHANGE_MONSTER);
        })
        .run();
}

void WheelItem::hideBehindCloud() {
    // A slot without a monster has nothing to hide, so its new one appears with no cloud.
    if (!_monster) return;
    removeMonster();
    _cloud = WheelListView::getCloud();
    if (!_cloud) return;
    _cloud->setName("cloud");
    _cloud->setPosition(_point);
    parent()->addChild(_cloud);
    _cloud->play();
}

void WheelItem::monsterStop() {
    if (_monster) _monster->stop();
}

void WheelItem::monsterPlay() {
    if (_monster) _monster->play();
}

void WheelItem::close() {
    // Ended before the monster goes, or an exchange still waiting would put a new one into the
    // closed slot.
    _life.end();
    removeMonster();
    discard(_cloud);
}
