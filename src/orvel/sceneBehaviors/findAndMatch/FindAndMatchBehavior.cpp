/*
 * Joins a word search and a matching stage that work on the same questions. The search comes first
 * and hands over through onComplete, which calls switchPage on the stage. The search view has to
 * exist before the stage, since the stage's Page takes it along with the two buttons.
 */
#include "orvel/sceneBehaviors/findAndMatch/FindAndMatchBehavior.h"

namespace orvel::findAndMatch {

constexpr size_t ITEM_NUM = 4;

ComponentBuilderMap FindAndMatchBehavior::getComponentBuilderMap() {
    using plumo::Factory;
    return {{"MatchSentenceItemView", Factory::builderOf<FindAndMatchWordItemView>()},
            {"MatchImgItemView", Factory::builderOf<FindAndMatchImgItemView>()},
            {"AnswerItemView", Factory::builderOf<FindAndMatchAnswerItemView>()},
            {"GridView", Factory::builderOf<GridView>()},
            {"FoundWord", CustomPlumoViewFactory<FoundWordContainer>(mEntity)}};
}

void FindAndMatchBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // The callbacks look up _stage only when a button is pressed, so the buttons can be made
    // before it.
    const auto check = addSubmitButton([this] { _stage->submitSecondSprite(); });
    addResetButton();
    const auto showAnswer = addShowAnswerButton([this] { _stage->showAnswer(); });

    std::vector<QuestionVO::Ptr> questions = exercise().questions;
    // Six questions are cut to four, while three stay three; taking the smaller number keeps
    // resize from adding null questions.
    questions.resize(std::min(questions.size(), ITEM_NUM));
    addSearch(questions);
    _stage = makeView<PictureWordStage>(
        PictureWordStage::Page{mModuleView.get(), mFindWordSprite, check, showAnswer}, questions);
}

void FindAndMatchBehavior::addSearch(const std::vector<QuestionVO::Ptr>& questions) {
    QStringList words;
    for (const QuestionVO::Ptr& question : questions)
        words << question->questionStem->text;
    std::vector<FoundWordContainer::Ptr> wordSlots;
    for (size_t k = 0; k < ITEM_NUM; ++k)
        wordSlots.push_back(
            mModuleView->getItem<FoundWordContainer>("FoundWord_" + QString::number(k)));
    mFindWordSprite = makeView<WordSearchView>(words, wordSlots);
    mFindWordSprite->onComplete = [this] { _stage->switchPage(); };
    mModuleView->addChild(mFindWordSprite);
}

void FindAndMatchBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mFindWordSprite->fillGridContainer();
    _stage->reset();
}

}  // namespace orvel::findAndMatch
