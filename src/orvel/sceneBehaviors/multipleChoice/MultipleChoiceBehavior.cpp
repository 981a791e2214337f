/*
 * Sets up a quiz page from the first question of the exercise and ties its stem, its board of
 * cards and the book together. Sounds of the stem and of the cards make the board hold back the
 * end of the page. The board reports picks, which are written into the scene's answer, and then
 * the end of the page, which turns the book.
 */
#include "orvel/sceneBehaviors/multipleChoice/MultipleChoiceBehavior.h"

namespace orvel::multipleChoice {
namespace {

using Board = ChoiceItemContainerView;

// The layout's samples. The names with MC are also the board's modes, and the last three are the
// marks that ChoiceItemView copies by name.
const QStringList TEMPLATES{"imageBg",    "bigMC",     "smallMC",     "longMC",
                            "goodDogImg", "badDogImg", "checkmarkImg"};

bool isOnlyText(const QuestionContentVO& content) {
    return !content.text.isEmpty() && content.imagePath.isEmpty() && content.soundPath.isEmpty();
}

}  // namespace

ComponentBuilderMap MultipleChoiceBehavior::getComponentBuilderMap() {
    return {{"ChoiceItem", plumo::Factory::builderOf<ChoiceItemView>()},
            {"ChoiceContainer", plumo::Factory::builderOf<Board>()}};
}

void MultipleChoiceBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    removeTemplates();
    // Taken before the early return, so that onReset() has a board even when the exercise has no
    // questions.
    mChoiceItemCtn = adopted(mModuleView->getItem<Board>("choiceContainer"));
    if (exercise().questions.empty()) return;

    const QuestionVO& question = *exercise().questions.front();
    addStem(question);
    fillBoard(question);
    alignStemWithLines(question);
}

void MultipleChoiceBehavior::removeTemplates() {
    for (const QString& name : TEMPLATES)
        mModuleView->vo()->removeSubSUObject(name);
}

void MultipleChoiceBehavior::addStem(const QuestionVO& question) {
    mQuestionView = makeView<MCQuestionView>(question.questionStem);
    mQuestionView->on(MCQuestionView::SOUND_START, _life,
                      [this] { mChoiceItemCtn->clearDelayCall(); });
    mQuestionView->on(MCQuestionView::SOUND_COMPLETE, _life,
                      [this] { mChoiceItemCtn->tryToComplete(); });
    mModuleView->addChildAt(mQuestionView, 0);
}

void MultipleChoiceBehavior::fillBoard(const QuestionVO& question) {
    Board& board = *mChoiceItemCtn;
    // Set before the choices, because setChoiceVOs() ends with the shuffling.
    board.isShuffle = exercise().isQuestionShuffle;
    board.setChoiceVOs(question.questionComponents);
    board.on(ChoiceItemView::CHOICE_ITEM_SOUND_START, _life, [&board] { board.clearDelayCall(); });
    board.on(ChoiceItemView::CHOICE_ITEM_SOUND_COMPLETE, _life,
             [&board] { board.tryToComplete(); });
    board.on(Board::ANSWER_UPDATE, _life,
             [this](rt::Event& event) { onAnswerUpdate(event.data.toFlag()); });
    board.on(Board::PAGE_COMPLETE, _life, [this] { onPageCompleteHandler(); });
}

// Moves the stem to the left edge of the answers' text, but only if the stem and all choices are
// bare text and each choice is longer than 12 characters. A choice of 12 characters, or one with a
// sound, leaves the stem where it is.
void MultipleChoiceBehavior::alignStemWithLines(const QuestionVO& question) {
    const auto isLine = [](const QuestionComponentVO::Ptr& choice) {
        return isOnlyText(*choice) && choice->text.size() > Board::MAX_SHORT_TEXT_LENGTH;
    };
    const auto& choices = question.questionComponents;
    if (choices.empty() || !isOnlyText(*question.questionStem) ||
        !std::ranges::all_of(choices, isLine))
        return;
    mQuestionView->setTextFiledX(
        mQuestionView->globalToLocal({mChoiceItemCtn->textFieldGlobalX(), 0}).x());
}

// Comes with each judged pick, so a wrong one finishes the scene's answer too.
void MultipleChoiceBehavior::onAnswerUpdate(bool isRight) {
    sceneData->answer->isFinished = true;
    sceneData->answer->isAnswerRight = isRight;
    oneSound().stop();
}

// Scenes of the same group go first; after the last of them the book simply moves on.
void MultipleChoiceBehavior::onPageCompleteHandler() {
    if (const SceneData* next = sceneData->nextSceneDataOfGroup())
        mSceneHelperPlugin->requestGotoTargetScene(next->index);
    else
        mSceneHelperPlugin->requestGotoNextScene();
}

void MultipleChoiceBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mChoiceItemCtn->reset();
}

}  // namespace orvel::multipleChoice
