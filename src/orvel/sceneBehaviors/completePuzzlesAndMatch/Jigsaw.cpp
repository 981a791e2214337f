/*
 * Lets the pupil drag picture halves with one finger. scatter() lays them out in the pool and has
 * the finger watch them; its callbacks then take a half through lift(), movingPuzzleItem() and
 * tryToPuzzleTwoItems(), which joins it with its partner, gives it to a slot or sends it back. The
 * pool must be set before scatter(), and the two callbacks before the first touch.
 */
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/Jigsaw.h"

#include "runtime/base/Random.h"

#include <QLineF>

#include <numbers>

namespace orvel::completePuzzlesAndMatch {

namespace {

using Grip = rt::FingerFollower::Grip;

constexpr double JOIN_HEIGHT = 57;
constexpr double MOST_TILT = std::numbers::pi / 6;
/// Of these the place with the most room around it is taken.
constexpr int PLACES_TRIED = 40;

QRectF uprightBox(const PuzzleItemView& half) {
    QRectF box(0, 0, half.width(), half.height());
    box.moveCenter(half.middle());
    return box;
}

double distanceToNearest(QPointF place, const std::vector<QPointF>& others) {
    // With no others yet this stays the result, so all tries for the first place are equal and the
    // first one is taken.
    double nearest = std::numeric_limits<double>::max();
    for (const QPointF other : others)
        nearest = std::min(nearest, QLineF(place, other).length());
    return nearest;
}

}  // namespace

std::vector<QPointF> scatteredPlaces(const QRectF& room, size_t count) {
    std::vector<QPointF> places;
    // Holds the places by reference, so each new place is measured against all those chosen before
    // it.
    const auto roomAround = [&](QPointF place) { return distanceToNearest(place, places); };
    while (places.size() < count) {
        std::array<QPointF, PLACES_TRIED> tried;
        for (QPointF& place : tried)
            place = {room.x() + room.width() * rt::random(),
                     room.y() + room.height() * rt::random()};
        places.push_back(std::ranges::max(tried, {}, roomAround));
    }
    return places;
}

bool lieJoined(const QRectF& left, const QRectF& right) {
    // With halves 200 wide, the right centre must lie more than 100 and less than 200 to the right
    // of the left one, and less than 57 above or below it.
    const QPointF apart = right.center() - left.center();
    return apart.x() > int(right.width()) / 2 && apart.x() < left.width() &&
           std::abs(apart.y()) < JOIN_HEIGHT;
}

Jigsaw::Jigsaw() {
    // The follower does not move the half itself; movingPuzzleItem() does, by putting its middle
    // under the finger.
    _finger.carries = false;
    _finger.slop = 0;
    _finger.onGrab = [this](const Grip& grip) { lift(grip.as<Half>()); };
    _finger.onMove = [this](const Grip& grip) { movingPuzzleItem(grip.as<Half>(), grip.global); };
    _finger.onDrop = [this](const Grip& grip) {
        tryToPuzzleTwoItems(grip.as<Half>(), grip.global);
    };
    _finger.onCancel = [this](const Grip& grip) {
        // The half goes to its place in the pool even if it came from a slot, since lift() has
        // already made the slots give it up.
        grip.as<Half>()->backToPuzzleItemPool();
        letGo(*grip.as<Half>());
    };
}

void Jigsaw::add(const Half::Ptr& half) {
    _halves.push_back(half);
}

void Jigsaw::scatter() {
    // Comes first, so that no drag goes on while the halves are given new places.
    _finger.letGo();
    if (_halves.empty()) return;
    rt::shuffle(_halves);
    // Half the diagonal, so that a half stays within the pool however it is tilted: 120 x 160 has
    // a diagonal of 200 and keeps 100 from each edge. The first half stands for all, which are
    // taken to be of one size.
    const int reach = int(std::hypot(_halves.front()->width(), _halves.front()->height())) / 2;
    const QRectF room = pool->getBounds(pool->parent()).adjusted(reach, reach, -reach, -reach);
    const std::vector<QPointF> places = scatteredPlaces(room, _halves.size());
    for (size_t i = 0; const Half::Ptr& half : _halves) {
        pool->parent()->addChild(half);
        half->resetStatus();
        // Needed on every round, because halves that were joined are no longer watched.
        _finger.watch(half);
        // Turns a random number from 0 to 1 into one from -1 to 1, for a tilt of up to 30 degrees
        // either way.
        half->rotationInPool = MOST_TILT * (2 * rt::random() - 1);
        half->positionInPool = places[i++];
        half->backToPuzzleItemPool();
    }
}

void Jigsaw::lift(const Half::Ptr& half) {
    // The last child is drawn in front, so the held half covers all the others.
    half->parent()->setChildIndex(half, half->parent()->numChildren() - 1);
    half->setHeld(true);
    half->setRotation(half->rotationInPool);
    // Every slot is told, as there is no record here of which one holds the half.
    for (const auto& slot : pictureSlots)
        slot->giveUp(*half);
    playEffect(Effect::SELECT);
}

void Jigsaw::movingPuzzleItem(const Half::Ptr& half, QPointF global) {
    rt::Sprite& stage = *half->parent();
    half->setMiddle(stage.globalToLocal(global));
    for (const auto& slot : pictureSlots)
        slot->highlightAt(global, half->side());
    // A partner close enough to join is brought directly behind the held half, so that no other
    // half lies between them. With the held half at index 9 it moves to 8.
    if (const Half::Ptr partner = searchPuzzleItemInPuzzlePool(*half))
        stage.setChildIndex(partner, stage.getChildIndex(half.get()) - 1);
}

void Jigsaw::tryToPuzzleTwoItems(const Half::Ptr& half, QPointF global) {
    // The middle of the half decides: inside the pool it may join its partner or stay, outside it
    // needs a slot.
    containInPool(*half) ? dropInPool(half, global) : dropOnSlot(half, global);
    letGo(*half);
    // A joined half is still hit, but can no longer be taken.
    for (const Half::Ptr& each : _halves)
        if (!each->touchable()) _finger.unwatch(*each);
    // Asked after every drop, once the half is let go and joined halves are unwatched, so the page
    // is told when nothing is held any more.
    if (std::ranges::all_of(pictureSlots, &PuzzleImageItemView::isFull)) onComplete();
}

void Jigsaw::dropInPool(const Half::Ptr& half, QPointF global) {
    const Half::Ptr partner = searchPuzzleItemInPuzzlePool(*half);
    if (!partner) {
        // Without a partner the half stays where it was dropped, and this becomes the place it
        // returns to later.
        half->positionInPool = half->parent()->globalToLocal(global);
        return half->backToPuzzleItemPool();
    }
    const auto slot = std::ranges::find_if(pictureSlots, &PuzzleImageItemView::isEmpty);
    if (slot == pictureSlots.end()) return;
    (*slot)->take(half);
    (*slot)->take(partner);
}

void Jigsaw::dropOnSlot(const Half::Ptr& half, QPointF global) {
    for (const auto& slot : pictureSlots) {
        // checkIfMatch() is given no point, so the slot is told the drop point just before. The
        // first slot that matches takes the half.
        slot->highlightAt(global, half->side());
        if (slot->checkIfMatch(*half)) return slot->take(half);
    }
    playEffect(Effect::WRONG);
    half->backToPuzzleItemPool();
}

// Ends every drag, dropped or cancelled, so that no highlight outlasts it.
void Jigsaw::letGo(Half& half) {
    half.setHeld(false);
    for (const auto& slot : pictureSlots)
        slot->clearHighlights();
}

bool Jigsaw::containInPool(const Half& half) const {
    // Bounds and middle can be compared only because the pool and the half have the same parent.
    return pool->getBounds(pool->parent()).contains(half.middle());
}

Jigsaw::Half::Ptr Jigsaw::searchPuzzleItemInPuzzlePool(const Half& half) const {
    // Relies on add() having been given both halves of every question; the two are known by their
    // equal data().
    const Half::Ptr& other = *std::ranges::find_if(_halves, [&](const Half::Ptr& each) {
        return each->data() == half.data() && each.get() != &half;
    });
    if (!containInPool(half) || !containInPool(*other)) return nullptr;
    const QRectF own = uprightBox(half), others = uprightBox(*other);
    // lieJoined() wants the left box first, so the order depends on which half is held.
    const bool areJoined = half.side() == LEFT ? lieJoined(own, others) : lieJoined(others, own);
    return areJoined ? other : nullptr;
}

}  // namespace orvel::completePuzzlesAndMatch
