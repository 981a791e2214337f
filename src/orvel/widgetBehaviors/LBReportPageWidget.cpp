/*
 * Shows a report view in the shared app layer for as long as the module lives.
 */
#include "orvel/widgetBehaviors/LBReportPageWidget.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/scene/SceneHelperPlugin.h"

namespace orvel {

void LBReportPageWidget::onInit() {
    AppWidgetViewBehavior::onInit();
    // Drops this module as soon as a scene change begins, so the report does not stay above the
    // next scene. Registered before the view is made, so it also happens where there is no report
    // page.
    mAppEventEmitterPlugin->on(APP_SCENE_CHANGING, _life, [this] {
        mWidgetBehaviorModuleMgrPlugin->removeScheduleBehaviorModule(NAME, TYPE);
    });
    mReportPageView = mSceneHelperPlugin->createSceneCommonComponentReportPage<LBReportPageView>();
    if (!mReportPageView) return;
    mReportPageView->entity = mEntity;
    mReportPageView->init();
    mReportPageView->setMode(data["mode"].toInt());
    mReportPageView->setScore(data["score"].toNumber());
    mView->addChild(mReportPageView);
}

void LBReportPageWidget::onDestroy() {
    // Null here when onInit() found no report page.
    if (mReportPageView) std::exchange(mReportPageView, nullptr)->removeFromParent(true);
    AppWidgetViewBehavior::onDestroy();
}

}  // namespace orvel
