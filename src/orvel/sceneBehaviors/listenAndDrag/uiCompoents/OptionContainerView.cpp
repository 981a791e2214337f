/*
 * Sizes a slot, lights its background and passes the matching look on to the picture in it.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionContainerView.h"

#include "plumo/TTF.h"

namespace orvel::listenAndDrag {
namespace {

constexpr double NUMBER_SIZE = 100;
constexpr quint32 NUMBER_COLOR = 0xE7F3FE;

}  // namespace

void OptionContainerView::onInit() {
    PageView::onInit();
    mBgMovieClip = getItem<rt::MovieClip>("bgMovieClip");
    // One scale for both directions: a background of 200 by 210 becomes 180 by 189.
    setScale(BASE_SIZE / mBgMovieClip->width());
    setWidth(BASE_SIZE);
    setHeight(mBgMovieClip->height() * scaleY());
}

void OptionContainerView::addNumText(int number) {
    // In the background's unscaled size, because the slot's scale applies to its children.
    const auto label = makeText(mBgMovieClip->width(), mBgMovieClip->height(),
                                QString::number(number), NUMBER_SIZE);
    label->setFontName(plumo::TTF::ARIAL);
    label->setBold(true);
    label->setColor(NUMBER_COLOR);
    addChild(label);
}

void OptionContainerView::show(bool isLit, OptionView::Look look) {
    mBgMovieClip->setCurrentFrame(isLit ? 1 : 0);
    // `serventOption` may be a picture that has already left, so `hasOption` decides.
    if (hasOption) serventOption->show(look);
}

void OptionContainerView::showRight() {
    show(true, OptionView::Look::RIGHT);
    if (hasOption) serventOption->picture()->stop();
}

}  // namespace orvel::listenAndDrag
