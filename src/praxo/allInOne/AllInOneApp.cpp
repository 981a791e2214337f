/*
 * Runs the exercise player from its start through the changes between modules. start() sets up
 * listeners and hands over to the base; loadSkin() fetches the layout, and loadSkinComplete()
 * registers the builders, makes the toolbar and goes on to beforeEnterExercise(). A change of
 * module leads to refreshController(), which seeks a controller for the current exercise and
 * passes over modules that have none. A missing layout or toolbar, or running out of modules, ends
 * in abandonRun().
 */
#include "praxo/allInOne/AllInOneApp.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/sound/SoundEvent.h"
#include "praxo/common/AllInOneBaseController.h"
#include "praxo/common/view/ExitConfirmPanel.h"
#include "praxo/common/view/ExplainPanel.h"
#include "praxo/common/view/MsgConfirmPanel.h"
#include "praxo/common/view/ReportPanel.h"
#include "praxo/common/view/TimerOfTest.h"

namespace praxo {

void AllInOneApp::start(std::shared_ptr<BaseConfig> config, const rt::Value& data) {
    // Registered before the base starts, so that an event raised during its start finds a
    // listener.
    on(LearningsConst::EVT_CHANGE_MODULE, _runLife, [this] { refreshController(); });
    on(LearningsConst::EVT_MODULE_INIT_COMPLETE, _runLife, [this] { enterExercise(); });
    soundManager()->on(SoundEvent::EVENT_GET_SOUND_ASSET_ERROR, _runLife, [this](rt::Event& event) {
        logstashProxy().logError(LogConst::TARGET_GET_SOUND_ASSET_ERROR,
                                 rt::Value::object({{LogConst::KEY_ERROR_STACK, event.data}}));
    });
    LearningBaseApp::start(std::move(config), data);
}

void AllInOneApp::loadMockData() {
    const auto file =
        AssetFactory::buildAsset(convertUrl(MOCK_DATA_FILE), MOCK_DATA_FILE, AssetType::JSON);
    addLoadRequest({file}, [this] {
        // Without the file mockData keeps its value, and the exercise data is asked for all the
        // same.
        if (assetManager()->isAvailable(MOCK_DATA_FILE))
            mockData = assetManager()->getJSON(MOCK_DATA_FILE);
        getExerciseData();
    });
}

/// The files of "tots", and of a course without a style, have none.
QString AllInOneApp::styleSuffix() {
    return isTeens() || appType() == LearningsMapping::TYPE_KIDS ? "_" + appType() : "";
}

void AllInOneApp::loadSkin() {
    // The background has a request of its own: without its picture the run goes on, while a layout
    // that fails to load ends it.
    if (LearningCfg().needLoadBgSkin) loadBackground();
    learningsLoader().loadLayout(
        "common" + styleSuffix() + "_cfg", VantuAssetManager::GROUP_DEFAULT, false,
        [this](const LoadedSkin& skin) { loadSkinComplete(skin); },
        [this] { abandonRun(LearningsConst::ASSETS_ERROR_MSG); });
}

void AllInOneApp::loadBackground() {
    const QString path = LearningsConst::SKIN_URL_PREFIX + "local/texture/{scale}/bg/exercise" +
                         styleSuffix() + ".png";
    addLoadRequest({AssetFactory::buildAsset(convertUrl(path), path, AssetType::PNG)},
                   [this, path] {
                       if (const auto picture = assetManager()->getTextureFromBitmap(path))
                           setBackground(picture);
                   });
}

void AllInOneApp::loadSkinComplete(const LoadedSkin& skin) {
    shellui::SUComponentFactory& factory = uiFactory();
    shellui::UIHelper::registerUIRes(&factory, assetManager().get(), skin.layout, skin.resources);
    // The builders come before the toolbar is made, since the factory creates components through
    // them.
    factory.registerComponentBuilder<ToolbarSkin>("ToolbarSkin");
    factory.registerComponentBuilder<ReportPanel>("ReportPanel");
    factory.registerComponentBuilder<MsgConfirmPanel>("MsgConfirmPanel");
    factory.registerComponentBuilder<ExitConfirmPanel>("ExitConfirmPanel");
    factory.registerComponentBuilder<ExplainPanel>("ExplainPanel");
    factory.registerComponentBuilder<TimerOfTest>("TimerOfTest");
    const auto toolbar =
        factory.createComponetByName<ToolbarSkin>(LearningsConst::COMP_TOOLBAR_SKIN);
    if (!toolbar) return abandonRun(LearningsConst::ASSETS_ERROR_MSG);
    setSkin(toolbar);
    beforeEnterExercise();
}

void AllInOneApp::refreshController() {
    // Ends at the first module with a controller, or when skipToNextModule() finds no further one.
    while (!startModule()) {
        logger().error("no wrapper found for module:" + status().getCurtExe()->module());
        if (!status().skipToNextModule()) return moduleErrorQuit();
    }
}

/// False when no controller plays the current exercise.
bool AllInOneApp::startModule() {
    const auto cell = status().getCurtExe();
    const auto module = LearningsMapping::getModuleVoByName(cell->module(), appType());
    const QString wanted = module ? module->controllerClazz : QString();
    auto running = std::dynamic_pointer_cast<AllInOneBaseController>(controller());
    // A controller is kept while the wanted class stays the same, so successive modules of one
    // class share it. After a failed attempt none is running, so the class is tried again even if
    // its name is unchanged.
    if (!running || wanted != _controllerClass) {
        // The app lets go of the old controller before the next is made, but the local pointer
        // still holds it until make() returns.
        setController(nullptr);
        running = ControllerClass::make(wanted, *this);
        setController(running);
        _controllerClass = wanted;
    }
    if (!running) return false;
    running->setCurtExe(cell);
    running->initModule(*module);
    return true;
}

void AllInOneApp::moduleErrorQuit() {
    logger().error("wrapper error quit!!");
    abandonRun(LearningsConst::MSG_EXERCISE_DATA_ERROR);
}

}  // namespace praxo
