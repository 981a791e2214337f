#pragma once

#include "praxo/board/SlotMover.h"
#include "praxo/board/TileController.h"

namespace praxo::board {

/// Pictures, strips or letters, and a slot for each entry of the key.
class SlotController : public TileController {
protected:
    SlotController(LearningBaseApp& app, const BoardCourse& course, const SlotRules& rules)
        : TileController(app, course), _rules(rules) {}

    /// Sets the key, and fills the board with tiles and slots.
    virtual void refreshUI() = 0;

    Cards placedTiles() const final;
    void buildBoard() final;
    void releaseBoard() override;
    void putDown() final { _mover->putDown(); }
    void resetAnswer() final { _mover->resetData(); }

private:
    SlotRules _rules;
    std::optional<SlotMover> _mover;
};

}  // namespace praxo::board
