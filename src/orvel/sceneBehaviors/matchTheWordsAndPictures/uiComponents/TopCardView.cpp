/*
 * Dresses a word card and lets it speak. setWord() needs the block, whose size places the point
 * below it, and shows the speaker only when there is a sound. play() and stop() work on the same
 * speaker, so its waves start with the word and end with it.
 */
#include "orvel/sceneBehaviors/matchTheWordsAndPictures/uiComponents/TopCardView.h"

#include "orvel/utils/TextFieldUtil.h"
#include "runtime/display/EachFrame.h"

namespace orvel::matchTheWordsAndPictures {

constexpr QRectF TEXT_BOX(-69, 36, 140, 80);
constexpr double WAVES_A_SECOND = 3.5;

rt::TextField::Ptr TopCardView::setWord(const QString& text, const QString& soundPath) {
    mRightLook = Look::RIGHT;
    mBg->setX((MARGIN - mBg->width()) / 2);
    sides[AFTER].point = getItem<rt::MovieClip>("pointMC");
    sides[AFTER].point->setY(mBg->height() - MARGIN + POINT_DISTANCE);

    _sound = soundOf(soundPath);
    _speaker = getItem<rt::MovieClip>("speaker");
    _speaker->framesPerSecond = WAVES_A_SECOND;
    _speaker->setVisible(hasSound());

    const auto field = makeText(TEXT_BOX.width(), TEXT_BOX.height(), text, TEXT_SIZE);
    field->setHtml(true);
    field->setPosition(TEXT_BOX.topLeft());
    TextFieldUtil::autoScaleTextField(*field);
    addChild(field);
    return field;
}

void TopCardView::play() {
    if (!_sound) return;
    // Taking the page's one sound hands over stop(), so that whatever sounds next can end the
    // waves along with the voice.
    oneSound().take(_life, [this] { stop(); });
    _speaker->play();
    rt::eachFrame(untilReset().token(), [this](double seconds) {
        _speaker->advanceTime(seconds);
        return true;
    });
    steps().hear(_sound, PageSteps::WhenCut::GoOn).then([this] { stop(); }).run();
}

void TopCardView::stop() {
    cancelSteps();
    _speaker->stop();
}

}  // namespace orvel::matchTheWordsAndPictures
