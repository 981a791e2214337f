/*
 * Keeps eight pencils in a strip at the bottom and lets one at a time follow the finger. A touch
 * on a pencil picks it and sends its colour; with one in hand, a touch beside the pencils swaps it
 * for a near neighbour or puts it back. Low down the tray's own pencil is moved, and higher up a
 * second, turned figure stands in for it. mPencilPicked points into _slots, so the slots must stay
 * as addSlots() made them.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/PencilContainer.h"

#include "orvel/sceneBehaviors/common/utils/Following.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/LastTap.h"

#include <numbers>

namespace orvel::letUsDraw {
namespace {

constexpr QRectF STRIP{0, 648, 1024, 120};
constexpr double BACKGROUND_Y = 743, BACKGROUND_MARGIN = 60, FIRST_SLOT = 40;
constexpr double RESTING_Y = 710, RAISED_Y = 700;
/// Below this the finger carries the pencil itself.
constexpr double BAND_Y = 668;
constexpr QPointF HELD_OFFSET{0, -10}, IN_USE_OFFSET{3, -1};
constexpr QSizeF IN_USE_SIZE{55, 128};
constexpr double IN_USE_TURN = 7 * std::numbers::pi / 4;
constexpr double HIDE_SECONDS = 0.4;

}  // namespace

PencilContainer::PencilContainer(QString colorNames, rt::DisplayObject::Ptr bg,
                                 rt::Texture::Ptr emptyBg, plumo::SUSkeletonMovie::Ptr pencilInUse)
    : _colorNames(std::move(colorNames)),
      _background(std::move(bg)),
      _emptyTexture(std::move(emptyBg)),
      _inUse(std::move(pencilInUse)) {
    _inUse->setWidth(IN_USE_SIZE.width());
    _inUse->setHeight(IN_USE_SIZE.height());
    _inUse->setRotation(IN_USE_TURN);
    _inUse->setPivotX(_inUse->width() / 2);
    _inUse->setTouchable(false);
}

void PencilContainer::onInit() {
    PageView::onInit();
    // Unseen, it widens the tray's touch area to the whole strip, between the pencils too.
    const auto strip = std::make_shared<rt::Quad>(STRIP.width(), STRIP.height());
    strip->setAlpha(0);
    strip->setY(STRIP.y());
    addChild(strip);
    _background->setPosition((STRIP.width() - _background->width()) / 2, BACKGROUND_Y);
    addChild(_background);
    addSlots();
    reset();

    // What else it covers only takes a pencil back.
    rt::useHandCursor(*this, _life, [this] { return mPencilPicked != nullptr; });
    on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) {
        if (const auto touch = event.touch(*this, rt::TouchPhase::Began)) onTouch(*touch);
    });
    // A reset can cut the slide of hide() short, so a hidden tray is put straight at its end
    // position.
    onEveryReset(_life, [this] {
        if (_isHidden) setY(STRIP.height());
    });
    dispatchEventWith(INIT_COMPLETE_EVENT);
}

void PencilContainer::addSlots() {
    const double start = _background->x() + BACKGROUND_MARGIN;
    // Eight pencils have seven gaps. A background 944 wide stands at x 40, so start is 100, the
    // pitch is (1024 - 200 - 71.5) / 7 = 107.5, and the first two middles are at 140 and 247.5.
    const double pitch = (STRIP.width() - 2 * start - Pencil::WIDTH) / (PencilColor::SLOTS - 1);
    for (const PencilColor& color : PencilColor::listOf(_colorNames)) {
        const Slot slot{
            std::make_shared<Pencil>(copyOfItem<plumo::SUSkeletonMovie>("pencil"), color),
            std::make_shared<EmptyPencil>(_emptyTexture)};
        slot.empty->setPosition(start + FIRST_SLOT + double(_slots.size()) * pitch, RESTING_Y);
        rt::useHandCursor(*slot.pencil, _life);
        addChild(slot.empty);
        _slots.push_back(slot);
    }
}

void PencilContainer::reset() {
    cancelSteps();
    putBack();
    for (const Slot& slot : _slots) {
        slot.empty->setVisible(false);
        slot.pencil->setPosition(slot.empty->x(), RESTING_Y);
        // Adding them in slot order undoes the change of layers that picking a pencil makes.
        addChild(slot.pencil);
    }
    setY(0);
    _isHidden = false;
    mShowPencil = true;
}

void PencilContainer::hide() {
    putBack();
    _isHidden = true;
    steps()
        .lockScene()
        .tween(rt::shared(this), HIDE_SECONDS, {{"y", STRIP.height()}})
        .unlock()
        .then([this] { dispatchEventWith(HIDE_COMPLETE_EVENT); })
        .run();
}

void PencilContainer::setShowPencil(bool mayShow) {
    mShowPencil = mayShow;
    // Allowing it again shows nothing by itself; the figure waits for the next moveTo().
    if (!mayShow) _inUse->setVisible(false);
}

void PencilContainer::onTouch(const rt::Touch& touch) {
    const Slot* next = nullptr;
    for (const Slot& slot : _slots)
        if (&slot != mPencilPicked && touch.isOn(*slot.pencil)) next = &slot;
    const bool wasHolding = mPencilPicked;
    // The held pencil is first brought to the finger, since nearestOther() measures from it. Both
    // must happen before putBack(), which sends it home and clears mPencilPicked.
    if (wasHolding && !next) {
        moveTo(touch.location(*this));
        next = nearestOther();
    }
    putBack();
    if (next) return setPencilSelect(*next);
    if (!wasHolding) return;
    steps().play("pickDown").run();
    dispatchEventWith(PENCIL_DROPPED_EVENT);
}

void PencilContainer::setPencilSelect(const Slot& slot) {
    steps().play("pickUp").run();
    mPencilPicked = &slot;
    rt::LastTap::current().changeMeaning();
    slot.empty->setVisible(true);
    slot.pencil->setY(RAISED_Y);
    slot.pencil->tint(*_inUse);
    addChild(slot.pencil);
    addChild(_inUse);
    followTouches(*this, _following, [this](const rt::Touch& touch) {
        // onTouch() deals with a touch that begins on the tray, so here a beginning counts only
        // elsewhere, while moves count wherever they are.
        const bool beganElsewhere = touch.phase == rt::TouchPhase::Began && !touch.isOn(*this);
        if (beganElsewhere || touch.phase == rt::TouchPhase::Moved) moveTo(touch.location(*this));
    });
    dispatchEventWith(PENCIL_PICKED_EVENT, true, int(slot.pencil->color()));
}

void PencilContainer::putBack() {
    // Ends the following that setPencilSelect() began, since moveTo() needs a held pencil.
    _following.restart();
    _inUse->setVisible(false);
    const Slot* slot = std::exchange(mPencilPicked, nullptr);
    if (!slot) return;
    slot->empty->setVisible(false);
    slot->pencil->setPosition(slot->empty->x(), RESTING_Y);
    slot->pencil->setVisible(true);
}

/// Of two that are equally near, the right one.
const PencilContainer::Slot* PencilContainer::nearestOther() const {
    const Slot* nearest = nullptr;
    // Only pencils less than one width, 71.5, away count. With the finger at x 200, those at 140
    // and 247.5 are 60 and 47.5 away, so the second is taken.
    double least = Pencil::WIDTH;
    for (const Slot& slot : _slots) {
        const double distance = std::abs(slot.pencil->x() - mPencilPicked->pencil->x());
        // An equal distance passes, which gives a tie to the later slot; the last test keeps out a
        // distance of exactly one width.
        if (&slot == mPencilPicked || distance > least || distance == Pencil::WIDTH) continue;
        least = distance;
        nearest = &slot;
    }
    return nearest;
}

// Needs a held pencil. It and the figure both move each time, so crossing BAND_Y only changes
// which of them is visible.
void PencilContainer::moveTo(QPointF finger) {
    const bool isInBand = finger.y() > BAND_Y;
    mPencilPicked->pencil->setPosition(finger + HELD_OFFSET);
    _inUse->setPosition(finger + IN_USE_OFFSET);
    mPencilPicked->pencil->setVisible(isInBand);
    _inUse->setVisible(!isInBand && showsPencilAt(finger));
}

bool PencilContainer::showsPencilAt(QPointF finger) const {
    const auto isUnderFinger = [finger](const rt::DisplayObject::Ptr& object) {
        const QRectF area = object->getBounds();
        return area.left() < finger.x() && finger.x() < area.right() && area.top() < finger.y() &&
               finger.y() < area.bottom();
    };
    const auto& rect = mRectToShowPencil;
    // The lower edge isn't tested, so the figure may show below the rectangle; without a rectangle
    // no place is aside.
    const bool isAside = rect && (finger.x() < rect->left() || finger.x() > rect->right() ||
                                  finger.y() < rect->top());
    return mShowPencil && !isAside && std::ranges::none_of(mShowArrowObjArr, isUnderFinger);
}

}  // namespace orvel::letUsDraw
