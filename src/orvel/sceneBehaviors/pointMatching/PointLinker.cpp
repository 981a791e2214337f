/*
 * Turns the finger's course into links between items. A grab marks the item, a move off its face
 * draws a line and aims at an item of the other set, and the drop plays or stops a horn, updates
 * the selection and makes the link. Tap and drag share this path, and mMoved tells them apart. The
 * selected, aimed at and last heard items are plain pointers into _items, which keeps them alive.
 */
#include "orvel/sceneBehaviors/pointMatching/PointLinker.h"

#include "runtime/display/LastTap.h"

namespace orvel::pointMatching {

namespace {

using Grip = rt::FingerFollower::Grip;

bool areOfOneSet(const BaseItemView& one, const BaseItemView& other) {
    return one.isSoundItem() == other.isSoundItem();
}

}  // namespace

PointLinker::PointLinker() {
    _finger.carries = false;
    _finger.slop = 0;
    _finger.mayGrab = [this](const Grip&) { return takesTouches; };
    _finger.onGrab = [this](const Grip& grip) { onBegan(*grip.as<Item>()); };
    _finger.onMove = [this](const Grip& grip) { onMoved(*grip.as<Item>(), grip.global); };
    _finger.onDrop = [this](const Grip& grip) { onEnded(*grip.as<Item>()); };
    _finger.onCancel = [this](const Grip& grip) { onCancelled(*grip.as<Item>()); };
}

void PointLinker::add(const Item::Ptr& item) {
    _items.push_back(item);
    _finger.watch(item);
}

void PointLinker::onBegan(Item& item) {
    item.showSelected();
    // Brought to the front among its siblings, so that its line is drawn over them.
    item.parent()->setChildIndex(rt::shared(&item), item.parent()->numChildren() - 1);
    mMoved = false;
}

void PointLinker::onMoved(Item& item, QPointF global) {
    // Until the finger leaves the face this is still a tap. Once mMoved is set, coming back does
    // not make it one again.
    if (!mMoved && item.liesUnder(global)) return;
    if (mSelectedItem && mSelectedItem != &item)
        std::exchange(mSelectedItem, nullptr)->showNormal();
    item.connectMove(global);
    // Only the first move can have cost the item its old link, so it is reported once for each
    // drag.
    if (!std::exchange(mMoved, true)) onConnectComplete();

    Item* const hit = getHitItem(global);
    // Over an item of its own set, itself included, the aim stays as it was.
    if (!hit || !areOfOneSet(item, *hit)) aim(hit);
}

void PointLinker::aim(Item* target) {
    if (target == mHitItem) return;
    if (mHitItem) mHitItem->showNormal();
    if (target) target->showSelected();
    mHitItem = target;
}

PointLinker::Item* PointLinker::getHitItem(QPointF global) const {
    // The line ends at a small point, around which there is nothing to hit.
    const auto found = std::ranges::find_if(_items, [&](const Item::Ptr& item) {
        const QRectF area = item->getBounds(item.get());
        // Items found right are not touchable, so no drag can take their partner away.
        return item->touchable() && area.contains(item->globalToLocal(global));
    });
    return found == _items.end() ? nullptr : found->get();
}

void PointLinker::onEnded(Item& item) {
    checkCurtSound(item);
    // Must come before the link. After a drag no other item is still selected, so this links
    // nothing by itself, and a target found below cancels the selection.
    select(item);
    if (std::exchange(mMoved, false)) item.clear();
    if (Item* const target = std::exchange(mHitItem, nullptr)) {
        item.connectEnd(*target);
        mSelectedItem = nullptr;
    }
    onConnectComplete();
}

void PointLinker::select(Item& item) {
    Item* const first = std::exchange(mSelectedItem, nullptr);
    if (first) first->showNormal();
    // A second tap on the selected item only lets it go.
    if (first == &item) return playEffect(Effect::DESELECT);
    rt::LastTap::current().changeMeaning();
    if (!item.isSoundItem()) playEffect(Effect::SELECT);
    // The item tapped first makes the link and thus owns the line. Two items of one set do not
    // link; the selection passes to the later one.
    if (first && !areOfOneSet(*first, item)) return first->connectEnd(item);
    mSelectedItem = &item;
}

void PointLinker::checkCurtSound(Item& item) {
    Item* const before = std::exchange(mCurtSoundItem, nullptr);
    if (before) before->stop();
    // A release on the horn heard last only stops it, and one on a block silences any horn.
    if (before == &item || !item.isSoundItem()) return;
    mCurtSoundItem = &item;
    item.play();
}

void PointLinker::onCancelled(Item& item) {
    aim(nullptr);
    // A cancelled tap keeps the item's link; a drag has already given it up.
    if (std::exchange(mMoved, false)) item.clear();
    if (&item != mSelectedItem) item.showNormal();
}

void PointLinker::letGo() {
    // Has to run while the selection is still known, since onCancelled() spares the selected
    // item's look.
    if (const auto held = std::static_pointer_cast<Item>(_finger.held())) onCancelled(*held);
    _finger.letGo();
    if (mSelectedItem) std::exchange(mSelectedItem, nullptr)->showNormal();
    mCurtSoundItem = nullptr;
}

}  // namespace orvel::pointMatching
