/*
 * Makes the picture of a question and moves it into slots.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionView.h"

#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionContainerView.h"

namespace orvel::listenAndDrag {
namespace {

constexpr QSizeF SIZE{186, 186};

}  // namespace

OptionView::OptionView(QuestionVO::Ptr question, OptionContainerView& home)
    : OptionBlock(SIZE), data(std::move(question)), ownerContainer(home) {
    showsPress = false;
}

void OptionView::onInit() {
    OptionBlock::onInit();
    // Noted, so that what it overlaps does not change with its animation.
    setWidth(width());
    setHeight(height());
    setPicture(data->questionStem->imagePath);
}

// The slot that it leaves is not told. Whoever moves a picture clears `hasOption` there first, as
// `PictureMover::lift` and `LADQuestionView::checkAnswer` do.
void OptionView::addToTarget(OptionContainerView& slot) {
    show(Look::NORMAL);
    setPosition(0, 0);
    slot.addChild(rt::shared(this));
    slot.hasOption = true;
    slot.serventOption = rt::shared(this);
}

}  // namespace orvel::listenAndDrag
