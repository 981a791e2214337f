/*
 * Cuts the units into pages by count alone and puts each page on the tiles. processGroupData()
 * joins name and sub name into a label, which updateData() later fits to the tile.
 */
#include "shell/exercise/units/GroupPageViewEx.h"

#include "runtime/text/TextField.h"

namespace {

constexpr double SMALLEST_LINE = 20;

/// A name stays on its line while that can be read well. Then its meaning, after the colon, gets
/// one of its own.
void wrapWhereNeeded(const UnitView& tile) {
    rt::TextField& name = *tile.getItem<rt::TextField>("txtName");
    const auto isTooLong = [&] { return name.fittedFontSize() < SMALLEST_LINE; };
    // Wrapping goes off before the name is measured, as the tile may still wrap from an earlier
    // page.
    name.setWordWrap(false);
    if (!isTooLong()) return;
    name.setText(tile.entry()->label.replace(": ", ":\n"));
    name.setWordWrap(isTooLong());
}

}  // namespace

std::vector<UnitGroup> GroupPageViewEx::processGroupData(const std::vector<rt::Value>& units) {
    std::vector<UnitGroup> groups;
    for (const rt::Value& unit : units) {
        // Eight units make two pages, of six and of two. A page takes the group name of its first
        // unit.
        if (groups.empty() || groups.back().entries.size() == ITEM_NUM)
            groups.push_back({unit["unit_group"]["name"].text()});
        const QString subName = unit["sub_name"].text();
        const QString label = unit["name"].toText() + (subName.isEmpty() ? "" : "\n" + subName);
        groups.back().entries.push_back(std::make_shared<GroupEntry>(GroupEntry{unit, label}));
    }
    return groups;
}

void GroupPageViewEx::updateData(const UnitGroup* group) {
    for (const UnitView::Ptr& tile : fillTiles(group)) {
        wrapWhereNeeded(*tile);
        addChild(tile);
    }
}
