/*
 * Builds a page from the exercise's first question alone: the stem, then a row of pictures to
 * choose from. A reset is passed on to the row.
 */
#include "orvel/sceneBehaviors/chooseThePicture/ChooseThePictureBeHavior.h"

#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/CTQQuestionView.h"

namespace orvel::chooseThePicture {

void ChooseThePictureBeHavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // Throws if the exercise has no questions.
    const QuestionVO& question = *exercise().questions.at(0);
    mModuleView->addChild(makeView<CTQQuestionView>(question.questionStem));
    _options = makeView<SkeletonsContainerView>(question.questionComponents);
    mModuleView->addChild(_options);
    addResetButton();
}

void ChooseThePictureBeHavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    // Null until onReady() has made the row.
    if (_options) _options->reset();
}

}  // namespace orvel::chooseThePicture
