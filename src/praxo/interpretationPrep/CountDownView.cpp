/*
 * Shows a label and a clock that a timer counts down once a second. _total is the length that was
 * set and _current what is left, with 0 meaning not started. play() begins again from the total,
 * while resume() goes on from what is left; when tick() reaches 0 it reports the end.
 */
#include "praxo/interpretationPrep/CountDownView.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"

using shellui::UIHelper;

namespace praxo::interpretationPrep {

namespace {

// 99 * 60 + 59, the most that two digits for minutes and two for seconds can show.
constexpr qint64 LARGEST_TOTAL = 5999;
constexpr double LABEL_SIZE = 20;
constexpr double TEXT_SIZE = 33;
constexpr QSizeF BOX(110, 44);
constexpr double GAP = 13;
constexpr double DIGITS_LIFT = 2;

}  // namespace

CountDownView::CountDownView(quint32 textColor, quint32 color) {
    const auto add = [this](const QString& text, double size, quint32 ink, double x, double y) {
        const auto field = UIHelper::generateText(BOX.width(), BOX.height(), text, "Arial", size,
                                                  ink, false, x, y, "left");
        field->setVAlign("center");
        addChild(field);
        return field;
    };
    const auto label = add("倒计时", LABEL_SIZE, textColor, 0, 0);
    _digits = add("00:00", TEXT_SIZE, color, label->textBounds().width() + GAP, -DIGITS_LIFT);
    _digits->setName("countDown");
    setTouchable(false);
}

void CountDownView::setSecond(qint64 seconds) {
    // Clamped while still 64 bits wide, so a huge value cannot overflow the int, and a negative
    // one becomes 0.
    _total = int(std::clamp<qint64>(seconds, 0, LARGEST_TOTAL));
    show(_total);
}

void CountDownView::play() {
    stop();
    resume();
}

void CountDownView::resume() {
    if (_total == 0) return;
    if (_current == 0) _current = _total;
    // Drops a timer that is still running; two at once would count twice as fast.
    _ticks.restart();
    rt::clock().every(1000, _ticks, [this] { tick(); });
}

void CountDownView::stop() {
    _current = 0;
    pause();
}

void CountDownView::tick() {
    show(--_current);
    if (_current > 0) return;
    // Stopped before the event goes out, so a listener may call play() without its new timer being
    // dropped here.
    stop();
    dispatchEventWith(COUNT_DOWN_COMPLETE, true);
}

void CountDownView::show(int seconds) {
    _digits->setText(QString::asprintf("%02d:%02d", seconds / 60, seconds % 60));
}

void CountDownView::dispose() {
    stop();
    SUContainer::dispose();
}

}  // namespace praxo::interpretationPrep
