#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "praxo/board/Card.h"
#include "praxo/common/view/SlidingContainer.h"

namespace praxo::board {

/// A board with tiles, the home of each, and slots to put them into. They are built anew for each
/// exercise from the skin's components "tile", "home" and "target".
class TileContainer : public SlidingContainer {
public:
    const Cards& tiles() const { return _tiles; }
    const Cards& homes() const { return _homes; }
    const Cards& targets() const { return _targets; }

    /// Makes room for the solution: the homes go, and the tiles that lie on them.
    void hideHomes();
    void removeAll();

protected:
    using Factory = shellui::SUComponentFactory;

    /// With its home.
    Card& addTile(Factory& factory, QPointF place);
    /// One with a text shows its number.
    Card& addTarget(Factory& factory, QPointF place);

private:
    Card::Ptr addCard(Factory& factory, const QString& component, Cards& row, QPointF place);

    Cards _tiles, _homes, _targets;
};

}  // namespace praxo::board
