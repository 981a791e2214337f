/*
 * Puts a left-aligned sentence on a block, and lets the text run wider while the block's
 * background is hidden.
 */
#include "orvel/sceneBehaviors/matchTheSoundWithSentences/uiComponents/MSSSentencesView.h"

namespace orvel::matchTheSoundWithSentences {

constexpr double MARGIN = 10;
constexpr double WIDER_AS_ANSWER = 75;

double MSSSentencesView::textWidth() const {
    return mBgMovieClip->width() - 2 * MARGIN;
}

void MSSSentencesView::onInit() {
    BlockItemView::onInit();
    _text = makeText(textWidth(), mBgMovieClip->height() - 2 * MARGIN, data().text, FONT_SIZE);
    _text->setHAlign("left");
    _text->setAutoScale(true);
    _text->setTouchable(true);
    _text->setPosition(MARGIN, MARGIN);
    addChild(_text);
}

void MSSSentencesView::hideBg() {
    BlockItemView::hideBg();
    // Reckoned from the background, not from the text's present width, so repeated calls do not
    // add up: 562 gives 542 + 75 = 617.
    _text->setWidth(textWidth() + WIDER_AS_ANSWER);
}

void MSSSentencesView::reset() {
    BlockItemView::reset();
    _text->setWidth(textWidth());
}

}  // namespace orvel::matchTheSoundWithSentences
