/*
 * Leads an exercise on a board from building to release, with a prompt that may be heard, seen or
 * read. buildExercise() finds the board and leaves its content to buildBoard(); the setPrompt
 * methods prepare what onArrived() shows and plays. A right or wrong verdict leads through
 * conclude() to the solution, at once or after a delay. clearAroundBoard() then removes the
 * prompt, the answer layer and the mark.
 */
#include "praxo/board/BoardController.h"

#include "praxo/board/Card.h"
#include "runtime/base/Random.h"

#include <numeric>

using shellui::SUContainer;

namespace praxo::board {

namespace {

constexpr int WRONG_SHOW_REPEAT = 4;
constexpr qint64 WRONG_SHOW_INTERVAL = 200;  // ms

Course courseOf(const BoardCourse& course) {
    return {.skin = course.skin,
            .slideIn = course.slideDistance,
            .slideOut = course.slideDistance,
            .offersExplanation = course.offersExplanation};
}

}  // namespace

BoardController::BoardController(LearningBaseApp& app, const BoardCourse& course)
    : CheckedExerciseController(app, courseOf(course), course.pace),
      _solutionAfter(course.solutionAfter),
      _stopsPromptAtBack(course.stopsPromptAtBack) {}

std::shared_ptr<SlidingContainer> BoardController::findBoard() const {
    return skinItem<SlidingContainer>("container");
}

SUContainer::Ptr BoardController::soundGroup() const {
    return _board->getItem<SUContainer>("sound");
}

void BoardController::beginExercise() {
    CheckedExerciseController::beginExercise();
    if (hasQuickFeedback()) hideButtons();
}

void BoardController::buildExercise() {
    // The board has to be set first, because soundGroup() looks inside it.
    _board = findBoard();
    if (const auto group = soundGroup()) _prompt.emplace(_app.soundManager(), *group);
    buildBoard();
}

void BoardController::setPromptSounds(const QStringList& names, double gap) {
    // Boards without a "sound" group have no prompt to fill. As _promptButton is set only past
    // this test, onArrived() can rely on _prompt when the button is there.
    if (!_prompt) return;
    _prompt->setSounds(names, gap);
    _promptButton = soundGroup();
}

void BoardController::setPromptPicture(const QString& frame, const QString& picture) {
    _promptPicture = _board->getItem<SkeletonItem>(frame);
    _promptPicture->pictureShare = Card::PICTURE_SHARE;
    _promptPicture->addImg(getSUSkeletonMovie(picture));
}

void BoardController::setPromptText(const QString& field, const QString& text) {
    _promptText = _board->getItem<rt::TextField>(field);
    _promptText->setText(text);
}

void BoardController::onArrived() {
    setAnswerComplete(false);
    if (_promptPicture) {
        _board->addChildAt(_promptPicture, 0);
        _promptPicture->playChild();
    }
    if (_promptButton) {
        _board->addChildAt(_promptButton, 0);
        _prompt->play();
    }
}

void BoardController::showVerdict(Verdict verdict) {
    putDown();
    markAnswer();
    // A right answer is concluded at once, and its mark is placed before it joins the skin.
    if (verdict == Verdict::Right) {
        conclude(verdict);
        placeRightMark(*skinItem("right"));
        return moduleSkin()->addChild(skinItem("right"));
    }
    // wrongShow() gets steps 1 to 4 at 200, 400, 600 and 800 ms.
    for (int step = 1; step <= WRONG_SHOW_REPEAT; ++step)
        after(step * WRONG_SHOW_INTERVAL, [this, step] { wrongShow(step); });
    // A verdict that is neither right nor wrong gets those steps but no solution here.
    if (verdict == Verdict::Wrong) after(_solutionAfter, [this] { conclude(Verdict::Wrong); });
}

void BoardController::conclude(Verdict verdict) {
    btnCheck()->setVisible(false);
    showSolution(verdict);
}

SUContainer& BoardController::showAnswerLayer() {
    const auto layer = skinItem<SUContainer>("answer");
    moduleSkin()->addChild(layer);
    return *layer;
}

void BoardController::onLeaving() {
    if (!isSettled()) putDown();
    // After the last one she sees the board again when her answers could not be sent.
    if (_status.hasNext()) clearAroundBoard();
}

void BoardController::showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) {
    // After the last exercise onLeaving() leaves everything in place, so it is cleared here once
    // the board is off screen.
    if (!isOnScreen()) clearAroundBoard();
    CheckedExerciseController::showReportPanel(report, std::move(callback));
}

void BoardController::clearAroundBoard() {
    // The pointers are emptied as they are used, so a second call, as from releaseExercise() after
    // onLeaving(), finds nothing left to do for them.
    if (const auto text = std::exchange(_promptText, nullptr)) text->setText({});
    if (_promptPicture) _promptPicture->clearContent();
    for (const auto& view :
         Views{std::exchange(_promptPicture, nullptr), std::exchange(_promptButton, nullptr),
               skinItem("answer"), skinItem("right")})
        if (view) view->removeFromParent();
}

void BoardController::releaseExercise() {
    clearAroundBoard();
    releaseBoard();
    // The prompt was made from a group inside the board, so it goes before the board does.
    _prompt.reset();
    _board.reset();
}

void BoardController::stopSounds() {
    if (_prompt) _prompt->stop();
}

void BoardController::onExitPanelOpening() {
    if (_stopsPromptAtBack) stopSounds();
}

// Gives each index from 0 to count - 1 once, in random order. A count of 0 gives an empty list; a
// negative one is not allowed.
std::vector<int> shuffledIndexes(int count) {
    std::vector<int> indexes(count);
    std::iota(indexes.begin(), indexes.end(), 0);
    return rt::shuffled(std::move(indexes));
}

}  // namespace praxo::board
