#pragma once

#include "praxo/board/BoardController.h"
#include "praxo/board/PairItem.h"
#include "praxo/board/RubberBand.h"
#include "runtime/gestures/FingerFollower.h"

namespace praxo::board {

/// Two sides whose items are joined by lines: by a tap on each of two, or by a drag from one to the
/// other. Two items belong together when they come from one cell, or look like two that do.
class PairController : public BoardController {
protected:
    using End = Pairing::End;
    using Sides = std::array<PairItems, 2>;
    /// The cells that two joined items come from.
    struct Pair {
        const learning::ExerciseCell &first, &second;
    };

    PairController(LearningBaseApp& app, const BoardCourse& course, const BandRules& band)
        : BoardController(app, course), _bandRules(band) {}

    /// Fills the board.
    virtual Sides updateItems() = 0;
    /// The pupil has picked the item, or has dragged a line from it or to it.
    virtual void onChosen(End) {}

    int cellCount() const { return int(exercise().exerciseCells.size()); }
    const Sides& sides() const { return _sides; }
    PairItem& itemAt(End end) const { return *_sides[end.side][end.index]; }
    /// In the order of the first side.
    std::vector<Pair> pairs() const;

    void buildBoard() final;
    void releaseBoard() override;
    void putDown() final;
    bool isRight() final;
    void markAnswer() final;
    void wrongShow(int step) final;
    void showSolution(Verdict verdict) final;
    void resetAnswer() final;

private:
    using Grip = rt::FingerFollower::Grip;

    void followFinger();
    void drag(const Grip& grip);
    void release(const Grip& grip);
    void choose(End end);
    /// `aim`: the item that a dragged line is over.
    void refresh(std::optional<End> aim = {});

    std::vector<End> ends() const;
    End endOf(const Grip& grip) const;
    /// The item of the other side that the finger is over.
    std::optional<End> aimOf(const Grip& grip) const;
    bool isRightlyJoined(End end) const;
    PairItem& itemOf(Pairing::Side side, int cell) const;

    BandRules _bandRules;
    Sides _sides;
    Pairing _pairing{0};
    std::optional<RubberBand> _band;
    std::optional<rt::FingerFollower> _finger;
};

}  // namespace praxo::board
