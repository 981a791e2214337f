/*
 * Gives a card its look, its text or picture, and its movement on the board. A look chooses the
 * frame, the text colour, the cross and the picture's filter together, and falls back on "normal"
 * where the layout has nothing of that name. A glide keeps its goal, its touch lock and its
 * pending steps in three fields that change together, and endGlide() clears them and sets the card
 * down at the goal. Resizing and placing rely on the size measured in onCreateComplete(), so that
 * has to run first.
 */
#include "praxo/board/Card.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/common/view/SkeletonItem.h"
#include "runtime/display/Steps.h"

namespace praxo::board {

namespace {

// In the order of the enum Look, whose values index this list.
const QStringList LOOKS{"normal", "touched", "placed", "conflict", "right", "wrong"};
constexpr double CROSS_LIFT = 8;

}  // namespace

void Card::onCreateComplete() {
    const QRectF frame = frames()->getItem(LOOKS.first())->getBounds();
    // Adds the frame's left and top offset again on the far side, so both margins are equal: a
    // frame from 4 to 104 gives a width of 108.
    _size = {frame.right() + frame.x(), frame.bottom() + frame.y()};
    showLook(Look::Normal);
}

void Card::showLook(Look look) {
    _look = look;
    const QString& name = LOOKS[int(look)];
    showFrame(frames()->getItem(name) ? name : LOOKS.first());
    showCross(look == Look::Wrong);
    if (_movie) _movie->setFilter(look == Look::Wrong ? shellui::greyFilter() : nullptr);
    const QString color = getPayload(getPayload(name).isEmpty() ? LOOKS.first() : name);
    if (textField() && !color.isEmpty()) textField()->setColor(color.toUInt(nullptr, 0));
}

void Card::showFrame(const QString& name) {
    for (const auto& frame : frames()->children())
        frame->setVisible(frame->name() == name);
}

void Card::showCross(bool isShown) {
    const auto cross = getItem("wrong");
    if (!cross) return;
    if (!isShown) return cross->removeFromParent();
    cross->setPosition(_size.width() - cross->width(), -CROSS_LIFT);
    addChild(cross);
}

void Card::WrongShow(int step) {
    if (_movie) _movie->setVisible(step % 2 == 0);
    if (textField()) textField()->setVisible(step % 2 == 0);
}

void Card::setText(const QString& text) {
    _content = text;
    textField()->setText(text);
}

void Card::addImg(const QString& name, const shellui::SUSkeletonMovie::Ptr& movie) {
    clearImg();
    _content = name;
    _movie = movie;
    if (!movie) return;
    fitPicture(*movie, {{0, 0}, _size}, PICTURE_SHARE);
    addChildAt(movie, getChildIndex(frames().get()) + 1);
}

void Card::clearImg() {
    if (const auto movie = std::exchange(_movie, nullptr)) movie->removeFromParent(true);
}

void Card::playImg() {
    if (_movie) _movie->play();
}

void Card::resize(double width) {
    const double growth = width - _size.width();
    _size.setWidth(width);
    for (const auto& frame : frames()->children())
        frame->setWidth(frame->width() + growth);
    const auto field = textField();
    // A field with a negative x begins left of the card, so it lies beside the frame and keeps its
    // width.
    const bool isInFrame = field && field->x() >= 0;
    if (isInFrame) field->setWidth(field->width() + growth);
}

void Card::putAt(QPointF place) {
    // Without this, a refresh during a glide to the same place would make the card jump there.
    if (_goal == place) return;
    endGlide();
    setPosition(place);
}

void Card::glideTo(QPointF place, double seconds, qint64 lockMs, std::function<void()> done) {
    _glideLife.restart();
    _goal = place;
    _glideLock = rt::TouchLock(rt::shared(this));
    rt::Steps steps(_glideLife);
    if (seconds > 0)
        steps.startTween(rt::shared(this), seconds, {{"x", place.x()}, {"y", place.y()}});
    else
        setPosition(place);
    steps.wait(lockMs)
        .then([this, done = std::move(done)] {
            // Ends the glide first, so that `done` finds the card at its goal and isGliding()
            // false.
            endGlide();
            if (done) done();
        })
        .run();
}

void Card::endGlide() {
    _glideLife.restart();
    _glideLock.release();
    if (const auto goal = std::exchange(_goal, {})) setPosition(goal->x(), goal->y());
}

void Card::hangOn(QPointF finger, const Hold& hold) {
    const double top = finger.y() - hold.shareAbove * area().height();
    // The default share of 1 puts the lower edge at the finger, 0.5 would centre the card on it.
    // As y grows downwards, the larger value keeps the top below the ceiling.
    setPosition(finger.x() - area().width() / 2, std::max(top, hold.ceiling.value_or(top)));
}

void Card::moveOnTop() {
    parent()->setChildIndex(rt::shared(this), parent()->numChildren() - 1);
}

void Card::dispose() {
    _glideLife.end();
    SUContainer::dispose();
}

void shareFontSize(const Cards& cards, double largest) {
    std::vector<rt::TextField::Ptr> fields;
    for (const auto& card : cards)
        fields.push_back(card->textField());
    rt::TextField::shareFontSize(fields, largest);
}

}  // namespace praxo::board
