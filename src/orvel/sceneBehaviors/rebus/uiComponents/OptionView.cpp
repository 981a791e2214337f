/*
 * Shows one option as a picture with a small caption, or as big text when it has no picture.
 * setComponentVO changes sound, picture and text together; touching the text plays the sound, and
 * the callback given to showPicture also plays the animation.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/OptionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::rebus {
namespace {

constexpr QRectF PICTURE{20, 3, 140, 140};
constexpr QRectF PICTURE_IN_GAP{20, 15, 140, 140};

}  // namespace

void OptionView::onInit() {
    CaptionedPicture::onInit();
    _tfBig = getItem<rt::TextField>("tfBig");
    _tfSmall = getItem<rt::TextField>("tfSmall");
    for (const rt::TextField::Ptr& field : {_tfBig, _tfSmall}) {
        field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
        onRelease(*field, _life, [this] { playSound(); });
    }
}

void OptionView::setComponentVO(const QuestionComponentVO::Ptr& component) {
    if (!component) return;
    // The old sound must stop before _sound is replaced, or nothing here could stop it any more.
    stopSound();
    _sound = soundOf(component->soundPath);
    showPicture(component, mIsMin ? PICTURE_IN_GAP : PICTURE, [this] {
        playAnimation();
        playSound();
    });
    // Comes after showPicture, because hasPicture decides which of the two fields is visible.
    showText(component->text);
}

void OptionView::showText(const QString& text) {
    _tfBig->setVisible(!hasPicture());
    _tfSmall->setVisible(hasPicture() && !mIsMin);
    for (const rt::TextField::Ptr& field : {_tfBig, _tfSmall}) {
        field->setText(text);
        field->setTouchable(bool(_sound));
    }
}

void OptionView::playSound() {
    if (!_sound) return;
    stopPageSounds();
    _sound->play();
}

void OptionView::stopSound() {
    if (_sound) _sound->stop();
}

void OptionView::dispose() {
    stopSound();
    _sound = nullptr;
    CaptionedPicture::dispose();
}

}  // namespace orvel::rebus
