/*
 * Draws a block with a bold letter and gives its base the size, the key flag and a tick at half
 * scale.
 */
#include "orvel/sceneBehaviors/listeningTrueOrFalse/uiComponents/TFView.h"

namespace orvel::listeningTrueOrFalse {
namespace {

constexpr QSizeF BG_SIZE{60, 60};
constexpr double FONT_SIZE = 50;
constexpr double LETTER_Y = 5;
constexpr QPointF TICK{35, 25};
constexpr double TICK_SCALE = 0.5;

}  // namespace

TFView::TFView(bool isT, bool isTheKey) : OptionBlock(BG_SIZE), mIsT(isT) {
    // LTFOptionView::judge() reads this to decide whether the choice is right.
    isKey = isTheKey;
}

void TFView::onInit() {
    OptionBlock::onInit();
    const auto letter = makeText(BG_SIZE.width(), BG_SIZE.height(), mIsT ? "T" : "F", FONT_SIZE);
    letter->setBold(true);
    letter->setY(LETTER_Y);
    addChild(letter);

    // Only handed to the base here; showRightAnswer() asks for the right look without it.
    const auto tick = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_movie();
    tick->setPosition(TICK);
    tick->setScale(TICK_SCALE);
    setTick(tick);
}

}  // namespace orvel::listeningTrueOrFalse
