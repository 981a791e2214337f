/*
 * Fills a word card from an answer option and gives it its looks for right and wrong picks.
 */
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/uiComponents/WordItemView.h"

namespace orvel::listenAndChooseTheCorrectAnswer {
namespace {

constexpr QSizeF ITEM_SIZE{350, 45};
constexpr double MARGIN = 10;
constexpr double TEXT_X = 13;
constexpr double TICK_X = 296;
constexpr double TICK_SCALE = 0.75;

}  // namespace

WordItemView::WordItemView() : OptionBlock(ITEM_SIZE) {}

void WordItemView::setCompomentVO(const QuestionComponentVO& option) {
    isKey = option.isKey;
    setText(option.text, FONT_SIZE, MARGIN)->setX(TEXT_X);
}

void WordItemView::showRightWithTick() {
    const auto tick = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_movie();
    tick->setX(TICK_X);
    tick->setScale(TICK_SCALE);
    // The tick is set before showRight(), so that it is there when the card turns right.
    setTick(tick);
    showRight();
}

void WordItemView::showError() {
    showWrong();
    // A wrong word cannot be picked again, so it costs one try at most.
    setTouchable(false);
}

}  // namespace orvel::listenAndChooseTheCorrectAnswer
