/*
 * Joins the cells of an exercise into one passage, parses it into blocks and lets her type into
 * the gaps. The accepted keys travel beside the markup and are injected after parsing. While she
 * types, the exercise does not count as complete; afterwards checkAll(true) yields the right gaps
 * and checkAll(false) the wrong ones, and the verdict ticks the former and shows the keys of the
 * latter. A stored answer can be put back first, with its right gaps already ticked and locked.
 */
#include "praxo/essay/EssayTNController.h"

#include "learning/answers/WritingAnswers.h"
#include "praxo/essay/EssayStyleFactory.h"
#include "praxo/writing/Keys.h"
#include "text/parser/EssayParser.h"

namespace praxo::essay {

namespace {

using StoredAnswer = text::BlockManager::StoredAnswer;

const Course COURSE{.skin = "essay_skin", .recordsAtNext = false};
constexpr Pace PACE{.nextAfterRight = 800, .nextAfterWrong = 800, .locksPlayer = true};

/// Older records name the cell instead of holding what was typed.
QString valueOf(const rt::Value& record, const std::vector<learning::ExerciseCell>& cells) {
    // An id that belongs to no cell, or a cell without a key, leaves the key empty, and the
    // record's "choice" is taken instead.
    const auto cell = std::ranges::find(cells, record["id"].toInt(), &learning::ExerciseCell::id);
    const QString key = cell == cells.end() ? "" : plainAnswer(acceptedAnswers(*cell).value(0));
    return key.isEmpty() ? record["choice"].text() : key;
}

std::vector<StoredAnswer> lastAnswerOf(const learning::ExerciseData& exercise) {
    std::vector<StoredAnswer> entries;
    for (const rt::Value& record : exercise.last_answer) {
        // The field that is present tells the two forms of record apart. A record with neither is
        // left out, so the list can be shorter than what was stored.
        if (record.has("isCorrect"))
            entries.push_back({record["value"].text(), record["isCorrect"].toFlag()});
        else if (record.has("correct"))
            entries.push_back(
                {valueOf(record, exercise.exerciseCells), record["correct"].toFlag()});
    }
    return entries;
}

}  // namespace

EssayTNController::EssayTNController(LearningBaseApp& app, const PassageLayout& layout)
    : WithKeyboard(TypingDesk::Lift::Layers, app, COURSE, PACE), _layout(layout) {}

void EssayTNController::initSkin() {
    WithKeyboard::initSkin();
    _panel.emplace(*moduleSkin(), _layout,
                   EssayStyleFactory(_app.appType()).defaultBackgroundColor);
}

void EssayTNController::releaseSkin() {
    // The panel was built on the skin, so it goes first.
    _panel.reset();
    WithKeyboard::releaseSkin();
}

void EssayTNController::buildExercise() {
    QString passage;
    text::IParser::Answers answers;
    for (const learning::ExerciseCell& cell : exercise().exerciseCells) {
        passage += (passage.isEmpty() ? "" : " ") + passageOf(cell);
        // A cell without a key adds its text but no answer, which keeps the answers in step with
        // the gaps: if only the first and third cells have keys, these become answers 0 and 1.
        if (const QStringList keys = acceptedAnswers(cell); !keys.isEmpty())
            answers.push_back(keys);
    }
    text::EssayParser parser;
    parser.parse(passage, EssayStyleFactory(_app.appType()));
    parser.injectExtraData(answers);
    _panel->show<text::TextFieldRender>(std::make_shared<text::BlockManager>(parser.blocks()),
                                        parser.styleFactory());
    if (_app.LearningCfg().needRecoverAnswer) initErrorBank();
    _desk->follow(_panel->view(), [this](const QRectF& cursor) { _panel->follow(cursor); });
    // Asked after the recovery, so that gaps filled from the last answer count.
    setAnswerComplete(_panel->blocks()->isFinished());
}

void EssayTNController::initErrorBank() {
    const std::vector<StoredAnswer> last = lastAnswerOf(exercise());
    // Also true of an empty list, so with no stored answer, as with one that was all right, the
    // passage starts afresh.
    if (std::ranges::all_of(last, &StoredAnswer::isCorrect)) return;
    _panel->blocks()->recoverForRight(last);
    const text::TextGroup::List open = _panel->blocks()->checkAll(false);
    // The first gap that is still wrong is handed to the renderer; null goes there when none is
    // left or when it has no input block.
    const bool hasOpenGap = !open.empty() && !open.front()->inputBlocks().empty();
    _panel->view()->textFieldRender()->setLastBlock(hasOpenGap ? open.front()->inputBlocks().front()
                                                               : nullptr);
    showRightImg();
}

void EssayTNController::onLeaving() {
    WithKeyboard::onLeaving();
    // With quick feedback showVerdict() has the task of recording.
    if (!hasQuickFeedback()) recordAnswer();
}

void EssayTNController::releaseExercise() {
    WithKeyboard::releaseExercise();
    _panel->clear();
}

void EssayTNController::onTyping(bool isTyping) {
    _panel->setTyping(isTyping);
    setAnswerComplete(!isTyping && _panel->blocks()->isFinished());
    if (isTyping) btnCheck()->setVisible(false);
}

void EssayTNController::showVerdict(Verdict verdict) {
    _desk->setLocked(true);
    // Has to run before lockAll(), because it skips locked gaps and would then tick none.
    showRightImg();
    // The wrong gaps stay unlocked for the next try, and onAnswerAgain() unlocks the desk.
    if (verdict == Verdict::TryAgain) return;
    // Recorded before showKey() puts the right answers among the blocks.
    recordAnswer();
    _panel->blocks()->lockAll();
    for (const text::TextGroup::Ptr& gap : _panel->blocks()->checkAll(false))
        showKey(*gap);
    _panel->view()->textFieldRender()->update();
}

void EssayTNController::showRightImg() {
    const text::BlockManager::Ptr blocks = _panel->blocks();
    for (const text::TextGroup::Ptr& gap : blocks->checkAll(true)) {
        // A locked gap has its tick from an earlier try or from the recovered answer; without this
        // test it would get a second one.
        if (gap->isLock()) continue;
        gap->setLock(true);
        // Each gap needs an image of its own, since a display object has one place only; they
        // share the texture.
        const auto tick = std::make_shared<rt::Image>(skinItem<rt::Image>("right")->texture());
        tick->setName("right");
        _panel->view()->addDisplayObject(tick, blocks->getIndexByBlock(gap->lastBlock()), true);
    }
}

void EssayTNController::showKey(text::TextGroup& gap) {
    for (const auto& input : gap.inputBlocks())
        input->style.setColor(WritingColors::WRONG);
    const auto style = EssayStyleFactory(_app.appType()).normal().setColor(WritingColors::ANSWER);
    // The blank in front keeps the key from running into the text before it.
    _panel->blocks()->pushAt(std::make_shared<text::TextBlock>(' ' + gap.getAnswer(), style),
                             _panel->blocks()->getIndexByBlock(gap.lastBlock()));
}

BaseAnswer::Ptr EssayTNController::createNewRecord() {
    return std::make_shared<learning::EssayAnswer>();
}

void EssayTNController::fillAnswer(BaseAnswer& answer) {
    answer.updateAnswerData(learning::StringArray{_panel->inputs()});
}

}  // namespace praxo::essay
