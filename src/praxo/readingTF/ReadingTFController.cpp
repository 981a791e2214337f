/*
 * Connects a passage with the statements about it. The passage comes from the question texts of
 * all cells, the statements from the components of the first cell alone. The answer board returns
 * the icon pairs that it made, and each is handed to the base class by addStatement.
 */
#include "praxo/readingTF/ReadingTFController.h"

#include "praxo/readingTF/AnswerBoard.h"
#include "praxo/readingTF/QuestionBoard.h"

namespace praxo::readingTF {

namespace {

constexpr double SLIDE_OUT = 1444;

}  // namespace

ReadingTFController::ReadingTFController(LearningBaseApp& app)
    : JudgingController(app, "readingTF_skin", SLIDE_OUT) {}

void ReadingTFController::registerUiBuilder() {
    registerItem<AnswerBoard>("AnswerBoard");
    registerItem<QuestionBoard>("QuestionBoard");
}

void ReadingTFController::initSkin() {
    // The passage board is told at the start of a slide, before the panel has changed sides.
    skinItem("answerBoard")->on(ReadingTFEvent::MOVE_START, _moduleLife, [this] {
        skinItem<QuestionBoard>("questionBoard")->moveHandler();
    });
}

// One statement with a text is enough, since the answer board leaves out the empty ones.
bool ReadingTFController::isPlayable() const {
    return std::ranges::any_of(exercise().cell(0).components,
                               [](const auto& statement) { return !statement.text.isEmpty(); });
}

void ReadingTFController::buildExercise() {
    const bool isTeens = _app.isTeens();
    skinItem<QuestionBoard>("questionBoard")
        ->createQuestionBoard(exercise().exerciseCells, isTeens);
    const auto pairs =
        skinItem<AnswerBoard>("answerBoard")
            ->createAnswerBoard(exercise().cell(0).components, *moduleAtlas("readingTF"), isTeens);
    // The positions are those in the cell's components and may have gaps where a text is empty.
    for (const auto& [position, pair] : pairs)
        addStatement(position, pair);
}

}  // namespace praxo::readingTF
