/*
 * Builds a centred row of slots and judges what lies in them. The same class serves as the source
 * row, which also creates the pictures, and as the answer row, which starts empty. `hasOption` of
 * the slots is the only record of what is filled; `checkAnswer` clears it for wrong pictures at
 * once, while they themselves go home after blinking.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/LADQuestionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Random.h"

namespace orvel::listenAndDrag {
namespace {

constexpr double SLOT_SIZE = OptionContainerView::BASE_SIZE;
constexpr double GAP_FOUR = 60;
constexpr double GAP_FIVE = 15;
constexpr double ROW_HEIGHT = 186;

}  // namespace

double LADQuestionView::pitchFor(const Questions& questions) {
    // 195 for five questions, otherwise 240.
    return SLOT_SIZE + (areCrowded(questions) ? GAP_FIVE : GAP_FOUR);
}

void LADQuestionView::onInit() {
    PageView::onInit();
    for (const QuestionVO::Ptr& question : mQuestions)
        addSlot(*question);
    // Four slots end at 720 + 180 = 900, five at 780 + 180 = 960.
    setWidth(mSlots.empty() ? 0 : mSlots.back()->x() + SLOT_SIZE);
    setHeight(ROW_HEIGHT);
    setX(plumo::UIHelper::half(mAppConfigPlugin->sceneContentWidth - width()));
    if (mForQuestion) addPictures();
}

void LADQuestionView::addSlot(const QuestionVO& question) {
    // The slot is not in the list yet, so the first one gets index 0 and the number 1.
    const int index = int(mSlots.size());
    const auto slot = makeComponent<OptionContainerView>("SkeletonItemContainer");
    slot->keyId = question.id;
    slot->setX(index * pitchFor(mQuestions));
    if (!mForQuestion && areNumbered(mQuestions)) slot->addNumText(index + 1);
    addChild(slot);
    mSlots.push_back(slot);
}

void LADQuestionView::addPictures() {
    for (const QuestionVO::Ptr& question : rt::shuffled(mQuestions)) {
        // The number of pictures so far picks the next free slot, which becomes the home of this
        // picture for good.
        mOptions.push_back(makeView<OptionView>(question, *mSlots[mOptions.size()]));
        mOptions.back()->goHome();
    }
}

OptionContainerView::Ptr LADQuestionView::firstEmptySlot() const {
    const auto slot = std::ranges::find(mSlots, false, &OptionContainerView::hasOption);
    return slot == mSlots.end() ? nullptr : *slot;
}

// Each slot must have had a picture, since `showError` uses it without a check.
bool LADQuestionView::checkAnswer() {
    std::vector<OptionView::Ptr> wrong;
    for (const OptionContainerView::Ptr& slot : mSlots) {
        if (slot->isRight()) {
            slot->setTouchable(false);
            // Its home stays empty from now on and is locked too.
            slot->serventOption->ownerContainer.setTouchable(false);
            slot->showRight();
        } else {
            // The row counts as not full from here on, though the picture is still seen in it.
            // `serventOption` remains, and the next lines need it.
            slot->hasOption = false;
            slot->showError();
            wrong.push_back(slot->serventOption);
        }
    }
    steps()
        .lockScene()
        .blink(std::vector<rt::DisplayObject::Ptr>(wrong.begin(), wrong.end()))
        .then([this, wrong] { sendHome(wrong); })
        .run();
    return wrong.empty();
}

void LADQuestionView::sendHome(const std::vector<OptionView::Ptr>& wrong) {
    // When all are right there is neither the sound nor the event.
    if (wrong.empty()) return;
    for (const OptionView::Ptr& picture : wrong)
        picture->goHome();
    playEffect(Effect::TRY_AGAIN);
    dispatchEventWith(CAN_SHOW_ANSWER);
}

}  // namespace orvel::listenAndDrag
