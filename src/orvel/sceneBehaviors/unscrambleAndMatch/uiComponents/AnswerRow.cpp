/*
 * Fills a row with its text and picture and ties taps on them to sound and animation. The row as a
 * whole is closed to touches until showAnswer(), so the handlers can be attached at once.
 */
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerRow.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::unscrambleAndMatch {

void AnswerRow::fill(const QuestionVO::Ptr& question, const QString& text,
                     const plumo::SUSkeletonMovie::Ptr& picture) {
    // Must be set before speakAtTaps(), which reads the sound from it.
    mData = question;
    setTouchable(false);
    tfText = getItem<rt::TextField>("tfText");
    tfText->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    tfText->setText(text);
    tfText->setTouchable(true);
    speakAtTaps(*tfText);

    mPicture = picture;
    if (!mPicture) return;
    addChild(mPicture);
    onRelease(*mPicture, _life, [this] { mPicture->play(1); });
}

void AnswerRow::speakAtTaps(rt::DisplayObject& part) {
    // The sound is looked up once; without one the part gets no tap handler.
    if (const SoundObject::Ptr sound = soundOf(mData->questionStem->soundPath))
        onRelease(part, _life, [this, sound] { oneSound().toggle(sound); });
}

void AnswerRow::reset() {
    setTouchable(false);
    if (mPicture) mPicture->stop();
}

}  // namespace orvel::unscrambleAndMatch
