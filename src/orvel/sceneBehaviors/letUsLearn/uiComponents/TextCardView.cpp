/*
 * Lays a card's word on the wide form of the list card, within a box and at a starting size that
 * differ for tots. The field is kept, so that the list can later bring all words to one size.
 */
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/TextCardView.h"

#include "orvel/utils/TextFieldUtil.h"

namespace orvel::letUsLearn {
namespace {

constexpr QSizeF SIZE{260, 75};
constexpr QRectF TEXT{5, 0, 250, 72}, TOTS_TEXT{9, 5, 246, 64};
constexpr double TEXT_SIZE = 36, TOTS_TEXT_SIZE = 49;

}  // namespace

TextCardView::TextCardView() : CardView(SIZE) {}

void TextCardView::setCardVO(const CardVO& card, bool isForTots) {
    const QRectF& box = isForTots ? TOTS_TEXT : TEXT;
    _textField =
        makeText(box.width(), box.height(), card.text, isForTots ? TOTS_TEXT_SIZE : TEXT_SIZE);
    _textField->setPosition(box.topLeft());
    // Fits the word to its own box first; the size shared by the whole list comes afterwards.
    TextFieldUtil::autoScaleTextField(*_textField);
    addChild(_textField);
}

}  // namespace orvel::letUsLearn
