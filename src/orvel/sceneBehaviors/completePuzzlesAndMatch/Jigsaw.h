#pragma once

#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleImageItemView.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::completePuzzlesAndMatch {

/// Whether a left and a right half lie side by side closely enough to snap together. Both boxes
/// are upright.
bool lieJoined(const QRectF& left, const QRectF& right);

/// So many places in the room, by chance, but far enough apart for no half to bury another.
std::vector<QPointF> scatteredPlaces(const QRectF& room, size_t count);

/// The first stage: the pupil drags halves from the pool into slots, or joins two in the pool.
/// Pool, slots and halves have one parent.
class Jigsaw {
public:
    Jigsaw();

    /// "select" and "wrong".
    std::function<void(const QString& name)> playEffect;
    /// Every slot is full.
    std::function<void()> onComplete;
    rt::DisplayObject::Ptr pool;
    std::vector<PuzzleImageItemView::Ptr> pictureSlots;

    void add(const PuzzleItemView::Ptr& half);
    /// Throws all halves into the pool anew. The slots have been emptied.
    void scatter();

private:
    using Half = PuzzleItemView;

    void lift(const Half::Ptr& half);
    void movingPuzzleItem(const Half::Ptr& half, QPointF global);
    void tryToPuzzleTwoItems(const Half::Ptr& half, QPointF global);
    void dropInPool(const Half::Ptr& half, QPointF global);
    void dropOnSlot(const Half::Ptr& half, QPointF global);
    void letGo(Half& half);
    bool containInPool(const Half& half) const;
    Half::Ptr searchPuzzleItemInPuzzlePool(const Half& half) const;

    std::vector<Half::Ptr> _halves;
    rt::FingerFollower _finger;
};

}  // namespace orvel::completePuzzlesAndMatch
