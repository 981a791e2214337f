/*
 * Shows a component's picture and caption, and clears both when the next component comes.
 * showPicture has to run first, since showCaption and the animation work on what it stored.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/CaptionedPicture.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::rebus {

void CaptionedPicture::showPicture(const QuestionComponentVO::Ptr& component, const QRectF& place,
                                   std::function<void()> onTouched) {
    takeAway(_picture);
    takeAway(_caption);
    _component = component;
    _picture = component->imagePath.isEmpty() ? nullptr : movieOf(component->imagePath);
    // The component is kept even so, and showCaption can still show its text.
    if (!_picture) return;
    stretchInto(*_picture, place);
    addChildAt(_picture, std::min(numChildren(), 1));  // right above a background
    onRelease(*_picture, _life, std::move(onTouched));
}

void CaptionedPicture::showCaption(const QRectF& place, double fontSize) {
    if (_component->text.isEmpty()) return;
    _caption = makeText(place.width(), place.height(), _component->text, fontSize);
    _caption->setAutoScale(true);
    _caption->setPosition(place.topLeft());
    addChild(_caption);
}

void CaptionedPicture::playAnimation() {
    // A touch in the middle of a run thus starts it over.
    stopAnimation();
    if (_picture) _picture->play(1);
}

void CaptionedPicture::stopAnimation() {
    if (_picture) _picture->stop();
}

}  // namespace orvel::rebus
