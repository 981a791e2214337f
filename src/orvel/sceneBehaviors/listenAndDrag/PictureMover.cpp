/*
 * Turns the finger's grab, move and drop into pictures changing slots. `lift` takes a picture out
 * of its slot and notes where it came from and where it is held, `follow` moves it and lights the
 * slot below, and `goalOf` picks the slot in which `putInto` lays it down. Drop, cancel and
 * destruction all end in `putInto`, so a picture does not stay outside the slots.
 */
#include "orvel/sceneBehaviors/listenAndDrag/PictureMover.h"

#include "orvel/sceneBehaviors/common/utils/HitTestUtil.h"

#include <QLineF>

namespace orvel::listenAndDrag {
namespace {

/// Only where the finger ends counts, however far it went in between.
constexpr double TAP_DISTANCE = 5;

// A third of the picture's area: 11532 for one of 186 by 186. An overlap must be larger than this
// to count.
double enoughOf(const OptionView& picture) {
    return picture.width() * picture.height() / 3;
}

}  // namespace

PictureMover::PictureMover(LADQuestionView::Ptr pictures, LADQuestionView::Ptr answers,
                           rt::DisplayObject::Ptr cover)
    : _pictures(std::move(pictures)), _answers(std::move(answers)), _cover(std::move(cover)) {
    _finger.carries = false;  // it has another scale outside its slot
    _finger.slop = 0;
    _finger.onGrab = [this](const Grip& grip) { lift(grip); };
    _finger.onMove = [this](const Grip& grip) { follow(grip); };
    _finger.onDrop = [this](const Grip& grip) { putInto(goalOf(grip), *grip.as<OptionView>()); };
    _finger.onCancel = [this](const Grip& grip) { putInto(*_takenFrom, *grip.as<OptionView>()); };
    for (const OptionView::Ptr& picture : _pictures->options())
        _finger.watch(picture);
}

PictureMover::~PictureMover() {
    // Cleared first, so that the owner is not called back while it is taking the mover down.
    onPutDown = {};
    if (const auto held = std::dynamic_pointer_cast<OptionView>(_finger.held()))
        putInto(*_takenFrom, *held);
}

void PictureMover::lift(const Grip& grip) {
    const OptionView::Ptr picture = grip.as<OptionView>();
    // Read before the picture changes its parent. The cast holds because a picture that is not
    // held lies in a slot.
    _takenFrom = rt::shared(static_cast<OptionContainerView*>(picture->parent()));
    _takenFrom->hasOption = false;
    _heldAt = grip.in(*picture);
    rt::Sprite& page = *_cover->parent();
    page.addChildAt(picture, page.getChildIndex(_cover.get()));
    picture->showChosen();
    picture->picture()->play(1);
    follow(grip);
    if (onLifted) onLifted();
}

void PictureMover::follow(const Grip& grip) {
    // Keeps the held point under the finger: held at (40, 30) with the finger at (500, 300), the
    // picture goes to (460, 270).
    const QPointF place = grip.in(*grip.object->parent()) - _heldAt;
    grip.object->setPosition(place);
    highlight(slotUnder(*grip.as<OptionView>()));
}

OptionContainerView::Ptr PictureMover::slotUnder(const OptionView& picture) const {
    OptionContainerView::Ptr hit;
    double most = enoughOf(picture);
    for (const OptionContainerView::Ptr& slot : _answers->optionContainers()) {
        const double overlap = HitTestUtil::hitTestArea(picture, *slot);
        // Locked slots are passed over, occupied ones are not. With overlaps of 12000 and 15000
        // the second slot wins; of two equal ones the first stays.
        if (!slot->touchable() || overlap <= most) continue;
        hit = slot;
        most = overlap;
    }
    return hit;
}

void PictureMover::highlight(const OptionContainerView::Ptr& hit) {
    // With null, each open slot returns to normal. Locked slots keep the look of a right answer.
    for (const OptionContainerView::Ptr& slot : _answers->optionContainers())
        if (slot->touchable()) slot == hit ? slot->showHitted() : slot->showNormal();
}

OptionContainerView& PictureMover::goalOf(const Grip& grip) const {
    const OptionView::Ptr picture = grip.as<OptionView>();
    const OptionContainerView::Ptr hit = slotUnder(*picture);
    const bool isTap = QLineF(grip.start, grip.global).length() < TAP_DISTANCE;
    // A tap sends a picture home from an answer slot, or from its row into the first empty one.
    // There is such a slot, as the row has one for each picture and this picture is in none. A
    // finger that ends (3, 4) from its start has gone exactly 5, which is already a drag.
    if (isTap) return hit ? picture->ownerContainer : *_answers->firstEmptySlot();
    if (hit) return *hit;
    const bool isOverItsRow = HitTestUtil::hitTestArea(*picture, *_pictures) > enoughOf(*picture);
    return isOverItsRow ? picture->ownerContainer : *_takenFrom;
}

void PictureMover::putInto(OptionContainerView& slot, OptionView& picture) {
    highlight(nullptr);
    // The former picture must leave before `addToTarget` replaces `serventOption`, or the new one
    // would be sent home.
    if (slot.hasOption) slot.serventOption->goHome();
    picture.addToTarget(slot);
    if (onPutDown) onPutDown();
}

}  // namespace orvel::listenAndDrag
