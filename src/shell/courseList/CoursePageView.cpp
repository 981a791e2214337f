/*
 * Lays out a fixed set of tiles in two rows and reuses them for whichever records the page is
 * given. Taps are turned into calls of the handlers according to what the tile shows at that
 * moment. The handlers must be set before the page is filled, since refreshData() asks them for
 * covers.
 */
#include "shell/courseList/CoursePageView.h"

#include "clientlib/shellui/UIHelper.h"

namespace {

constexpr double marginShare = 0.08;

}  // namespace

void CoursePageView::onCreateComplete() {
    const int count = getPayload("courseNum").toInt();
    const int width = getPayload("courseWidth").toInt();
    const int columns = count / 2;
    const double screen = shellui::UIHelper::screenWidth;
    const int margin = int(screen * marginShare);
    // Spreads what is left of the width between the columns. With 8 tiles 200 wide on a screen of
    // 1280 the margin is 102 and the gap (1280 - 204 - 800) / 3 = 92. Tile 5 is in column 1, at
    // 102 + 292 = 394.
    const int gap = int((screen - 2 * margin - width * columns) / (columns - 1));
    for (int i = 0; i < count; ++i) {
        _tiles.push_back(getItem<CourseItem>("course" + QString::number(i)));
        _tiles.back()->setX(margin + i % columns * (gap + width));
        listenTo(*_tiles.back());
    }
}

void CoursePageView::listenTo(const CourseItem& tile) {
    // Capturing the tile by reference works because _tiles keeps it, and its record is read at the
    // time of the tap.
    _taps.add(tile.getItem("cover"), [this, &tile] {
        if (tile.category())
            handlers.openCategory(tile.category());
        else if (tile.isSelectable())
            handlers.selectCourse(tile.course()->courseId);
    });
    _taps.add(tile.getItem("btnAdd"), [this, &tile] {
        if (tile.course()) handlers.addCourse(tile.course()->courseId);
    });
    _taps.add(tile.getItem("btnJoinClass"), [this] { handlers.joinClass(); });
}

void CoursePageView::dispose() {
    _taps.clear();
    SUContainer::dispose();
}

void CoursePageView::refreshData(std::span<const CourseItem::Record> records,
                                 const CourseItem::Marks& marks) {
    for (size_t i = 0; i < _tiles.size(); ++i) {
        const CourseItem::Ptr& tile = _tiles[i];
        if (i >= records.size()) {
            tile->hiden();
            continue;
        }
        if (!tile->parent()) addChild(tile);
        tile->show(records[i], marks);
        // Comes after show(), which sets both the id and the default cover. A null from coverOf
        // leaves the default in place.
        if (tile->getCoverId() >= 0) tile->updateCover(handlers.coverOf(*tile));
    }
}

void CoursePageView::updateItemCover(const rt::Texture::Ptr& texture, int id) {
    // Tiles without a parent are skipped, as they still hold the id of an earlier record.
    for (const CourseItem::Ptr& tile : _tiles)
        if (tile->parent() && tile->getCoverId() == id) tile->updateCover(texture);
}
