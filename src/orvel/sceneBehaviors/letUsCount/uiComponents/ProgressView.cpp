/*
 * Lets one number switch between a low, small look and a raised, big one, and speak its sound.
 * showNormal() derives the resting look from isAtFront and isNormalHighLight, while playSound()
 * overrides it with raised and red until the sound ends or stopSound() cuts it.
 */
#include "orvel/sceneBehaviors/letUsCount/uiComponents/ProgressView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "runtime/base/Random.h"

namespace orvel::letUsCount {
namespace {

constexpr int FRAME_NUM = 3;
constexpr int BEHIND_FRAME = 1;
constexpr int FONT_SIZE = 22;
constexpr int BIGGER_FONT_SIZE = 36;
constexpr double UP_Y = 0;
constexpr double DOWN_Y = 13;
constexpr quint32 RED = 0xFF0000;
constexpr quint32 BLACK = 0;

}  // namespace

// A draw of 1 becomes 0, because frame 1 belongs to the counted look; 2 and 3 pass unchanged.
int ProgressView::drawFrontFrame() {
    const int frame = rt::randomInt(1, FRAME_NUM);
    return frame == BEHIND_FRAME ? 0 : frame;
}

void ProgressView::onInit() {
    MouseEventView::onInit();
    _background = getItem<rt::MovieClip>("bgMC");
    _text = getItem<rt::TextField>("textField");
    _text->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    _text->setBold(true);
    _text->setTouchable(false);
    showNormal();
}

void ProgressView::setIndex(int index) {
    mIndex = index;
    _text->setText(QString::number(index + 1));
}

void ProgressView::playSound() {
    show(true, true);
    _voice.play(soundObject, [this] { showNormal(); });
}

void ProgressView::stopSound() {
    // A number that is not playing keeps its look, so callers need not check first.
    if (!isPlaying()) return;
    _voice.stop();
    showNormal();
}

void ProgressView::showNormal() {
    _background->setCurrentFrame(isAtFront ? frontFrame : BEHIND_FRAME);
    show(!isAtFront, isNormalHighLight);
}

void ProgressView::show(bool isRaised, bool isRed) {
    setY(isRaised ? UP_Y : DOWN_Y);
    _text->setFontSize(isRaised ? BIGGER_FONT_SIZE : FONT_SIZE);
    _text->setColor(isRed ? RED : BLACK);
}

void ProgressView::dispose() {
    _voice.stop();
    MouseEventView::dispose();
}

}  // namespace orvel::letUsCount
