#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/SkeletonItem.h"

namespace praxo::board {

/// What a type with a board has of its own in the course of an exercise.
struct BoardCourse {
    QString skin;
    double slideDistance;
    Pace pace;
    /// Milliseconds from a wrong last check.
    qint64 solutionAfter = 1000;
    bool offersExplanation = false;
    bool stopsPromptAtBack = false;
};

/// The types in which things are put in order or joined. The board slides in, its prompt follows,
/// and a check marks the parts of the answer: wrong ones blink, an all-right board gets the skin's
/// mark "right", and the last check ends with the solution.
class BoardController : public CheckedExerciseController {
protected:
    BoardController(LearningBaseApp& app, const BoardCourse& course);

    // Building.
    virtual std::shared_ptr<SlidingContainer> findBoard() const;
    /// With "btnPlay" and "mcMic"; null in a skin without sounds.
    virtual shellui::SUContainer::Ptr soundGroup() const;
    virtual void buildBoard() = 0;
    /// Also after a building that failed half way.
    virtual void releaseBoard() = 0;
    template <class Container = SlidingContainer>
    Container& board() const {
        return dynamic_cast<Container&>(*_board);
    }

    // The prompt, set while the board is built. Sounds and picture come when it has slid in.
    void setPromptSounds(const QStringList& names, double gap = 0);
    /// Both are items of the board.
    void setPromptPicture(const QString& frame, const QString& picture);
    void setPromptText(const QString& field, const QString& text);

    // Checking.
    /// What is in hand or on its way comes to rest.
    virtual void putDown() = 0;
    virtual void markAnswer() = 0;
    /// Passes the step on to what is marked wrong.
    virtual void wrongShow(int step) = 0;
    virtual void placeRightMark(rt::DisplayObject&) {}
    virtual void showSolution(Verdict verdict) = 0;
    /// Shows the skin's item "answer", until the exercise is left.
    shellui::SUContainer& showAnswerLayer();

    /// Check comes with the board.
    void beginExercise() final;
    void buildExercise() final;
    Views slidingViews() const final { return {_board->layer()}; }
    void onArrived() override;
    void onLeaving() override;
    void releaseExercise() final;
    void stopSounds() override;
    void onExitPanelOpening() override;
    rt::DisplayObject::Ptr answerArea() const override { return _board; }
    void showVerdict(Verdict verdict) override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;
    /// Takes away question, marks and solution, which do not slide.
    virtual void clearAroundBoard();

    std::optional<PromptPlayer> _prompt;

private:
    void conclude(Verdict verdict);

    qint64 _solutionAfter;
    bool _stopsPromptAtBack;
    std::shared_ptr<SlidingContainer> _board;
    shellui::SUContainer::Ptr _promptButton;
    SkeletonItem::Ptr _promptPicture;
    rt::TextField::Ptr _promptText;
};

/// 0 to count - 1 in any order, which may be their own.
std::vector<int> shuffledIndexes(int count);

}  // namespace praxo::board
