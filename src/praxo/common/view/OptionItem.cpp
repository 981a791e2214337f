/*
 * Shows the state of an option by the frame of its background and by marks that pop up over it.
 * Delayed changes and pop-ups hang on _lookLife, so clearing or disposing the option cancels them.
 */
#include "praxo/common/view/OptionItem.h"

#include "clientlib/shellui/Controls.h"
#include "runtime/base/Clock.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Pop.h"

namespace praxo {

namespace {

constexpr double MARK_POP = 0.4;    // seconds
constexpr qint64 KEY_DELAY = 1000;  // ms
const char* const MARKS[] = {"right", "wrong"};

}  // namespace

void OptionItem::onCreateComplete() {
    clearRight();
}

void OptionItem::dispose() {
    _lookLife.end();
    SUContainer::dispose();
}

void OptionItem::showRight(bool selected) {
    if (!selected) {
        // The key that the pupil missed turns after the delay, unless the option is cleared first.
        rt::clock().after(KEY_DELAY, _lookLife, [this] { showFrame(Frame::Right); });
        return;
    }
    showFrame(Frame::Right);
    popMark("right");
}

void OptionItem::showError(bool selected) {
    showFrame(Frame::Error);
    if (selected) popMark("wrong");
}

void OptionItem::showSelection() {
    showFrame(isSeleted ? Frame::Selected : Frame::Normal);
}

void OptionItem::clearContent() {
    // Comes first, or a frame still waiting could colour the cleared option.
    _lookLife.restart();
    isSeleted = false;
    showNormal();
    clearRight();
}

void OptionItem::clearRight() {
    for (const char* name : MARKS)
        if (const auto mark = getItem(name)) mark->removeFromParent();
}

void OptionItem::showFrame(Frame frame) {
    const auto bg = getItem<rt::MovieClip>("bg");
    // Error is frame 3: a background of three frames lacks it, so frame 0 is shown and the option
    // turns grey.
    const bool hasFrame = bg && int(frame) < bg->numFrames();
    if (bg) bg->setCurrentFrame(hasFrame ? int(frame) : 0);
    setFilter(frame == Frame::Error && !hasFrame ? shellui::greyFilter() : nullptr);
}

void OptionItem::popMark(const QString& name) {
    const auto mark = getItem(name);
    if (!mark) return;
    // Lets taps through to the option beneath.
    mark->setTouchable(false);
    addChild(mark);
    rt::popIn(mark, MARK_POP, _lookLife);
}

}  // namespace praxo
