#pragma once

#include "shell/exercise/units/GroupPageView.h"

/// The plain page for older pupils: six tiles that stay on their places, and no cover, video or
/// button.
class GroupPageViewEx : public GroupPageView {
public:
    /// Six units to a page, whatever their groups.
    static std::vector<UnitGroup> processGroupData(const std::vector<rt::Value>& units);

    void onCreateComplete() override { collectTiles(); }
    void updateData(const UnitGroup* group) override;
    void updateCover(const rt::Texture::Ptr&, bool) override {}
    void showUnitView(bool) override { dispatchEventWith(EVT_TWEEN_END); }
    void hideUnitView() override {}
};
