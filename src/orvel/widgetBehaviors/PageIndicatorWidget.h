#pragma once

#include "orvel/widgetBehaviors/WidgetViewBehavior.h"

namespace orvel {

class PageIndicatorView;
class SceneData;

/// Shows where a page stands in its group, and which are finished. Its data name a component of
/// the shared theme for each module that has one.
class PageIndicatorWidget : public AppWidgetViewBehavior {
public:
    static inline const QString NAME = "PageIndicatorWidget";

protected:
    /// Empty for a scene without an indicator.
    virtual QString getIndicatorStyle(const SceneData& scene) const;
    void onInit() override;
    void onDestroy() override;

private:
    void setStyle(const QString& style);
    void show(const SceneData& scene);

    std::shared_ptr<PageIndicatorView> mPageIndicatorView;
    QString mLastStyle;
};

}  // namespace orvel
