/*
 * Keeps one indicator view in step with the scene that has just become ready. Each such event
 * turns the scene into a style name; setStyle() replaces the view only when that name differs from
 * the last one, and show() then fills in the page count, the position and the finished pages.
 * Destruction uses the same path with an empty style.
 */
#include "orvel/widgetBehaviors/PageIndicatorWidget.h"

#include "orvel/data/SceneData.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/views/PageIndicatorView.h"

namespace orvel {

void PageIndicatorWidget::onInit() {
    AppWidgetViewBehavior::onInit();
    mAppEventEmitterPlugin->on(APP_SCENE_CHANGE_READY, _life, [this](rt::Event& event) {
        const SceneData& scene = *event.data.as<SceneData>();
        // A scene without a group gets the empty style, which removes the view. A view that
        // remains therefore implies a group, and show() relies on that when it reads sceneGroup.
        setStyle(scene.sceneGroup ? getIndicatorStyle(scene) : QString());
        if (mPageIndicatorView) show(scene);
    });
}

QString PageIndicatorWidget::getIndicatorStyle(const SceneData& scene) const {
    return data[scene.tid].text();
}

void PageIndicatorWidget::setStyle(const QString& style) {
    // The style is noted even if the theme turns out to have no such component, so it is not
    // looked up again until the style changes.
    if (std::exchange(mLastStyle, style) == style) return;
    if (mPageIndicatorView) std::exchange(mPageIndicatorView, nullptr)->removeFromParent(true);
    if (style.isEmpty()) return;
    mPageIndicatorView =
        mSceneCommonViewAssetsBundlePlugin->createComponentByName<PageIndicatorView>(
            style, plumo::ObjectFactory<PageIndicatorView>());
    if (mPageIndicatorView) mView->addChild(mPageIndicatorView);
}

void PageIndicatorWidget::show(const SceneData& scene) {
    const std::vector<SceneData*>& pages = scene.sceneGroup->sceneDatas;
    mPageIndicatorView->setPageCount(int(pages.size()));
    mPageIndicatorView->setSelectedIndex(scene.groupIndex());
    // Centred after the page count is set, because the width is read back from the view. A stage
    // of 1000 and a width of 200 give x = 400.
    mPageIndicatorView->setX((mAppConfigPlugin->appStageWidth - mPageIndicatorView->width()) / 2);
    for (const SceneData* page : pages)
        mPageIndicatorView->setIndicatorIsComplete(page->groupIndex(), page->isFinished());
}

void PageIndicatorWidget::onDestroy() {
    setStyle({});
    AppWidgetViewBehavior::onDestroy();
}

}  // namespace orvel
