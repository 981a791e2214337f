#pragma once

#include "orvel/views/LBReportPageView.h"
#include "orvel/widgetBehaviors/WidgetViewBehavior.h"

namespace orvel {

/// The report above the current scene, until the next switch begins. Its data is {mode, score}. In
/// a theme without "CommonReportPageUI" it shows nothing.
class LBReportPageWidget : public AppWidgetViewBehavior {
public:
    static inline const QString NAME = "REPORT_PAGE";
    static inline const QString TYPE = "app";

protected:
    void onInit() override;
    void onDestroy() override;

    LBReportPageView::Ptr mReportPageView;
};

}  // namespace orvel
