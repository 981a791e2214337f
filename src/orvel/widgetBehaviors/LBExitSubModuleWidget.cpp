/*
 * Puts a close button on a scene and decides what a press on it does. The first scene and the home
 * page ask whether to quit the app, scenes with work open a panel with yes and no, and all others
 * go straight to the first scene. onInit() makes the button and the panel and ties their events.
 * The panel is shown as a pop-up, apart from the scene's content, so this class has to hide and
 * dispose of it itself.
 */
#include "orvel/widgetBehaviors/LBExitSubModuleWidget.h"

#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "orvel/plugins/view/PopupManagerPlugin.h"
#include "runtime/base/Error.h"

namespace orvel {

namespace {

using Modules = SceneModuleNamesConst;

constexpr double margin = 10;
const QString MSG_QUIT = "确认退出？";
// Leaving one of these takes a confirmation.
const QStringList modulesWithWork{Modules::STORY_TIME_RECORD, Modules::MULTIPLE_CHOICE,
                                  Modules::WORD_LIST, Modules::REBUS};

}  // namespace

void LBExitSubModuleWidget::onInit() {
    SceneWidgetViewBehavior::onInit();
    mCloseBtn = mSceneHelperPlugin->createSceneCommonComponentItem_exit_book_module_btn(false);
    mExitPanel = std::dynamic_pointer_cast<plumo::SUContainer>(
        mSceneHelperPlugin->createSceneCommonComponentItem_exit_panel());
    // An exit panel that is no container is null after the cast. Both buttons are then null too,
    // so the one test below covers the panel as well.
    const auto yes = mExitPanel ? mExitPanel->getItem("yesBtn") : nullptr;
    const auto no = mExitPanel ? mExitPanel->getItem("noBtn") : nullptr;
    if (!mCloseBtn || !yes || !no) throw rt::Error("the theme has no way out of a page");

    // A button 60 wide on a content of 1024 stands at 954.
    mCloseBtn->setX(mSceneContentView->width() - mCloseBtn->width() - margin);
    mSceneContentView->addChild(mCloseBtn);
    mCloseBtn->on(rt::events::TRIGGERED, _life, [this] { onClose(); });
    yes->on(rt::events::TRIGGERED, _life, [this] { gotoFirstScene(); });
    no->on(rt::events::TRIGGERED, _life, [this] { hidePanel(); });
    // The yes button does not hide the panel itself; it goes when the change of scene is ready.
    mAppEventEmitterPlugin->on(APP_SCENE_CHANGE_READY, _life, [this] { hidePanel(); });
}

void LBExitSubModuleWidget::onClose() {
    const auto* behavior = mEntity->getPlugin<SceneBehavior>(BEHAVIOR_PLG);
    // Without scene data a press does nothing.
    if (!behavior || !behavior->sceneData) return;
    const SceneData& scene = *behavior->sceneData;
    // Tested before the list, so a first scene of a listed type still asks to quit.
    if (scene.index == 0 || scene.tid == Modules::HOME)
        askToQuit();
    else if (modulesWithWork.contains(scene.tid))
        showPanel();
    else
        gotoFirstScene();
}

void LBExitSubModuleWidget::askToQuit() {
    const auto question =
        std::make_shared<AlertPanelVO>(AlertPanelVO::CONFIRM_CANCEL_ALERT, MSG_QUIT);
    // The alert answers later, so the quit waits for its answer and not for this call to return.
    mAppMessagePipelinePlugin->callAsync(SHOW_ALERT_PANEL, question).then(_life, [this] {
        mAppMessagePipelinePlugin->call(QUIT_APP);
    });
}

void LBExitSubModuleWidget::gotoFirstScene() {
    mSceneHelperPlugin->requestGotoTargetScene(0);
}

void LBExitSubModuleWidget::showPanel() {
    if (mPopupManagerPlugin) mPopupManagerPlugin->addPopUp(PopUpViewConfig(mExitPanel));
}

void LBExitSubModuleWidget::hidePanel() {
    if (mPopupManagerPlugin) mPopupManagerPlugin->removePopUp(mExitPanel);
}

void LBExitSubModuleWidget::onDestroy() {
    // The pop-up is taken down while the panel is still whole, and disposed of after that.
    hidePanel();
    mCloseBtn->removeFromParent(true);
    mExitPanel->dispose();
    SceneWidgetViewBehavior::onDestroy();
}

}  // namespace orvel
