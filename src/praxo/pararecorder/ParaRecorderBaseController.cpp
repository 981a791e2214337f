/*
 * Runs an exercise in which shuffled strips are put in order, either the sentences of a paragraph
 * or single words. hasSerial() tells which, and it decides how the texts are read, laid out,
 * solved and recorded. refreshUI() keeps the right order in _key and deals a shuffled copy to the
 * board; after a wrong answer the solution is written from _key, row by row, where the homes were.
 * releaseBoard() takes those texts away again.
 */
#include "praxo/pararecorder/ParaRecorderBaseController.h"

#include "learning/answers/OrderAnswers.h"
#include "praxo/pararecorder/ItemContainer.h"
#include "runtime/base/Random.h"

namespace praxo::pararecorder {

namespace {

const board::BoardCourse COURSE{.skin = "paraRecorder_skin",
                                .slideDistance = 1024,
                                .pace = {.nextAfterRight = 800,
                                         .nextAfterWrong = 1000,
                                         .popAfter = 1200,
                                         .resetAfter = 2600,
                                         .unlockAfter = 2600,
                                         .pop = {0.4, 1000, 0.4}}};
constexpr board::SlotRules RULES{
    .hold = {.shareAbove = 0.75}, .overlap = {15, 16}, .countsOnArrival = true};
constexpr double RIGHT_MARK_DROP = 30;

// The solution.
constexpr QMarginsF TEXT_MARGINS{30, 0, 20, 0};
constexpr double ROOM_BELOW = 12;
constexpr double SENTENCE_SIZE = 25;
constexpr double WORD_SIZE = 35;
constexpr double WORD_HEIGHT = 43;
constexpr int TEENS_ROOMY_ROWS = 5;
constexpr double TEENS_SQUEEZE = 12;

}  // namespace

ParaRecorderBaseController::ParaRecorderBaseController(LearningBaseApp& app)
    : SlotController(app, COURSE, RULES) {}

void ParaRecorderBaseController::registerUiBuilder() {
    registerItem<ParaItem>("ParaItem");
    registerItem<ParaContainer>("ParaContainer");
    registerItem<ItemContainer>("ItemContainer");
}

// Sentences come one from each cell; words come from a single text, so "big | red|dog" gives
// "big", "red" and "dog".
QStringList ParaRecorderBaseController::rightTexts() const {
    QStringList texts;
    if (hasSerial()) {
        for (const learning::ExerciseCell& cell : exercise().exerciseCells)
            texts += cell.component(0).text;
    } else {
        for (const QString& word : exercise().cell(0).component(0).text.split('|'))
            texts += word.trimmed();
    }
    return texts;
}

bool ParaRecorderBaseController::isPlayable() const {
    const QStringList texts = rightTexts();
    // A gap between bars, as in "a||b", or a wholly empty text yields an empty word and rules the
    // exercise out.
    return !texts.isEmpty() && !texts.contains("");
}

void ParaRecorderBaseController::refreshUI() {
    // Set before the board is built, which has one home for each entry; the solution relies on
    // that when it indexes the homes by row.
    _key = rightTexts();
    board<ItemContainer>().createItem(_app.uiFactory(), rt::shuffled(_key), hasSerial(),
                                      _app.isTeens());
}

void ParaRecorderBaseController::placeRightMark(rt::DisplayObject& mark) {
    // The last slot moves with the number of rows, and the mark with it: six rows for kids end at
    // 244 + 5 * 67 = 579, so the mark is at 609.
    mark.setY(tileBoard().targets().back()->y() + RIGHT_MARK_DROP);
}

void ParaRecorderBaseController::showSolution(Verdict verdict) {
    if (verdict == Verdict::Right) return;
    tileBoard().hideHomes();
    const auto ground = showAnswerLayer().getItem("answerBoard");
    // Stretches the ground to 12 below the last home: a bottom of 640 and a ground at 200 give a
    // height of 452.
    ground->setHeight(tileBoard().homes().back()->area().bottom() + ROOM_BELOW - ground->y());
    // Subtracting margins shrinks the box: a ground 400 wide leaves a column of 350, starting 30
    // from its left.
    const QRectF column = ground->getBounds() - TEXT_MARGINS;
    hasSerial() ? writeSentences(column) : writeWords(column);
}

void ParaRecorderBaseController::writeSentences(const QRectF& column) {
    for (int row = 0; row < _key.size(); ++row) {
        const QRectF strip = tileBoard().homes()[row]->area();
        addAnswerText(_key[row], {column.x(), strip.y(), column.width(), strip.height()})
            .setHAlign("left");
    }
    // Comes after the loop because the common size depends on all the sentences.
    rt::TextField::shareFontSize(_answerTexts, SENTENCE_SIZE);
}

void ParaRecorderBaseController::writeWords(const QRectF& column) {
    const double scale = ItemContainer::scaleFor(_key.size());
    // Teens with six or more rows get them closer together, each row moving up by one step more
    // than the row before. For eight rows the scale is 0.75, so the pitch of 53.25 loses 9 and
    // becomes 44.25, still more than the box height of 32.25.
    const double squeeze = _app.isTeens() && _key.size() > TEENS_ROOMY_ROWS ? TEENS_SQUEEZE : 0;
    for (int row = 0; row < _key.size(); ++row) {
        const double y = tileBoard().homes()[row]->y() - squeeze * scale * row;
        addAnswerText(_key[row], {column.x(), y, column.width(), WORD_HEIGHT * scale});
    }
    rt::TextField::shareFontSize(_answerTexts, WORD_SIZE);
}

// The field goes both on the answer layer, to be seen, and into _answerTexts, through which it is
// sized and later removed.
rt::TextField& ParaRecorderBaseController::addAnswerText(const QString& text, const QRectF& box) {
    const auto field = _app.uiFactory().createComponetByName<rt::TextField>("answerText");
    field->setText(text);
    field->setPosition(box.topLeft());
    field->setWidth(box.width());
    field->setHeight(box.height());
    skinItem<rt::Sprite>("answer")->addChild(field);
    return *_answerTexts.emplace_back(field);
}

void ParaRecorderBaseController::releaseBoard() {
    // The exchange empties the list as well, or the next solution would size and remove old fields
    // along with its own.
    for (const auto& field : std::exchange(_answerTexts, {}))
        field->removeFromParent(true);
    SlotController::releaseBoard();
}

BaseAnswer::Ptr ParaRecorderBaseController::createNewRecord() {
    if (hasSerial()) return std::make_shared<learning::ParagraphReorderingAnswer>();
    return std::make_shared<learning::WordRearrangeAnswer>();
}

// The type of the data must match the record made by createNewRecord(), so both branch on
// hasSerial(): a Paragraph for sentences, a StringArray for words.
void ParaRecorderBaseController::fillAnswer(BaseAnswer& answer) {
    if (hasSerial()) return answer.updateAnswerData(learning::Paragraph{placedContents()});
    answer.updateAnswerData(learning::StringArray{placedContents()});
}

}  // namespace praxo::pararecorder
