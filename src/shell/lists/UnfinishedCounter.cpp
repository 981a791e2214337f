/*
 * Shows a number on its plate and swaps it for a new one after an effect. countDownTo() ties its
 * steps to _shown, so hide() can end them halfway; it then has to release the touch lock itself,
 * because the last step no longer does.
 */
#include "shell/lists/UnfinishedCounter.h"

#include "runtime/display/Steps.h"
#include "shell/lists/PageEffect.h"

namespace {

/// From the left of its plate.
constexpr double numberShift = 70;
constexpr double fadeSeconds = 0.5;

}  // namespace

UnfinishedCounter::UnfinishedCounter(shellui::SUContainer::Ptr page)
    : _page(std::move(page)), _number(_page->getItem<rt::TextField>("txtUnfinished")) {
    _number->setX(_page->getItem("unfinishedBg")->x() + numberShift);
}

void UnfinishedCounter::show(int number) {
    setNumber(number);
    _number->setAlpha(1);
    setVisible(true);
}

void UnfinishedCounter::hide() {
    _shown.restart();
    _lock.release();
    setVisible(false);
}

void UnfinishedCounter::countDownTo(int number) {
    _lock = rt::TouchLock(_page);
    rt::Steps(_shown)
        .await(
            [this](const rt::Steps::Done& done) { playPageEffect(*_page, "finished_one", done); })
        .then([=, this] {
            // The text changes while it is transparent, so the old number never jumps to the new
            // one.
            _number->setAlpha(0);
            setNumber(number);
        })
        .tween(_number, fadeSeconds, {{"alpha", 1}})
        .then([this] { _lock.release(); })
        .run();
}

void UnfinishedCounter::setNumber(int number) {
    // number() reads this text back, so it gives 0 after a negative number.
    _number->setText(number < 0 ? "" : QString::number(number));
}

void UnfinishedCounter::setVisible(bool isVisible) {
    _number->setVisible(isVisible);
    _page->getItem("unfinishedBg")->setVisible(isVisible);
}
