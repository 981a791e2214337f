/*
 * Fits a card to its word and shows its state. setText() measures the text and passes the width on
 * to the frames, while show() changes frame and text colour together. goHome() needs a slot to
 * have taken the card before, since that is what sets originContainer.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/SentenceCardView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/TTF.h"

namespace orvel::unscrambleTheSentence {

namespace {

/// How much wider the frames are than the text's box.
constexpr double FIT_WIDTH = 27;
constexpr double MEASURING_WIDTH = 2048;
constexpr quint32 NORMAL_COLOR = 0x000000;
constexpr quint32 RIGHT_COLOR = 0x32B1E7;

}  // namespace

void SentenceCardView::onCreateComplete() {
    _frames = getItem<MultipleFrameContainer>("multipleFrameContainer");
    _field = getItem<rt::TextField>("textField");
    _field->setHtml(true);
    _field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    showNormal();
}

void SentenceCardView::setText(const QString& html) {
    _field->setText(html);
    // The box is made very wide first, so that the bounds are measured before a narrow box can
    // wrap the text.
    _field->setWidth(MEASURING_WIDTH);
    _field->setWidth(_field->textBounds().width() + plumo::TTF::HORIZONTAL_GAPPING);
    _frames->addWidthTo(_field->width() + FIT_WIDTH);
}

QPointF SentenceCardView::centerPoint() const {
    return localToGlobal({_field->x() + int(_field->width() / 2), 0});
}

void SentenceCardView::goHome() {
    showNormal();
    originContainer->addChild(rt::shared(this));
}

void SentenceCardView::show(Frame frame) {
    _frames->setCurrentFrame(frame);
    // Only a right card has its own text colour; the other states differ by frame alone.
    _field->setColor(frame == RIGHT ? RIGHT_COLOR : NORMAL_COLOR);
}

}  // namespace orvel::unscrambleTheSentence
