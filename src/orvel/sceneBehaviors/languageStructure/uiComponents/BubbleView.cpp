/*
 * Draws a speech bubble that opens from a blue cover to a white board with its sentence, and reads
 * that aloud. A tap on the cover leads to showSentence(), a tap on the board to read(), and the
 * end of the sounds to stopSound(). _boardPlace and _flightGoal keep the places of rest, with
 * which comeToRest() settles an animation that a reset cuts short.
 */
#include "orvel/sceneBehaviors/languageStructure/uiComponents/BubbleView.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/TTF.h"

namespace orvel::languageStructure {
namespace {

/// The tail, which takes no taps.
constexpr int OTHER_HEIGHT = 20;
constexpr int SHADOW_HEIGHT = 6;
constexpr quint32 NORMAL_TEXT_COLOR = 0x000000;
constexpr quint32 READING_TEXT_COLOR = 0xFF0000;

constexpr double REVEAL_SCALE = 0.4;
constexpr double REVEAL_SECONDS = 0.8;
constexpr double FLIGHT_DISTANCE = 100;
constexpr double FLIGHT_SECONDS = 0.5;

}  // namespace

void BubbleView::onInit() {
    PageView::onInit();
    _blue = getItem("blueScale9Img");
    _boardAndText = getItem<plumo::SUContainer>("textAndboardCtn");
    // Taken before a reveal can move the board, as showSentence() and comeToRest() both lead back
    // to it.
    _boardPlace = {_boardAndText->x(), _boardAndText->y()};
    _board = _boardAndText->getItem("whiteScale9Img");
    _text = _boardAndText->getItem<rt::TextField>("languageTF");
    _text->setAutoScale(false);
    _text->setHtml(true);

    watchTaps(*_board, [this] { read(); });
    watchTaps(*_blue, [this] { showSentence(); });
    _sounds->on(SoundObjectGroup::SOUND_GROUP_END, _life, [this] { stopSound(); });
    onEveryReset(_life, [this] { comeToRest(); });
    if (!_sentence.isNull) applySentence();
}

void BubbleView::watchTaps(rt::DisplayObject& shape, std::function<void()> call) {
    onRelease(shape, _life, [&shape, call = std::move(call)](const rt::Touch& touch) {
        // On a cover 100 high the body ends at 80, so a release at 85 does nothing.
        const QRectF body(0, 0, shape.width(), shape.height() - OTHER_HEIGHT);
        if (body.contains(touch.location(shape))) call();
    });
}

void BubbleView::setBubbleVO(const BubbleVO& sentence) {
    _sentence = sentence;
    // Before onInit() there are no items to fill, so the sentence waits in _sentence until then.
    if (isInited()) applySentence();
}

void BubbleView::applySentence() {
    _sounds->setSoundObjects(soundsOf(_sentence.soundPaths));
    _text->setText(_sentence.text);
    _text->setFontSize(_sentence.fontSize);
    _text->setFontName(_sentence.fontName);
    _text->setColor(NORMAL_TEXT_COLOR);

    // Measured only now, as text, size and font all change the height. A text 60 high makes the
    // cover 100 and the board 106.
    const int height = int(_text->textBounds().height());
    _text->setHeight(height + plumo::TTF::VERTICAL_GAPPING);
    _blue->setHeight(height + EXTRA_HEIGHT);
    _board->setHeight(height + EXTRA_HEIGHT + SHADOW_HEIGHT);
    _boardAndText->setVisible(_sentence.autoShow);
}

void BubbleView::read() {
    if (!_sounds->hasSound()) return;
    // Has to come before play(): the page's callback stops all bubbles, this one included.
    if (onSoundPlayStartCallback) onSoundPlayStartCallback();
    _sounds->play();
    _text->setColor(READING_TEXT_COLOR);
    dispatchEventWith(BUBBLE_CLICKED, true);
}

void BubbleView::stopSound() {
    _sounds->stop();
    if (_text) _text->setColor(NORMAL_TEXT_COLOR);
}

void BubbleView::showSentence() {
    if (_boardAndText->visible()) return;
    const QPointF size(_boardAndText->width(), _boardAndText->height() - OTHER_HEIGHT);
    // The shift keeps the middle of the body in place while the board grows. A body of 200 by 100
    // starts 200 * 0.6 / 2 = 60 to the right and 30 down.
    const QPointF start = _boardPlace + size * (1 - REVEAL_SCALE) / 2;
    _boardAndText->setVisible(true);
    _boardAndText->setPosition(start);
    _boardAndText->setScale(REVEAL_SCALE);
    steps()
        .lockApp()
        .tween(_boardAndText, REVEAL_SECONDS,
               {{"scaleX", 1}, {"scaleY", 1}, {"x", _boardPlace.x()}, {"y", _boardPlace.y()}},
               "easeOut")
        .run();
}

void BubbleView::playAutoShowAnimation(std::function<void()> onCompleteCallback, int delay) {
    // From y = 75.5 the bubble jumps to 175.5 and flies back to 75. The goal is kept apart from
    // y(), so that a reset in mid-flight still knows it.
    _flightGoal = std::trunc(y());
    setY(y() + FLIGHT_DISTANCE);
    setAlpha(0);
    steps()
        .wait(delay / 1000.0)
        .tween(rt::shared(this), FLIGHT_SECONDS, {{"y", *_flightGoal}, {"alpha", 1}}, "easeOut")
        .then([this] { _flightGoal.reset(); })
        .then(std::move(onCompleteCallback))
        .run();
}

void BubbleView::comeToRest() {
    stopSound();
    _boardAndText->setScale(1);
    _boardAndText->setPosition(_boardPlace);
    // Takes the goal and clears it. With no flight under way the bubble stays where it is.
    setY(std::exchange(_flightGoal, {}).value_or(y()));
    setAlpha(1);
}

void BubbleView::dispose() {
    _sounds->stop();
    PageView::dispose();
}

}  // namespace orvel::languageStructure
