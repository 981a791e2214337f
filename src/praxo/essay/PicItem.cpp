/*
 * Moves a picture behind a fixed window by dragging or by arrows. Drags, finished steps and
 * changes of window all end in moveTo(), which stops a running step, limits the corner and updates
 * the arrows. While a step runs, the holder is tweened towards a goal that is already limited. The
 * window depends on _hasSound and _isSmall, so layOut() must follow a change of either.
 */
#include "praxo/essay/PicItem.h"

#include "runtime/display/Steps.h"

namespace praxo::essay {

namespace {

constexpr struct {
    double x = 15, width = 400;
    double top = 170, topUnderSound = 220;
    double smallBottom = 490, bigBottom = 670;
} WINDOW;
constexpr double ARROW_INSET = 10;
constexpr double STEP = 10;
constexpr qint64 HOLD_AFTER = 20;  // ms

double limitedOnAxis(double position, double length, double windowBegin, double windowLength) {
    const double room = windowLength - length;
    // A window from 15 with length 400 lets a picture of 600 stand between -185 and 15, while one
    // of 300 stays at 65. Testing room first also keeps the bounds of clamp in order.
    return windowBegin + (room >= 0 ? room / 2 : std::clamp(position - windowBegin, room, 0.0));
}

}  // namespace

// The picture moves against the arrow: "shiftLeft" pushes it right to uncover its left part.
const PicItem::Arrow PicItem::ARROWS[] = {
    {"shiftLeft", {1, 0}}, {"shiftRight", {-1, 0}}, {"shiftUp", {0, 1}}, {"shiftDown", {0, -1}}};

void PicItem::onCreateComplete() {
    // Directly above the background, so that items already higher, such as arrows, stay in front
    // of the picture.
    addChildAt(_holder, getChildIndex(getItem("movieBg").get()) + 1);
    _holder->on(rt::events::TOUCH, _life, [this](const rt::TouchEvent& event) {
        if (const auto touch = event.touch(*_holder)) drag(*touch);
    });
    for (const Arrow& arrow : ARROWS) {
        const auto hold = [this, &arrow] {
            _held = &arrow;
            step(arrow);
        };
        // Release only clears _held: the step under way still reaches its goal, but no further one
        // follows.
        _gestures.emplace_back(getItem(arrow.name),
                               TapOrHold::Handlers{.onTap = [this, &arrow] { step(arrow); },
                                                   .onHold = hold,
                                                   .onRelease = [this](bool) { _held = nullptr; }},
                               HOLD_AFTER);
    }
}

void PicItem::init(const shellui::SUSkeletonMovie::Ptr& image, bool containSound) {
    destroy();
    _hasSound = containSound;
    _isSmall = true;
    if (image) {
        image->clearFadeInTime();
        const QRectF bounds = image->getBounds();
        _size = bounds.size();
        // Brings the visible top left corner to the holder's origin, which picture() relies on.
        // Bounds that begin at (-50, -30) put the image at (50, 30).
        image->setPosition(-bounds.x(), -bounds.y());
        _holder->addChild(image);
        image->play();
    }
    layOut();
    // Without a picture the size is zero, so it counts as centred and no arrow shows.
    moveTo(window().center() - QPointF(_size.width(), _size.height()) / 2);
}

void PicItem::destroy() {
    _stepLife.restart();
    _held = nullptr;
    _holder->removeChildren(true);
    _size = {0, 0};
}

QRectF PicItem::window() const {
    const double top = _hasSound ? WINDOW.topUnderSound : WINDOW.top;
    return {WINDOW.x, top, WINDOW.width, (_isSmall ? WINDOW.smallBottom : WINDOW.bigBottom) - top};
}

void PicItem::setSmall(bool isSmall) {
    // Must be read before _isSmall changes, because window() depends on it. Without sound the
    // middle drops from 330 to 420 when the window grows, and the picture goes down by 90 with it,
    // as far as the limits allow.
    const QPointF fromMiddle = picture().topLeft() - window().center();
    _isSmall = isSmall;
    layOut();
    moveTo(window().center() + fromMiddle);
}

void PicItem::layOut() {
    const QRectF box = window();
    setClipRect(box);
    const auto background = getItem("movieBg");
    background->setPosition(box.topLeft());
    background->setWidth(box.width());
    background->setHeight(box.height());
    for (const Arrow& arrow : ARROWS) {
        const auto button = getItem(arrow.name);
        const double roomX = (box.width() - button->width()) / 2;
        const double roomY = (box.height() - button->height()) / 2;
        // A way of 1 leaves the button ARROW_INSET from the left or top edge, -1 from the right or
        // bottom, and 0 in the middle.
        button->setPosition(box.x() + roomX - arrow.way.x() * (roomX - ARROW_INSET),
                            box.y() + roomY - arrow.way.y() * (roomY - ARROW_INSET));
    }
}

QPointF PicItem::limited(QPointF corner) const {
    const QRectF box = window();
    return {limitedOnAxis(corner.x(), _size.width(), box.x(), box.width()),
            limitedOnAxis(corner.y(), _size.height(), box.y(), box.height())};
}

bool PicItem::canMove(QPointF way) const {
    const QPointF corner = picture().topLeft();
    // Tries a single unit, not a whole STEP, so an arrow stays while even a little is hidden. The
    // corner must already be limited, as moveTo() leaves it.
    return limited(corner + way) != corner;
}

void PicItem::moveTo(QPointF corner) {
    _stepLife.restart();
    corner = limited(corner);
    _holder->setPosition(corner);
    showArrows();
}

void PicItem::showArrows() {
    for (const Arrow& arrow : ARROWS)
        getItem(arrow.name)->setVisible(canMove(arrow.way));
}

void PicItem::step(const Arrow& arrow) {
    // The last step is shorter: with 4 units left it moves 4, not 10.
    const QPointF goal = limited(picture().topLeft() + arrow.way * STEP);
    _stepLife.restart();
    rt::Steps(_stepLife)
        .tween(_holder, TWEEN_TIME, {{"x", goal.x()}, {"y", goal.y()}})
        .then([this, &arrow, goal] {
            moveTo(goal);
            // A tap leaves _held null and so makes one step; a held arrow repeats until it is
            // released or the edge is reached.
            if (_held == &arrow && canMove(arrow.way)) step(arrow);
        })
        .run();
}

void PicItem::drag(const rt::Touch& touch) {
    if (touch.phase == rt::TouchPhase::Began) _grip = touch.location(*_holder);
    // The grip is measured within the picture, so the point under the finger stays there: a grip
    // of (40, 30) and a finger at (200, 300) ask for the corner (160, 270).
    if (touch.phase == rt::TouchPhase::Moved) moveTo(touch.location(*this) - _grip);
}

}  // namespace praxo::essay
