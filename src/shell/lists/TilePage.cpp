/*
 * Spreads tiles over evenly spaced columns and moves each label out of its tile into the page;
 * position and visibility are therefore set on both.
 */
#include "shell/lists/TilePage.h"

#include "clientlib/shellui/UIHelper.h"

void NamedTile::onCreateComplete() {
    _txtName = getItem<rt::TextField>("txtName");
    _originText = {_txtName->x(), _txtName->y()};
}

void NamedTile::setTxtNamePositionToParent() {
    _txtName->setPosition(x() + _originText.x(), y() + _originText.y());
}

void NamedTile::setShown(bool isShown) {
    setVisible(isShown);
    _txtName->setVisible(isShown);
}

void TilePage::place(NamedTile& tile, int column, int columns) {
    const double screen = shellui::UIHelper::screenWidth;
    const double indent = getPayload("indentRatio").toDouble() * screen;
    // With a screen of 1000, an indentRatio of 0.2 and three columns, the middles fall at 200, 500
    // and 800.
    const double step = (screen - 2 * indent) / (columns - 1);
    tile.setX(indent + column * step - tile.width() / 2);
    addChild(tile.txtName());
    tile.setTxtNamePositionToParent();
    tile.setShown(false);
}

void TilePage::dispose() {
    _taps.clear();
    SUContainer::dispose();
}
