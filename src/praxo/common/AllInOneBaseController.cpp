/*
 * Carries a module from loading its skin to taking it down, and gives exercises their shared
 * services: instruction line, progress, badge and assets. initModule() cleans up, then loads;
 * loadSkinComplete() builds the skin, binds the buttons and announces the module. Two lifetimes
 * guard callbacks: _moduleLife for loading and buttons, _exerciseLife for resources and the badge.
 * clean() restarts both before it releases anything, so late callbacks do not reach a skin that
 * has been taken down.
 */
#include "praxo/common/AllInOneBaseController.h"

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "learning/TemplateManager.h"
#include "praxo/common/StaticTemplate.h"
#include "runtime/base/Error.h"
#include "runtime/display/Pop.h"

namespace praxo {

// clean() has to come first, as it resets _curtModuleVo. It also restarts _moduleLife, which drops
// the callback of a skin still loading for the former module.
void AllInOneBaseController::initModule(const ModuleVo& module) {
    clean();
    _curtModuleVo = module;
    _app.learningsLoader().setLoadIndex(loadWindows());
    _app.learningsLoader().loadSkin(module, _moduleLife.bind([this] { loadSkinComplete(); }));
}

// A failure while building the skin abandons the run, and the module is not announced. View
// builders must be registered before initModuleUI(), because the skin's items are created through
// them.
void AllInOneBaseController::loadSkinComplete() {
    try {
        _app.learningsLoader().registerUIRes();
        registerUiBuilder();
        arrangeButtons();
        initModuleUI();
    } catch (const std::exception& error) {
        _app.logstashProxy().logError(LogConst::TARGET_GET_ASSET_ERROR, error);
        _app.logger().error("{0} cannot be built: {1}", {_curtModuleVo->resCfgName, error.what()});
        return _app.abandonRun(LearningsConst::ASSETS_ERROR_MSG);
    }
    bindButtons();
    // The badge is not essential: a failure here is logged and the module still starts.
    try {
        placeTryAgain();
    } catch (const std::exception& error) {
        _app.logstashProxy().logError(LogConst::TARGET_GET_TRY_AGAIN_IMAGE_ERROR, error);
    }
    _app.platform().closeWaiting();
    _app.dispatchEventWith(LearningsConst::EVT_MODULE_INIT_COMPLETE);
}

void AllInOneBaseController::createModuleSkin(const QString& component) {
    _moduleSkin = _app.uiFactory().createComponetByName<shellui::SUContainer>(component);
    if (!_moduleSkin) throw rt::Error("the skin has no " + component);
    _app.baseLayer()->addChild(_moduleSkin);
}

void AllInOneBaseController::bindButtons() {
    btnBack()->on(rt::events::TRIGGERED, _moduleLife, [this] {
        playClickSndEffect();
        askToLeave();
    });
    for (const auto& button : {btnNext(), btnComplete()})
        button->on(rt::events::TRIGGERED, _moduleLife, [this] { btnNextClickHandler(); });
}

// Takes the badge off the screen and centres it for its next use. On a screen 1000 wide, a badge
// of 200 gets x = 400. Calling it again does no harm, so it also serves to hide the badge.
void AllInOneBaseController::placeTryAgain() {
    const auto badge = tryAgain();
    if (!badge) return;
    const QSizeF size = badge->transformedBounds({}).size();
    badge->removeFromParent();
    badge->setTouchable(false);
    badge->setPosition((_app.screen_w - size.width()) / 2, (_app.screen_h - size.height()) / 2);
}

// With the default times the badge has grown after 800 ms, starts to shrink at 1200 ms and is gone
// at about 1800 ms, when `done` runs. Without a badge `done` still waits for turnAt. Leaving the
// exercise ends the steps, and `done` is not called.
void AllInOneBaseController::popTryAgain(const PopTimes& times, std::function<void()> done) {
    const auto badge = tryAgain();
    if (!badge) return rt::Steps(_exerciseLife).wait(times.turnAt).then(done).run();
    _app.baseLayer()->addChild(badge);
    rt::popIn(badge, times.grow, _exerciseLife);
    // The steps run after this call has returned, so `times` is copied into them.
    rt::Steps(_exerciseLife)
        .wait(times.turnAt)
        .await(
            [=, this](const auto& gone) { rt::popOut(badge, times.shrink, _exerciseLife, gone); })
        .then([this] { placeTryAgain(); })
        .then(std::move(done))
        .run();
}

void AllInOneBaseController::showReportPanel(const rt::Value& report,
                                             ChoicePanel::Callback callback) {
    placeTryAgain();
    LearningBaseController::showReportPanel(report, std::move(callback));
}

// An exercise of another module, or one that comes while no module is set, is not started here;
// the event asks for the change of module instead.
void AllInOneBaseController::beforeDoExercise(const ExerciseQueueCell::Ptr& cell) {
    if (_curtModuleVo && cell->module() == _curtModuleVo->module) return doExercise(cell);
    _app.dispatchEventWith(LearningsConst::EVT_CHANGE_MODULE);
}

// The base goes first, since instruction() reads the current exercise.
void AllInOneBaseController::doExercise(const ExerciseQueueCell::Ptr& cell) {
    LearningBaseController::doExercise(cell);
    placeTryAgain();
    if (const auto line = txtName()) line->setText(instruction());
}

// With quick feedback the exercise's own English text wins at once. Otherwise the order is own
// Chinese, server Chinese, own English, server English. Blank texts are passed over, so a Chinese
// text of spaces with no server falls through to the English one. The static name of the module is
// the last resort.
QString AllInOneBaseController::instruction() const {
    const learning::Param& own = exercise().params;
    const bool prefersChinese = !_app.LearningCfg().quickFeedback;
    const auto isGiven = [](const QString& text) { return !text.trimmed().isEmpty(); };
    if (!prefersChinese && isGiven(own.instruction_en)) return own.instruction_en;

    const auto server =
        _app.platform()
            .message2platformSync(LearningMessageConst::A2P_LEARN_GET_TEMPLATE_MANAGER)
            .as<TemplateManager>();
    QStringList sources;
    if (prefersChinese)
        sources = {own.instruction_cn, server ? server->getInstructionCn(own.module) : ""};
    sources += {own.instruction_en, server ? server->getInstructionEn(own.module) : ""};
    const auto found = std::ranges::find_if(sources, isGiven);
    return found != sources.end() ? *found
                                  : StaticTemplate::getInstance().getInstructionName(own.module);
}

// The index counts from zero: index 4 of 10 shows as 5 of 10.
void AllInOneBaseController::showProgress() {
    toolbarSkin().setFinishProgress(_status.curtExeIndex() + 1, _status.totalExeNum());
}

// The callback is dropped when the exercise is left before loading ends.
void AllInOneBaseController::loadAndCleanExeRes(std::function<void()> callback) {
    _app.learningsLoader().loadAndCleanExeRes(_exerciseLife.bind(std::move(callback)));
}

rt::Value AllInOneBaseController::getPreLoadAsset(const QString& name, const QString& group) const {
    try {
        return _app.assetManager()->getAsset(name, group);
    } catch (const rt::Error& error) {
        _app.logstashProxy().logError(LogConst::TARGET_GET_ASSET_ERROR, error);
        return nullptr;
    }
}

// Unlike getPreLoadAsset(), this throws, so a skin without its atlas fails while it is being
// built.
rt::TextureAtlas::Ptr AllInOneBaseController::moduleAtlas(const QString& name) const {
    if (const auto atlas = getMoudleAsset(name).as<rt::TextureAtlas>()) return atlas;
    throw rt::Error("the skin has no atlas " + name);
}

shellui::SUSkeletonMovie::Ptr AllInOneBaseController::getSUSkeletonMovie(const QString& name,
                                                                         int index) const {
    return shellui::SUSkeletonMovie::createSkeletonMovie(
        getPreLoadAsset(name).as<rt::SkeletonFactory>().get(), index);
}

// The order matters: lifetimes end first, then the type lets go of its views while the skin still
// exists, and then the skin is disposed. The module is reset last because cleanRes() is called
// only while one is set. Without a skin, as before the first module, the release is skipped.
void AllInOneBaseController::clean(bool destroyRes) {
    _moduleLife.restart();
    _exerciseLife.restart();
    if (_moduleSkin) {
        releaseModuleUI();
        std::exchange(_moduleSkin, nullptr)->removeFromParent(true);
    }
    placeTryAgain();
    hideButtons();
    _app.learningsLoader().unRegisterUIRes();
    for (const QString& type : std::exchange(_itemTypes, {}))
        _app.uiFactory().unRegisterComponentBuilder(type);
    if (destroyRes && _curtModuleVo) _app.learningsLoader().cleanRes();
    _curtModuleVo.reset();
}

// clean() merely restarts _moduleLife for a next module; here it is ended for good.
void AllInOneBaseController::destroy() {
    clean();
    _moduleLife.end();
    LearningBaseController::destroy();
}

}  // namespace praxo
