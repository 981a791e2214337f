#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/SpiderObjectBaseView.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::matching {

/// Lets the pupil join the items of two sets one to one, by a drag or by two taps, and judges the
/// pairs. Buttons, sounds of the verdict and locks are the page's.
///
///     _linker.playEffect = [this](const QString& name) { playEffect(name); };
///     _linker.onChange = [this] { enableSubmit(_linker.isComplete()); };
///     _linker.add(item, Item::ROLE_POSITIVE, question);
class Linker {
public:
    using Item = SpiderObjectBaseView;
    using Items = std::vector<Item::Ptr>;

    Linker();

    /// "select" and "deselect".
    std::function<void(const QString& name)> playEffect;
    /// After every touch that ends.
    std::function<void()> onChange;
    /// Without one, both ends must have the same question.
    std::function<bool(const QuestionVO&, const QuestionVO&)> belongTogether;
    /// Whether an item that a tap has picked stays so through a drag that links nothing.
    bool dragKeepsPick = false;

    /// The question may be null, and be given to the item later.
    void add(const Item::Ptr& item, Item::Role role, const QuestionVO::Ptr& question);
    /// Whether the items that it has can be linked now; at first they can.
    void setTakesTouches(bool takesTouches);
    /// In the order in which they were added.
    const Items& positives() const { return _sets[Item::ROLE_POSITIVE]; }
    const Items& negatives() const { return _sets[Item::ROLE_NATIVE]; }

    /// Every positive item has a partner.
    bool isComplete() const;
    /// Forgets the pick and marks every pair right or wrong; answers whether all are right.
    bool judge();
    /// Forgets the pick and the finger, and resets every item.
    void reset();

private:
    void onBegan(Item& item, QPointF global);
    void onEnded(Item& item, rt::TouchPhase phase, QPointF global);
    void onTap(Item& item);
    Item* searchPartner(const Item& seeker, QPointF global, bool needResult);
    void connectWithPartnerSuccess() { _picked = nullptr; }
    bool isRight(const Item& item) const;
    void untouchAllButPick();
    void letGo();

    std::array<Items, 2> _sets;
    Item* _picked = nullptr;
    rt::FingerFollower _finger;
};

}  // namespace orvel::matching
