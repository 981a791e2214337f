/*
 * Shows the picture of the question, speaks it on a tap, and keeps the tip and the magnifier with
 * the remaining number. onInit must have found these items before the count, tip or magnifier are
 * used. The picture itself arrives later through setQuestion, which replaces an earlier one.
 */
#include "orvel/sceneBehaviors/letUsCount/uiComponents/CounterView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::letUsCount {
namespace {

constexpr QRectF IMAGE{12, 65, 125, 125};

}  // namespace

void CounterView::onInit() {
    PageView::onInit();
    _tip = getItem<plumo::SUSkeletonMovie>("tip");
    _magnifier = getItem<plumo::SUContainer>("magniflerCtn");
    _remaining = _magnifier->getItem<rt::TextField>("textField");
    _remaining->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    _remaining->setBold(true);
}

void CounterView::setQuestion(const QString& imagePath, const QString& soundPath) {
    if (_question.movie()) _question.movie()->removeFromParent(true);
    _question.attach(movieOf(imagePath), {soundOf(soundPath)});
    // Without a movie there is nothing to show or tap, and the view keeps just its own items.
    if (_question.movie()) addImage(_question.movie());
}

void CounterView::addImage(const plumo::SUSkeletonMovie::Ptr& image) {
    image->setName("image");
    stretchInto(*image, IMAGE);
    addChild(image);
    // The new image lands in front; the swap gives it the tip's old place and brings the tip to
    // the front.
    swapChildren(image, _tip);
    onRelease(*image, _life, [this] {
        // Sent before the question plays, so that listeners can silence other voices first.
        dispatchEventWith(SOUND_START);
        _question.play();
    });
}

void CounterView::reset() {
    stopAll();
    stopAnimation();
    // The magnifier is hidden once the count is complete, so a new round has to bring it back.
    showMagnifier();
}

void CounterView::dispose() {
    stopAll();
    PageView::dispose();
}

}  // namespace orvel::letUsCount
