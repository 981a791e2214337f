/*
 * Holds the look of the tabs and passes on the chosen one; what is listed under it is up to
 * whoever sets onSelected.
 */
#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "shell/courseList/CatalogueFilter.h"
#include "shell/lists/WaitingTaps.h"

/// The three tabs of the catalogue.
class CourseTabView : public shellui::SUContainer {
public:
    using Tab = CatalogueFilter::Tab;

    void onCreateComplete() override;
    void dispose() override;

    std::function<void(Tab)> onSelected;

    // Changes the look alone and does not call onSelected.
    void setTab(Tab tab);
    void setNewTip(Tab tab, bool isShown);
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }

private:
    rt::DisplayObject::Ptr part(const QString& kind, Tab tab) const;

    WaitingTaps _taps;
};
