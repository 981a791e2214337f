/*
 * Turns a ring of texts with a scroll axis and a few row views that are used again and again.
 * Touches drive the axis, keepMoving advances it frame by frame, and showRows sets the views from
 * its position. The position grows from 0 as the wheel turns down, so row r is in the middle at
 * -50 * r. _goal holds the row being turned to; without one, the row nearest the middle is
 * selected.
 */
#include "orvel/sceneBehaviors/makeASentence/uiComponent/SentenceList.h"

#include "runtime/base/Clock.h"
#include "runtime/display/EachFrame.h"

namespace orvel::makeASentence {
namespace {

constexpr int FEW_ROWS = 3;
constexpr int MANY_ROWS = 5;
constexpr double ENDLESS = 1e7;
/// Units in a millisecond; a slower wheel settles on a row.
constexpr double SLOWEST_SPIN = 0.15;

// Brings negative rows into range too: -1 of 6 gives (-1 + 6) % 6 = 5, where a plain % would leave
// -1.
int wrapped(int index, qsizetype count) {
    return int((index % count + count) % count);
}

}  // namespace

// Two options A and B become the six entries B A B A B A, so row -1, the last entry, shows A.
SentenceList::SentenceList(const QStringList& options, const QString& font, double width,
                           double fontSize)
    : _rowCount(options.size() >= MANY_ROWS ? MANY_ROWS : FEW_ROWS) {
    // Reversed, so that the first option is the first to come down.
    while (_entries.size() <= MANY_ROWS)
        _entries << QStringList(options.rbegin(), options.rend());
    _axis.isElastic = false;
    _axis.setRange(ENDLESS, windowHeight());

    // Takes the touches, since the rows themselves are not touchable.
    const auto touchArea = std::make_shared<rt::Quad>(width, windowHeight());
    touchArea->setAlpha(0);
    addChild(touchArea);
    setClipRect(touchArea->getBounds());
    for (int i = 0; i <= _rowCount; ++i) {
        _rows.push_back(std::make_shared<SentenceListRender>(font, width, ROW_HEIGHT, fontSize));
        addChild(_rows.back());
    }
    showRows();
    followFinger();
    _finger.watch(touchArea);
}

void SentenceList::dispose() {
    _motion.end();
    rt::Sprite::dispose();
}

int SentenceList::rowAt(double belowMiddle) const {
    return qRound((belowMiddle - _axis.position()) / ROW_HEIGHT);
}

std::optional<QString> SentenceList::textOf(int row) const {
    const int entry = wrapped(row, _entries.size());
    if (lockBelowScroll && entry < blankCount()) return {};
    return _entries[entry];
}

void SentenceList::showRows() {
    // With three rows the limit is 100, where row 0 stands at 150, just below the window, and can
    // get its text unseen.
    if (_axis.position() >= blankCount() * ROW_HEIGHT) lockBelowScroll = false;
    const int above = _rowCount / 2;
    // At position 70 with three rows top is -3, and the four views stand at -30, 20, 70 and 120 in
    // a window of 150.
    const int top = int(std::floor(-_axis.position() / ROW_HEIGHT)) - above;
    for (int row = top; row <= top + _rowCount; ++row) {
        // Neighbouring rows have different remainders, so a row keeps its view while it is in
        // sight.
        SentenceListRender& view = *_rows[wrapped(row, _rowCount + 1)];
        view.setText(textOf(row).value_or(QString()));
        view.setY((row + above) * ROW_HEIGHT + _axis.position());
    }
}

void SentenceList::followFinger() {
    _finger.carries = false;
    _finger.onGrab = [this](const Grip& grip) { grab(grip); };
    _finger.onMove = [this](const Grip& grip) { drag(grip); };
    _finger.onTap = [this](const Grip& grip) { tap(grip); };
    _finger.onDrop = [this](const Grip&) { release(); };
    _finger.onCancel = [this](const Grip&) { stopScrolling(); };
}

rt::ScrollAxis::Touch SentenceList::touchOf(const Grip& grip) const {
    return {-grip.in(*this).y(), rt::clock().runTime()};
}

void SentenceList::grab(const Grip& grip) {
    _goal.reset();
    _startUnderFinger = grip.in(*this).y() - _axis.position();
    _axis.grab(touchOf(grip), touchOf(grip));
}

void SentenceList::drag(const Grip& grip) {
    // Grabbed at y 90 with position 60, the start lies at y 30; from there upwards the drag is
    // ignored.
    if (grip.in(*this).y() <= _startUnderFinger) return;
    _axis.drag(touchOf(grip));
    showRows();
}

void SentenceList::release() {
    _axis.release(rt::clock().runTime());
    keepMoving();
}

void SentenceList::tap(const Grip& grip) {
    const int row = rowAt(globalToLocal(grip.start).y() - windowHeight() / 2);
    if (!textOf(row)) return stopScrolling();
    // It cannot turn back beyond its start, but a round further on it looks the same.
    const int round = row > 0 ? int(_entries.size()) : 0;
    // Row 1 of 6 entries becomes row -5 and the position grows by 300, so the same texts stand in
    // the same places before the turn.
    _axis.moveTo(_axis.position() + round * ROW_HEIGHT);
    turnTo(row - round);
    if (onEntryTapped) onEntryTapped();
}

void SentenceList::stopScrolling() {
    _finger.letGo();
    turnTo(selectedRow());
}

void SentenceList::turnTo(int row) {
    _goal = row;
    _axis.glideTo(-row * ROW_HEIGHT, _axis.feel.pageTime);
    keepMoving();
}

void SentenceList::keepMoving() {
    // Ends the former loop, so that two don't advance the axis at once.
    _motion.restart();
    rt::eachFrame(_motion.token(), [this](double seconds) {
        if (_axis.isHeld()) return false;
        _axis.advance(seconds * 1000);
        showRows();
        if (!_goal && _axis.speed() < SLOWEST_SPIN) turnTo(selectedRow());
        return _axis.isMoving();
    });
}

void SentenceList::reset() {
    _finger.letGo();
    _motion.restart();
    _goal.reset();
    _axis.moveTo(0);
    lockBelowScroll = true;
    showRows();
}

}  // namespace orvel::makeASentence
