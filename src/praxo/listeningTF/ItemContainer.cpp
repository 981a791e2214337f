/*
 * Builds the scrolling list of statements. The list itself is made once from the skin's window and
 * bar, and createItems then replaces its rows.
 */
#include "praxo/listeningTF/ItemContainer.h"

namespace praxo::listeningTF {

void ItemContainer::onCreateComplete() {
    _list = std::make_shared<RollingArea>(getItem("window")->getBounds(),
                                          getItem("progress_bar_in"), getItem("progress_bar_out"));
    _list->setName("answers");
    addChild(_list);
}

std::vector<ListItem::Ptr> ItemContainer::createItems(
    const std::vector<learning::Component>& statements, const rt::TextureAtlas& atlas) {
    _list->jumpToTop();
    _list->removeItems(true);
    std::vector<ListItem::Ptr> rows;
    for (const learning::Component& statement : statements) {
        const auto row = std::make_shared<ListItem>(statement, atlas);
        // Rows are stacked by their separators: heights of 82 and 116 put the first three rows at
        // 0, 82 and 198.
        row->setY(rows.empty() ? 0 : rows.back()->lineY());
        _list->addChild(rows.emplace_back(row));
    }
    // Nothing follows the last row, so its separator is hidden.
    if (!rows.empty()) rows.back()->line()->setVisible(false);
    return rows;
}

}  // namespace praxo::listeningTF
