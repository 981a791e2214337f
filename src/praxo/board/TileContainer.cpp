#include "praxo/board/TileContainer.h"

#include "runtime/base/Error.h"

namespace praxo::board {

Card::Ptr TileContainer::addCard(Factory& factory, const QString& component, Cards& row,
                                 QPointF place) {
    const auto card = factory.createComponetByName<Card>(component);
    if (!card) throw rt::Error("the skin has no " + component);
    card->setName(component + '_' + QString::number(row.size()));
    card->putAt(place);
    row.push_back(card);
    return card;
}

Card& TileContainer::addTile(Factory& factory, QPointF place) {
    layer()->addChildAt(addCard(factory, "home", _homes, place), 0);
    layer()->addChild(addCard(factory, "tile", _tiles, place));
    return *_tiles.back();
}

Card& TileContainer::addTarget(Factory& factory, QPointF place) {
    const auto target = addCard(factory, "target", _targets, place);
    if (target->textField()) target->setText(QString::number(_targets.size()));
    layer()->addChildAt(target, 0);
    return *target;
}

void TileContainer::hideHomes() {
    for (size_t i = 0; i < _homes.size(); ++i) {
        _homes[i]->setVisible(false);
        if (_tiles[i]->corner() == _homes[i]->corner()) _tiles[i]->setVisible(false);
    }
}

void TileContainer::removeAll() {
    for (Cards* row : {&_tiles, &_homes, &_targets})
        for (const auto& card : std::exchange(*row, {}))
            card->removeFromParent(true);
}

}  // namespace praxo::board
