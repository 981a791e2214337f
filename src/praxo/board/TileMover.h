#pragma once

#include "praxo/board/TileContainer.h"
#include "runtime/gestures/FingerFollower.h"

namespace praxo::board {

/// The pupil's hand on a board of tiles: it takes one at a time, and carries it once the finger
/// moves. A subclass keeps where the tiles belong and says what becomes of one that is let go.
class TileMover {
public:
    struct Listener {
        std::function<bool()> mayMove;
        /// After every move.
        std::function<void(bool isComplete)> onChange;
        /// A tap has put a tile into the answer.
        std::function<void()> onFill;
    };

    virtual ~TileMover() = default;

    /// Everything lies where it belongs at once, also the tile in hand.
    void putDown();

protected:
    /// A tile that is let go closer than `tapDistance` to where it lay counts as tapped.
    TileMover(TileContainer& board, Listener listener, Hold hold, double tapDistance);

    /// Shows the board as it is; the tile in hand stays where it is.
    virtual void refresh() = 0;
    virtual void onLift(int) {}
    /// It has moved, and refresh() was called.
    virtual void onCarry(int tile) = 0;
    virtual void onTap(int tile) = 0;
    virtual void onDrop(int tile, QPointF origin) = 0;
    virtual bool isComplete() const = 0;

    /// Shows the board and tells the listener.
    void changed();
    bool isHeld(int tile) const { return _finger.held() == _board.tiles()[tile]; }
    Card& tileAt(int tile) const { return *_board.tiles()[tile]; }
    Card& homeOf(int tile) const { return *_board.homes()[tile]; }
    int tileCount() const { return int(_board.tiles().size()); }

    TileContainer& _board;
    const Listener _listener;
    rt::Lifetime _life;

private:
    using Grip = rt::FingerFollower::Grip;

    void grab(const Grip& grip);
    void carry(const Grip& grip);
    void release(const Grip& grip);
    int indexOf(const Grip& grip) const;

    Hold _hold;
    double _tapDistance;
    QPointF _origin;  // of the tile in hand
    rt::FingerFollower _finger;
};

}  // namespace praxo::board
