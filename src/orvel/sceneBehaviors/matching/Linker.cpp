/*
 * Turns finger events into links between two sets of items. The finger follower reports each
 * phase, and the item hears of it first; through its callbacks the item can search for a partner
 * or report a link. _picked carries the first of two taps over to the second, and letGo() clears
 * it before every verdict and reset.
 */
#include "orvel/sceneBehaviors/matching/Linker.h"

#include "runtime/display/LastTap.h"

namespace orvel::matching {

using Grip = rt::FingerFollower::Grip;
using TouchStatus = Linker::Item::TouchStatus;

Linker::Linker() {
    using enum rt::TouchPhase;
    _finger.carries = false;
    _finger.slop = 0;
    _finger.onGrab = [this](const Grip& grip) { onBegan(*grip.as<Item>(), grip.global); };
    _finger.onMove = [](const Grip& grip) { grip.as<Item>()->onTouchHandler(Moved, grip.global); };
    _finger.onDrop = [this](const Grip& grip) { onEnded(*grip.as<Item>(), Ended, grip.global); };
    _finger.onCancel = [this](const Grip& grip) {
        onEnded(*grip.as<Item>(), Cancelled, grip.global);
    };
}

void Linker::add(const Item::Ptr& item, Item::Role role, const QuestionVO::Ptr& question) {
    // The role comes before the data, because an item may choose its text by its role.
    item->role = role;
    // The callbacks hold this linker's address, so it must stay in place for as long as the items
    // may call them.
    item->searchPartnerCallback = std::bind_front(&Linker::searchPartner, this);
    item->connectWithPartnerSuccessCallback = [this] { connectWithPartnerSuccess(); };
    item->setData(question);
    _sets[role].push_back(item);
    _finger.watch(item);
}

void Linker::setTakesTouches(bool takesTouches) {
    for (const Items& set : _sets)
        for (const Item::Ptr& item : set)
            takesTouches ? _finger.watch(item) : _finger.unwatch(*item);
}

void Linker::onBegan(Item& item, QPointF global) {
    item.onTouchHandler(rt::TouchPhase::Began, global);
    if (item.touchStatus() == TouchStatus::None) playEffect(Effect::SELECT);
    if (_picked && _picked != &item && _picked->role == item.role)
        _picked->setTouchStatus(TouchStatus::None);
    item.setTouchStatus(TouchStatus::Touch);
}

void Linker::onEnded(Item& item, rt::TouchPhase phase, QPointF global) {
    item.onTouchHandler(phase, global);
    if (phase == rt::TouchPhase::Cancelled) {
        // A touch that is broken off leaves the pick valid, so its mark is put back.
        if (_picked) _picked->setTouchStatus(TouchStatus::Touch);
    } else if (item.liesUnder(global)) {
        // Released over itself, the touch counts as a tap; anywhere else it was a drag, and only
        // its mark is left to clear.
        onTap(item);
    } else {
        item.setTouchStatus(TouchStatus::None);
    }
    untouchAllButPick();
    if (onChange) onChange();
}

void Linker::onTap(Item& item) {
    // The pick is emptied first, so a finished pair leaves none behind. Tap a positive item and
    // then a negative one: the first is picked, then taken out, and connects to the second.
    // Tapping the first again would only deselect it.
    Item* const first = std::exchange(_picked, nullptr);
    if (first == &item) return playEffect(Effect::DESELECT);
    rt::LastTap::current().changeMeaning();
    if (!first || first->role == item.role)
        _picked = &item;
    else if (item.role == Item::ROLE_POSITIVE)
        item.connectPartnerForPositiveRole(*first);
    else
        first->connectPartnerForPositiveRole(item);
}

Linker::Item* Linker::searchPartner(const Item& seeker, QPointF global, bool needResult) {
    if (!dragKeepsPick) _picked = nullptr;
    Item* found = nullptr;
    for (const Item::Ptr& item : seeker.role == Item::ROLE_POSITIVE ? negatives() : positives()) {
        const bool isHit = item->touchable() && item->liesUnder(global);
        // There is no early exit: the last hit wins, and the loop also has to clear the marks of
        // the others.
        if (isHit) found = item.get();
        item->setTouchStatus(isHit && !needResult ? TouchStatus::Touch : TouchStatus::None);
    }
    return found;
}

void Linker::untouchAllButPick() {
    for (const Items& set : _sets)
        for (const Item::Ptr& item : set)
            if (item.get() != _picked) item->setTouchStatus(TouchStatus::None);
}

void Linker::letGo() {
    if (const auto held = std::static_pointer_cast<Item>(_finger.held()))
        held->onTouchHandler(rt::TouchPhase::Cancelled, {});
    _finger.letGo();
    _picked = nullptr;
    untouchAllButPick();
}

bool Linker::isComplete() const {
    // all_of() is true for an empty set, so emptiness is ruled out first.
    return !positives().empty() && std::ranges::all_of(positives(), &Item::partnerItemView);
}

bool Linker::isRight(const Item& item) const {
    const QuestionVO::Ptr &own = item.data(), &other = item.partnerItemView()->data();
    return own == other || (belongTogether && belongTogether(*own, *other));
}

bool Linker::judge() {
    letGo();
    // A second finger can submit while the first has pulled a line loose.
    bool areAllRight = isComplete();
    for (const Item::Ptr& item : positives()) {
        // isRight() needs a partner, so loose items are skipped and get no mark. With two right
        // pairs and one loose item, both pairs are marked right, yet the result is false.
        if (!item->partnerItemView()) continue;
        const auto verdict =
            isRight(*item) ? Item::ConnectionStatus::Right : Item::ConnectionStatus::Wrong;
        item->setConnectionStatus(verdict);
        item->partnerItemView()->setConnectionStatus(verdict);
        areAllRight &= verdict == Item::ConnectionStatus::Right;
    }
    return areAllRight;
}

void Linker::reset() {
    letGo();
    for (const Items& set : _sets)
        for (const Item::Ptr& item : set)
            item->resetStatus();
}

}  // namespace orvel::matching
