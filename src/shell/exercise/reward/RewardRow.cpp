/*
 * Slides a fixed set of flower views over a longer list of days. The pan drives the carousel
 * through the follower's handlers, and whenever the carousel reports a new order,
 * refreshRewardList() writes the matching days into the views. Taps wait for the pan to fail, so a
 * drag doesn't open a tip. The tip's owner and the screen tap change together: the tap is enabled
 * just while a tip is open.
 */
#include "shell/exercise/reward/RewardRow.h"

#include "runtime/display/LastTap.h"
#include "shell/lists/Panels.h"

using rt::Gesture;

namespace {

// One view at either end is spare, for the day that slides in; of seven views five count as whole.
constexpr int wholeViews = ClassReward::RECORD_NUM - 2;
constexpr double slideSeconds = 0.6;
constexpr qint64 brakeDelay = 100;  // ms

}  // namespace

RewardRow::RewardRow(const rt::DisplayObject::Ptr& screen, std::shared_ptr<ClassReward> page)
    : _page(std::move(page)),
      _carousel({_page->rewards().begin(), _page->rewards().end()}, slideSeconds),
      _pan(std::make_shared<rt::PanGesture>(screen)),
      _screenTap(std::make_shared<rt::TapGesture>(screen)),
      _brake(std::make_shared<rt::LongPressGesture>(screen)),
      _follower(_pan, Qt::Horizontal, panHandlers()) {
    _carousel.onOrderChanged = [this] { refreshRewardList(); };
    _carousel.onComplete = [this] { _brake->setEnabled(false); };
    _brake->minPressDuration = brakeDelay;
    _brake->setEnabled(false);
    _brake->on(Gesture::BEGAN, _life, [this] {
        // A finger that rests on the gliding row for brakeDelay stops it where it is.
        _carousel.stopTween();
        _brake->setEnabled(false);
    });

    _taps.requireGestureToFail(_pan);
    for (const ClassRewardRecord::Ptr& view : _page->rewards())
        addTap(view, [this, &view = *view] { toggleTip(view); });
    _screenTap->requireGestureToFail(_pan);
    _screenTap->shouldReceiveTouch = [this](const Gesture&, const rt::Touch& touch) {
        // Touches on the row's own targets are left to their own taps. If the screen tap closed
        // the tip first, toggleTip() would find it closed and open it again.
        return std::ranges::none_of(_tapTargets, [&](const auto& own) { return touch.isOn(*own); });
    };
    _screenTap->on(Gesture::RECOGNIZED, _life, [this] { closeTip(); });
    closeTip();
}

RewardRow::~RewardRow() {
    // The listeners and callbacks capture this, so they are ended before the members go.
    _life.end();
    _carousel.destroy();
    for (const Gesture::Ptr& gesture : std::vector<Gesture::Ptr>{_pan, _screenTap, _brake})
        gesture->dispose();
}

void RewardRow::addTap(const rt::DisplayObject::Ptr& target, const std::function<void()>& action) {
    _tapTargets.push_back(target);
    _taps.add(target, [action] {
        Panels::playClick();
        action();
    });
}

PanFollower::Handlers RewardRow::panHandlers() {
    const auto begin = [this] {
        closeTip();
        _carousel.stopTween();
        _carousel.startDragMove();
        return true;
    };
    const auto move = [this](double pixels) {
        _carousel.updateVelocityData(pixels);
        _carousel.dragMove(pixels);
    };
    const auto release = [this] {
        _carousel.stopDragMove(true);
        // Letting go need not start a glide, and without one there is nothing to brake.
        _brake->setEnabled(_carousel.isTweening());
    };
    return {begin, move, release};
}

void RewardRow::show(std::vector<rt::Value> days) {
    _days = std::move(days);
    _maxReward = 0;
    _usePinkColor = false;
    for (const rt::Value& day : _days) {
        const int gold = ClassRewardRecord::sumOf(day);
        // Days of 5, 3 and 5 gold set the flag at the 3; with 5 and 5 it stays off, as no day is
        // then better than another.
        _usePinkColor |= _maxReward != 0 && _maxReward != gold;
        _maxReward = std::max(_maxReward, gold);
    }
    _carousel.stopTween();
    _carousel.resetItems();
    // Twelve days with five whole views allow seven steps; five days or fewer allow none.
    _carousel.setMaxSlideNum(std::max(0, int(_days.size()) - wholeViews));
    _carousel.moveToLast();
    refreshRewardList();
}

void RewardRow::refreshRewardList() {
    // The first view is the spare one, a day before the current index. At index 0 it gets day -1,
    // which doesn't exist, and update() hides it.
    int day = _carousel.curIndex() - 1;
    for (const rt::DisplayObject::Ptr& view : _carousel.showList()) {
        const bool exists = day >= 0 && day < int(_days.size());
        static_cast<ClassRewardRecord&>(*view).update(exists ? _days[size_t(day)] : rt::Value(),
                                                      _maxReward, _usePinkColor);
        ++day;
    }
}

void RewardRow::toggleTip(const ClassRewardRecord& view) {
    rt::LastTap::current().changeMeaning();
    // Read before closeTip() clears the owner, so that a second tap on the same flower just closes
    // its tip.
    const bool wasOpen = _tipOwner == &view;
    _carousel.stopTween();
    closeTip();
    if (wasOpen) return;
    _tipOwner = &view;
    _page->showTip(view);
    _screenTap->setEnabled(true);
}

void RewardRow::closeTip() {
    _tipOwner = nullptr;
    _page->closeTip();
    _screenTap->setEnabled(false);
}
