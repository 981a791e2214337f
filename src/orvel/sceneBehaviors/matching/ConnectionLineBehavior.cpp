/*
 * Runs a page on which lines join items in a question stage, and an answer stage later takes its
 * place. onReady() finds the stages, adds the buttons, ties the linker to the submit button and
 * only then lets the page make its items. The linker holds the pairs and judges them. A wrong
 * verdict ends by enabling the way to the answer, and a reset clears the links and brings the
 * question stage back.
 */
#include "orvel/sceneBehaviors/matching/ConnectionLineBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/StampHelper.h"

namespace orvel::matching {

constexpr double TRY_AGAIN_SECONDS = 3;
constexpr double CHECKMARK_RADIUS = 50;

// Three things of size 100 in a room of 500 begin at 0, 200 and 400. A single one begins at 200,
// and its own branch also avoids a division by zero.
double spread(size_t k, size_t count, double size, double room) {
    return count > 1 ? double(k) * (room - size) / double(count - 1) : (room - size) / 2;
}

void ConnectionLineBehavior::onReady() {
    FeedbackRound::onReady();
    showModuleView();
    initStages();
    initButtons();
    mLinker.playEffect = [this](const QString& name) { playEffect(name); };
    mLinker.onChange = [this] { enableSubmit(mLinker.isComplete()); };
    onInitChildren();
    updateChildrenLayout();
    StampHelper::addVersionStamp(*mModuleView);
}

void ConnectionLineBehavior::initStages() {
    conQuestion = mModuleView->getItem<plumo::SUContainer>(mQuestionStageName);
    conAnswer = mModuleView->getItem<plumo::SUContainer>("conAnswer");
    conAnswer->setVisible(false);
    for (const auto& stage : {conQuestion, conAnswer}) {
        stage->setWidth(mAppConfigPlugin->sceneContentWidth);
        stage->setHeight(mAppConfigPlugin->sceneContentHeight - conQuestion->y());
    }
}

void ConnectionLineBehavior::initButtons() {
    onRelease(*mModuleView->getItem("imgReset"), _life, [this] { reset(); });
    addCheckmark(*conQuestion, mHasBigCheckmark);
    addSubmitAndShowAnswer();
    conQuestion->addChild(mSubmitBtn);
    // The button now lies inside the stage, so the stage's own y is taken off to keep it at the
    // same height on the page.
    mSubmitBtn->setY(mSubmitBtn->y() - conQuestion->y());
}

void ConnectionLineBehavior::addAnswer(const rt::DisplayObject::Ptr& view,
                                       const QuestionVO::Ptr& question) {
    // Goes behind whatever the answer stage already holds.
    conAnswer->addChildAt(view, 0);
    const auto isSilent = [](const auto& one) { return one->questionStem->soundPath.isEmpty(); };
    if (std::ranges::none_of(exercise().questions, isSilent))
        onRelease(*view, _life, [this, question] { playQuestionSound(*question); });
}

void ConnectionLineBehavior::playQuestionSound(const QuestionVO& question) {
    oneSound().toggle(soundOf(question.questionStem->soundPath));
}

void ConnectionLineBehavior::centreCheckmarkAt(double y) {
    mCheckmarkMovie->setPosition(int(conQuestion->width() / 2) - CHECKMARK_RADIUS,
                                 int(y) - CHECKMARK_RADIUS);
}

bool ConnectionLineBehavior::judge() {
    return mLinker.judge();
}

void ConnectionLineBehavior::showCorrect() {
    praise(steps().lock(mModuleView));
}

/// The wrong pairs blink and come apart by themselves.
void ConnectionLineBehavior::showUnCorrect() {
    steps()
        .play(Effect::WRONG)
        .wait(TRY_AGAIN_SECONDS)
        .play(Effect::TRY_AGAIN)
        .then([this] { enableShowAnswer(); })
        .run();
}

void ConnectionLineBehavior::showAnswer(bool isCorrect) {
    // The stages change places while the question is faded out. The answer gets alpha 0 before it
    // becomes visible, so it does not flash up ahead of its fade.
    const auto changeStages = [this] {
        conQuestion->setVisible(false);
        mCheckmarkMovie->setVisible(false);
        conAnswer->setAlpha(0);
        conAnswer->setVisible(true);
    };
    steps()
        .lock(mModuleView)
        .tween(conQuestion, FADE_SECONDS, {{"alpha", 0}})
        .then(changeStages)
        .play(closingSound(isCorrect))
        .tween(conAnswer, FADE_SECONDS, {{"alpha", 1}})
        .run();
}

void ConnectionLineBehavior::onReset(const rt::Value& restoreData) {
    FeedbackRound::onReset(restoreData);
    resetAllToInitStatus();
}

void ConnectionLineBehavior::resetAllToInitStatus() {
    mLinker.reset();
    conAnswer->setVisible(false);
    conQuestion->setVisible(true);
    // Showing the answer fades this stage to 0, so visibility alone would not bring it back.
    conQuestion->setAlpha(1);
}

}  // namespace orvel::matching
