#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/views/LBReportPageView.h"

namespace orvel::libraryReport {

/// Closes an activity of a book. What it shows follows from the scene before it.
class LBReportPageBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void onReset(const rt::Value& restoreData) override;
    /// That of the unit.
    void initBackground() override;

private:
    void switchMode(const SceneData& last);

    LBReportPageView::Ptr mReportPageView;
};

}  // namespace orvel::libraryReport
