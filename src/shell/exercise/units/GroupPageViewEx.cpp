#include "shell/exercise/units/GroupPageViewEx.h"

#include "runtime/text/TextField.h"

namespace {

constexpr double SMALLEST_LINE = 20;

/// A name stays on its line while that can be read well.
void wrapWhereNeeded(rt::TextField& name) {
    name.setWordWrap(false);
    name.setWordWrap(name.fittedFontSize() < SMALLEST_LINE);
}

}  // namespace

std::vector<UnitGroup> GroupPageViewEx::processGroupData(const std::vector<rt::Value>& units) {
    std::vector<UnitGroup> groups;
    for (const rt::Value& unit : units) {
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
        wrapWhereNeeded(*tile->getItem<rt::TextField>("txtName"));
        addChild(tile);
    }
}
