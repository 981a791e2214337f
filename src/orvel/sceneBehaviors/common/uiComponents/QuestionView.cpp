/*
 * Builds the strip from what the stem has, and reports what the pupil does with it. onInit() makes
 * the text, picture and speaker through overridable steps, and the layout then places them
 * according to which parts are present. Taps on the picture or the speaker run through handlers
 * that send the start and end events, with _isImagePlaying pairing those of the picture.
 */
#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/uiComponents/PictureBlock.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/TTF.h"
#include "plumo/UIHelper.h"
#include "text/parser/VisualParser.h"

namespace orvel::common {
namespace {

using plumo::UIHelper;

// What the text leaves free to its left, without the gap.
constexpr double ROOM_FOR_IMAGE = 200;
constexpr double ROOM_FOR_SPEAKER = 80;

}  // namespace

void QuestionView::onInit() {
    PageView::onInit();
    if (!mStem) return;
    if (!mStem->text.isEmpty()) {
        initText(mStem->text);
        addChild(mTextField);
    }
    if (!mViewAssetsBundlePlugin->getDynamicAssetData(mStem->imagePath).isNone()) addImage();
    if (soundObject()) addSpeaker();
    // Needs all the parts in place, because the room for the text depends on the picture and the
    // speaker. The strip is centred after it, by the width the parts then take.
    layout();
    setHeight(mBaseHeight);
    setPosition(UIHelper::half(mAppConfigPlugin->sceneContentWidth - width()), mBaseY);
}

void QuestionView::initText(const QString& text) {
    mTextField = makeText(mBaseWidth, mBaseHeight,
                          text::ParserUtils::parse(text, text::VisualParser()), mTextSize);
    mTextField->setHtml(true);
    mTextField->setColor(mTextColor);
    mTextField->setHAlign("left");
}

void QuestionView::initImage(const QString& path) {
    mImage = makeView<PictureBlock>(path, mImageSize);
}

void QuestionView::initSound() {
    mSoundView = makeSoundView();
}

void QuestionView::addImage() {
    initImage(mStem->imagePath);
    addChild(mImage);
    onRelease(*mImage, _life, [this] { onImageTouchHandler(); });
    if (const rt::Armature::Ptr armature = mImage->armature())
        armature->on(rt::Armature::COMPLETE, _life, [this] { onAnimationCompleteHandler(); });
    onEveryReset(_life, [this] { stopImage(); });
}

void QuestionView::addSpeaker() {
    initSound();
    addChild(mSoundView);
    mSpeaker.restFrame = soundViewStopIndex;
    mSpeaker.attach(mSoundView, {soundObject()}, &oneSound());
    mSpeaker.onStartedByTap = mSpeaker.onStoppedByTap = [this] { onSoundClickedHandler(); };
    mSpeaker.onEnd = [this] { onSoundCompleteHandler(); };
}

void QuestionView::layout() {
    if (hasText()) layoutText();
    if (hasImage()) layoutImage();
    if (hasSound()) layoutSound();
}

void QuestionView::layoutText() {
    // With both, the text starts at 165 + 200 + 20 = 385 and has 365 of the 750 left. With the
    // picture alone it starts at 220, with the speaker alone at 100.
    if (hasImage()) return fitTextFrom((hasSound() ? IMAGE_X + mImageSize : ROOM_FOR_IMAGE) + GAP);
    fitTextFrom(hasSound() ? ROOM_FOR_SPEAKER + GAP : 0);
}

void QuestionView::fitTextFrom(double x) {
    mTextField->setX(x);
    mTextField->setWidth(mBaseWidth - x);
    // Scaling works on the full room, so the box is cut to the text afterwards; the unused rest
    // would otherwise count in the width by which the strip is centred.
    TextFieldUtil::autoScaleTextField(*mTextField);
    mTextField->setWidth(mTextField->textBounds().width() + plumo::TTF::VERTICAL_GAPPING);
}

void QuestionView::layoutImage() {
    mImage->setX(hasSound() ? IMAGE_X : 0);
    centreVertically(*mImage);
}

void QuestionView::layoutSound() {
    mSoundView->setX(0);
    centreVertically(*mSoundView);
}

void QuestionView::centreVertically(rt::DisplayObject& part) const {
    part.setY(UIHelper::half(mBaseHeight - part.height()));
}

void QuestionView::onImageTouchHandler() {
    mImage->play(1);
    // Repeated taps restart the picture but send one ANIMATION_START until it completes or is
    // stopped.
    if (!std::exchange(_isImagePlaying, true)) dispatchEventWith(ANIMATION_START);
}

void QuestionView::onAnimationCompleteHandler() {
    if (std::exchange(_isImagePlaying, false)) dispatchEventWith(ANIMATION_COMPLETE);
}

void QuestionView::onSoundClickedHandler() {
    if (!isSoundPlaying()) playEffect(Effect::DESELECT);
    dispatchEventWith(isSoundPlaying() ? SOUND_START : SOUND_COMPLETE);
}

void QuestionView::onSoundCompleteHandler() {
    dispatchEventWith(SOUND_COMPLETE);
}

void QuestionView::stopImage() {
    if (!mImage) return;
    // Cleared first, so that a completion raised by stop() would send no ANIMATION_COMPLETE.
    _isImagePlaying = false;
    mImage->stop();
    mImage->setTouchable(true);
}

void QuestionView::stopAll() {
    stopSound();
    stopImage();
}

}  // namespace orvel::common
