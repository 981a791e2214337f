/*
 * Lays out up to ITEM_NUM package tiles, centred on the screen, and turns taps on them into events
 * for the list. updateData() sets the count that placeOf() works from and places the tiles;
 * popIn() then animates those that are visible.
 */
#include "shell/exercise/packages/PackagePageView.h"

#include "clientlib/shellui/UIHelper.h"

using shellui::UIHelper;

namespace {

constexpr int fewestColumns = 2;
/// Of the two rows, above the middle of the screen.
constexpr int lift = 10;
constexpr double firstAlpha = 0.1;

}  // namespace

void PackagePageView::onCreateComplete() {
    setVisible(false);
    for (int i = 0; i < ITEM_NUM; ++i) {
        const auto tile = getItem<PackageView>("pack_" + QString::number(i));
        _tiles.push_back(tile);
        _taps.add(tile, [this, tile] {
            // Decided at the moment of the tap, so a tile whose download has finished since the
            // page was filled starts its package.
            dispatchEventWith(tile->isMissing() ? EVT_UPDATE_PACKAGE_RES : EVT_START_EXE, false,
                              tile);
        });
    }
}

void PackagePageView::updateData(const std::vector<rt::Value>& packages) {
    _popIn.finish();
    _count = std::min(int(packages.size()), ITEM_NUM);
    setVisible(_count > 0);
    for (int i = 0; i < ITEM_NUM; ++i) {
        PackageView& tile = *_tiles[size_t(i)];
        tile.setVisible(i < _count);
        if (i >= _count) continue;
        tile.updateData(packages[size_t(i)]);
        tile.setPosition(placeOf(i).x(), placeOf(i).y());
    }
}

QPoint PackagePageView::placeOf(int index) const {
    // Five packages give (5 + 1) / 2 = 3 columns, and index 4 lands in column 1 of row 1. A single
    // package still gets two columns and stands in the left one.
    const int columns = std::max(fewestColumns, (_count + 1) / 2);
    const QSize block =
        _grid.tile + QSize(_grid.pitch.width() * (columns - 1), _grid.pitch.height());
    const int left = int((UIHelper::screenWidth - block.width()) / 2);
    const int top = int((UIHelper::screenHeight - block.height()) / 2 - lift);
    return {left + _grid.pitch.width() * (index % columns),
            top + _grid.pitch.height() * (index / columns)};
}

void PackagePageView::popIn() {
    PopIn::Parts parts{.tiles = {}, .tileAlpha = firstAlpha};
    for (const PackageView::Ptr& tile : _tiles)
        if (tile->visible())
            parts.tiles.push_back({tile, tile->getItem("touchArea")->getBounds().center()});
    _popIn.start(parts, [this] { dispatchEventWith(EVT_TWEEN_END); });
}
