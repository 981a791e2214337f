/*
 * Fills the seven slots with numbers and positions from the layout, and makes the monster and
 * cloud movies, choosing a monster by the number of mistakes.
 */
#include "shell/errorBank/component/WheelListView.h"

using shellui::SUSkeletonMovie;

namespace {

constexpr int kindOfAmount[] = {0, 1, 2, 3, 3, 4, 4};
constexpr int largestKind = 5;
constexpr int cloudIndex = 6;

// Weak, so it does not keep the factory alive; once the owners let go of it, lock() yields null.
std::weak_ptr<rt::SkeletonFactory> monsterFactory;

}  // namespace

void WheelListView::setMonsterFactory(const std::shared_ptr<rt::SkeletonFactory>& factory) {
    monsterFactory = factory;
}

SUSkeletonMovie::Ptr WheelListView::getMonster(int kind) {
    return SUSkeletonMovie::createSkeletonMovie(monsterFactory.lock().get(), kind);
}

SUSkeletonMovie::Ptr WheelListView::getCloud() {
    return getMonster(cloudIndex);
}

// Amounts 3 and 4 both give kind 3, and 5 and 6 give 4; from 7 on, as below 0, it is 5.
int WheelListView::monsterType(int amount) {
    return amount >= 0 && amount < std::ssize(kindOfAmount) ? kindOfAmount[amount] : largestKind;
}

void WheelListView::onCreateComplete() {
    const QList<QPointF> points = getPayloadPoints("monsterPoints");
    // The names run backwards: slot 0 is "wheel7" and slot 6 is "wheel1". A point missing from the
    // payload becomes (0, 0).
    for (int i = 0; i < SLOTS; ++i) {
        _wheels.push_back(getItem<WheelItem>("wheel" + QString::number(SLOTS - i)));
        _wheels.back()->setNum(i);
        _wheels.back()->setPoint(points.value(i));
    }
}

void WheelListView::showAvatar(const rt::DisplayObject::Ptr& head) {
    if (head) getItem<rt::Sprite>("avatar")->addChild(head);
}

bool WheelListView::holds(const rt::Value& unit) const {
    return std::ranges::count(_wheels, WheelItem::idOf(unit), &WheelItem::unitId) > 0;
}
