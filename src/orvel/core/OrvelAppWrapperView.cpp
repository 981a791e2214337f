/*
 * Runs one app inside a sprite: the first arrival on a stage triggers init(), which builds and
 * activates the entity, subscribes to its events and starts the bootstrap task. Two lifetimes
 * bound the subscriptions, _starting until the first scene has loaded and _running until the app
 * ends. An exception on the way becomes an event for the handler that also hears bootstrap errors.
 */
#include "orvel/core/OrvelAppWrapperView.h"

#include "objutil/ThrownError.h"
#include "orvel/core/EntityFactory.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/task/TaskManagerPlugin.h"
#include "runtime/base/Logger.h"

namespace orvel {

using Host = OrvelAppWrapperView;

OrvelAppWrapperView::OrvelAppWrapperView(SchemaProvider appJsonSchemaType)
    : _createSchema(std::move(appJsonSchemaType)) {}

OrvelAppWrapperView::~OrvelAppWrapperView() {
    endApp();
}

void OrvelAppWrapperView::onStageChanged(bool isOnStage) {
    // The first arrival is used up even while autoInit is false, so setting it later does not
    // start the app.
    if (isOnStage && !std::exchange(_wasOnStage, true) && autoInit) init();
}

void OrvelAppWrapperView::init() {
    // The flag is set before the work, so a nested call is ignored and a failed start is not
    // repeated.
    if (isDisposed() || std::exchange(_isInited, true)) return;
    // Keeps the view alive if a hook or a task drops the last reference to it.
    const auto held = weak_from_this().lock();
    try {
        onInit();
        auto* bootstrap = _appEntity ? _appEntity->getPlugin(BOOT_STRAP_TASK_MANAGER) : nullptr;
        if (bootstrap) bootstrap->doTask();
    } catch (const std::exception& error) {
        rt::Event failure(TASK_EXCUTE_ERROR, false, std::make_shared<objutil::ThrownError>(error));
        rt::Logger("OrvelAppWrapperView")
            .error("the app cannot start: {0}", {objutil::messageOf(failure.data)});
        onAppBootStrapErrorHandler(failure);
    }
}

void OrvelAppWrapperView::onInit() {
    _appEntity = OrvelAppJsonSchemaFactory(_createSchema(*this)).createEntityAndInitAndActive();
    listen(APP_FIRST_SCENE_LOAD_COMPLETE, _starting, &Host::onAppFirstSceneLoadCompleteHandler);
    listen(TASK_EXCUTE_ERROR, _starting, &Host::onAppBootStrapErrorHandler);
    listen(APP_SCENE_LOAD_ERROR, _running, &Host::onAppSceneLoadErrorHandler);
}

void OrvelAppWrapperView::onAppFirstSceneLoadCompleteHandler(rt::Event&) {
    // Ends this subscription too, so the waiting listeners below are added only once.
    _starting.end();
    listen(APP_CURRENT_SCENE_LOAD_WAITING, _running, &Host::onAppCurSceneLoadWaitingHandler);
    listen(APP_CURRENT_SCENE_LOAD_WAITING_FINISH, _running,
           &Host::onAppCurSceneLoadWaitingFinishHandler);
}

void OrvelAppWrapperView::listen(const QString& type, const rt::Lifetime& life,
                                 void (Host::*handler)(rt::Event&)) {
    EventEmitterPlugin* bus = _appEntity ? _appEntity->getPlugin(EVENT_EMITTER_PLG) : nullptr;
    if (!bus) return;
    bus->on(type, life, [this, handler](rt::Event& event) {
        // The handler may quit the app.
        const auto held = weak_from_this().lock();
        (this->*handler)(event);
    });
}

void OrvelAppWrapperView::endApp() {
    // Listeners go before the entity, so events that plugins send while they end do not reach the
    // handlers.
    _starting.end();
    _running.end();
    if (_appEntity) std::exchange(_appEntity, nullptr)->destory();
}

void OrvelAppWrapperView::dispose() {
    if (isDisposed()) return;
    endApp();
    rt::Sprite::dispose();
}

}  // namespace orvel
