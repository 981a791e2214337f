/*
 * Runs a page of two stages, spelling and then matching, with one check button for both. onReady()
 * makes the buttons, one UnscrambleContainer for each question and the matching stage, which is
 * handed the sprite and buttons of the first. Full containers enable the check; if all are right,
 * the stage's switchPage() takes over, otherwise the wrong letters blink and go back. The
 * visibility of mUnscrambleSprite tells which stage a press of the check belongs to.
 */
#include "orvel/sceneBehaviors/unscrambleAndMatch/UnscrambleAndMatchBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "plumo/UIHelper.h"

namespace orvel::unscrambleAndMatch {

namespace {

using plumo::UIHelper;

constexpr double STRIP_X = 125;

}  // namespace

void UnscrambleAndMatchBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mCheckBtn = addSubmitButton([this] { onCheckBtnClickedHandler(); });
    addResetButton();
    mShowAnswerBtn = addShowAnswerButton([this] { onShowAnswerBtnClickedHandler(); });

    const UMSceneLayoutHelper rows(int(exercise().questions.size()));
    addContainers(rows);
    // The page needs mUnscrambleSprite and both buttons, so addContainers() and the button calls
    // must come before it.
    _stage = makeView<SentencePictureStage>(
        MatchingStage::Page{mModuleView.get(), mUnscrambleSprite, mCheckBtn, mShowAnswerBtn},
        SentencePictureStage::Settings{.rows = rows, .stripX = STRIP_X}, exercise().questions);
}

void UnscrambleAndMatchBehavior::addContainers(const UMSceneLayoutHelper& rows) {
    mUnscrambleSprite = std::make_shared<rt::Sprite>();
    mUnscrambleSprite->on(UnscrambleContainer::FILL_DONE, _life,
                          [this] { unscrambleCheckDoneHandler(); });
    mModuleView->addChild(mUnscrambleSprite);

    // All stems get one letter size, that of the tightest: factors of 1, 0.8 and 0.9 lay out every
    // container at 0.8. So the layout has to wait for a second loop.
    double scale = 1;
    for (const QuestionVO::Ptr& question : exercise().questions) {
        addContainer(question->questionStem->text);
        scale = std::min(scale, mUnscrambleContainers.back()->scaleFactor());
    }
    for (int index = 0; const auto& container : mUnscrambleContainers)
        container->layoutWordContainers(scale, rows, index++);
}

void UnscrambleAndMatchBehavior::addContainer(const QString& text) {
    const auto container = makeComponentAs<UnscrambleContainer>("UnscrambleContainer");
    container->build(text, pageOptions().isOn("is_hint"), UnscrambleContainer::SIZES);
    // The question goes to all containers, not just this one, so a second finger can't take a
    // letter from another row.
    container->mayGrab = [this] { return !isHeld(); };
    mUnscrambleSprite->addChild(container);
    mUnscrambleContainers.push_back(container);
}

bool UnscrambleAndMatchBehavior::isHeld() const {
    return std::ranges::any_of(mUnscrambleContainers, &UnscrambleContainer::isHeld);
}

void UnscrambleAndMatchBehavior::unscrambleCheckDoneHandler() {
    // A container that reports may be the only full one, so all are asked each time.
    const bool areFull = std::ranges::all_of(mUnscrambleContainers, &UnscrambleContainer::isFull);
    shellui::setUsable(mCheckBtn, areFull);
}

void UnscrambleAndMatchBehavior::onCheckBtnClickedHandler() {
    // A letter in the hand belongs to no settled answer yet, so the press is ignored.
    if (isHeld()) return;
    mUnscrambleSprite->visible() ? submitFirstSprite() : _stage->submitSecondSprite();
}

void UnscrambleAndMatchBehavior::onShowAnswerBtnClickedHandler() {
    cancelSteps();
    // Unlike the check, this button works while a letter is held, so the letter must be let go
    // before the answer covers the stage.
    for (const auto& container : mUnscrambleContainers)
        container->letGo();
    _stage->showAnswer();
}

void UnscrambleAndMatchBehavior::submitFirstSprite() {
    UIHelper::btnDisable(mCheckBtn.get());
    bool areAllRight = true;
    // With &= every container runs doCheck(), even after a wrong one; && would stop at the first
    // mistake and leave the rest unchecked.
    for (const auto& container : mUnscrambleContainers)
        areAllRight &= container->doCheck();
    if (!areAllRight) return letTryAgain();
    steps()
        .lockScene()
        .hear(Effect::CORRECT, PageSteps::WhenCut::GoOn)
        .then([this] { _stage->switchPage(); })
        .run();
}

void UnscrambleAndMatchBehavior::letTryAgain() {
    const auto showWrongLetters = [this](bool areShown) {
        for (const auto& container : mUnscrambleContainers)
            container->showAndHideBlocks(areShown);
    };
    const auto sendThemBack = [this] {
        // A wrong try enables the answer button, once the blinking is over.
        UIHelper::btnEnable(mShowAnswerBtn.get());
        for (const auto& container : mUnscrambleContainers)
            container->resetByCheck();
    };
    steps().lockScene().wrongBlinkTryAgain(showWrongLetters).then(sendThemBack).run();
}

void UnscrambleAndMatchBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    for (const auto& container : mUnscrambleContainers)
        container->doReset();
    _stage->reset();
}

}  // namespace orvel::unscrambleAndMatch
