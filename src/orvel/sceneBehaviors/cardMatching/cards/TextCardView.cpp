/*
 * Puts a text on a card's block, scaled to fit; setBg() must have run, as the block gives the size
 * and place.
 */
#include "orvel/sceneBehaviors/cardMatching/cards/TextCardView.h"

#include "orvel/utils/TextFieldUtil.h"

namespace orvel::cardMatching {

constexpr double TEXT_FIT_X = 6;
constexpr double TEXT_FIT_Y = 2;

const rt::TextField::Ptr& TextCardView::setTextField(const QString& text) {
    if (_text) _text->removeFromParent(true);
    // A block 206 wide leaves 206 - 6 - 12 = 188 for the text.
    _text = makeText(mBg->width() - MARGIN - 2 * TEXT_FIT_X,
                     mBg->height() - MARGIN - 2 * TEXT_FIT_Y, text, TEXT_SIZE);
    _text->setHAlign("left");
    _text->setPosition(mBg->x() + 1 + TEXT_FIT_X, mBg->y() + 1 + TEXT_FIT_Y);
    TextFieldUtil::autoScaleTextField(*_text);
    addChild(_text);
    return _text;
}

}  // namespace orvel::cardMatching
