#pragma once

#include "orvel/sceneBehaviors/pointMatching/uiComponents/BaseItemView.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::pointMatching {

/// Lets the pupil hear the horns and join them to the blocks, by a drag or by two taps. An item
/// whose drag links nothing is selected, as by a tap.
class PointLinker {
public:
    using Item = BaseItemView;

    PointLinker();

    std::function<void(const QString& name)> playEffect;
    /// A link may have been made or lost.
    std::function<void()> onConnectComplete;
    bool takesTouches = true;

    /// All items have one parent.
    void add(const Item::Ptr& item);
    /// Forgets the finger, the selection and the horn that was heard last.
    void letGo();

private:
    void onBegan(Item& item);
    void onMoved(Item& item, QPointF global);
    void onEnded(Item& item);
    void onCancelled(Item& item);
    void select(Item& item);
    void checkCurtSound(Item& item);
    void aim(Item* target);
    Item* getHitItem(QPointF global) const;

    std::vector<Item::Ptr> _items;
    Item *mSelectedItem = nullptr, *mHitItem = nullptr, *mCurtSoundItem = nullptr;
    bool mMoved = false;
    rt::FingerFollower _finger;
};

}  // namespace orvel::pointMatching
