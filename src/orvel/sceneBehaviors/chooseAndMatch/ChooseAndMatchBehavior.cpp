/*
 * Runs a page in two stages. First the pupil picks a word in each row, and the rows report when
 * they are done; after the last one the stage object moves on to linking sentences and pictures.
 * Submit and show-answer go straight to that object, which also gets the layer of rows. A reset
 * takes both the rows and the stage back to the start.
 */
#include "orvel/sceneBehaviors/chooseAndMatch/ChooseAndMatchBehavior.h"

namespace orvel::chooseAndMatch {

using unscrambleAndMatch::CMSceneLayoutHelper;
using unscrambleAndMatch::SentencePictureStage;

constexpr double TEXT_FONT_SIZE = 45;

void ChooseAndMatchBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // The button is made before _stage, which needs it; the lambda reads _stage only when pressed.
    const auto check = addSubmitButton([this] { _stage->submitSecondSprite(); });
    addResetButton();
    const auto showAnswer = addShowAnswerButton([this] { _stage->showAnswer(); });

    const CMSceneLayoutHelper rows(int(exercise().questions.size()));
    // The first stage has no check, because each row gives its verdict as soon as a word is
    // tapped.
    _stage = makeView<SentencePictureStage>(
        SentencePictureStage::Page{mModuleView.get(), addChooseContainers(rows), check, showAnswer},
        SentencePictureStage::Settings{.rows = rows,
                                       .stripX = rows.horizontalPadding,
                                       .stripWidth = rows.width,
                                       .firstStageHasCheck = false,
                                       .largestFontSize = TEXT_FONT_SIZE},
        exercise().questions);
}

rt::Sprite::Ptr ChooseAndMatchBehavior::addChooseContainers(const CMSceneLayoutHelper& rows) {
    const auto layer = std::make_shared<rt::Sprite>();
    layer->setPosition(rows.horizontalPadding, rows.topPadding);
    for (const QuestionVO::Ptr& question : exercise().questions) {
        const auto row = makeView<ChooseContainer>(question, rows.itemHeight);
        row->onCompleteFunction = [this] { onChooseHandler(); };
        // The row is not yet a child, so the count is its own number, from 0.
        row->setY(rows.rowY(layer->numChildren()));
        layer->addChild(row);
        mChooseContainers.push_back(row);
    }
    mModuleView->addChild(layer);
    return layer;
}

void ChooseAndMatchBehavior::onChooseHandler() {
    // A row takes one choice per round, so with 4 rows the fourth report switches the page.
    if (++mChosenNum == mChooseContainers.size()) _stage->switchPage();
}

void ChooseAndMatchBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    // Were 4 left here, the next round would count on from 5 and never meet the test above.
    mChosenNum = 0;
    for (const ChooseContainer::Ptr& row : mChooseContainers)
        row->doReset();
    _stage->reset();
}

}  // namespace orvel::chooseAndMatch
