/*
 * Keeps the registrations of widgets and creates widgets from them. App widgets are added to and
 * removed from this plugin's entity together with their module, whereas scene modules only wait
 * here until SceneBehavior asks for them on entering. The modules given to the constructor are
 * held back until APP_INITED and then take the same path as later ones.
 */
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/widgetBehaviors/WidgetViewBehavior.h"
#include "runtime/base/Error.h"

namespace orvel {

using Module = WidgetBehaviorModuleData;
using Registry = WidgetBehaviorModuleMgrPlugin;

namespace {

void checkType(const QString& type) {
    if (!Module::isValidType(type)) throw rt::Error("Invalid Type! " + type);
}

}  // namespace

WidgetBehaviorModuleData::WidgetBehaviorModuleData(QString key, QString kind,
                                                   objutil::ClassRef<BehaviorPlugin> behavior,
                                                   rt::Value widgetData, Filter filter)
    : name(std::move(key)),
      type(std::move(kind)),
      behaviorType(behavior),
      data(std::move(widgetData)),
      createWidgetBehaviorFilterFn(std::move(filter)) {
    // Reads the member, since the parameter has been moved from by now.
    checkType(type);
}

std::shared_ptr<BehaviorPlugin> Module::createWidgetBehavior(const SceneData* context) const {
    if (createWidgetBehaviorFilterFn && !createWidgetBehaviorFilterFn(*this, context))
        return nullptr;
    const std::shared_ptr<BehaviorPlugin> widget = behaviorType.create();
    // Only a WidgetViewBehavior receives the data, and it does so before it is added to an entity.
    // Other behaviours are created without it.
    if (auto* withData = dynamic_cast<WidgetViewBehavior*>(widget.get())) withData->data = data;
    return widget;
}

void Registry::addWidgetBehaviorModule(const Module::Ptr& module) {
    // Names are unique within a type only: "clock" may be registered once for "app" and once for
    // "scene".
    if (hasWidgetBehaviorModule(module->name, module->type))
        throw rt::ArgumentError(
            "WidgetBehaviorModuleMgrPlugin addWidgetBehaviorModule : name has exist!" +
            module->name);
    // The module stays registered even if its filter refuses the widget below.
    _modules.push_back(module);
    if (module->type != Module::APP_TYPE) return;
    if (const auto widget = module->createWidgetBehavior())
        mEntity->addPlugin(module->name, widget);
}

// The strings are taken by value because erasing the module or destroying the widget may free the
// very string the caller passed.
void Registry::removeScheduleBehaviorModule(QString name, QString type) {
    checkType(type);
    const bool wasThere = std::erase(_modules, getWidgetBehaviorModule(name, type)) > 0;
    // Removing a scene module only prevents new widgets; those already in a scene stay until its
    // exit transition ends.
    if (wasThere && type == Module::APP_TYPE) mEntity->removePlugin(name, true);
}

Registry::Modules Registry::getWidgetBehaviorModules(const QString& type) const {
    // A filtered copy, so callers can loop over it while modules are added or removed.
    Modules modules = _modules;
    std::erase_if(modules, [&](const Module::Ptr& module) { return module->type != type; });
    return modules;
}

Module::Ptr Registry::getWidgetBehaviorModule(const QString& name, const QString& type) const {
    for (const Module::Ptr& module : _modules)
        if (module->name == name && module->type == type) return module;
    return nullptr;
}

void Registry::onInit() {
    OrvelPlugin::onInit();
    mRootEntity->getPlugin(EVENT_EMITTER_PLG)->on(APP_INITED, _life, [this] {
        // Taking the list out means a second APP_INITED adds nothing, where it would otherwise
        // throw for names that exist.
        for (const Module::Ptr& module : std::exchange(_initial, {}))
            addWidgetBehaviorModule(module);
    });
}

void Registry::onDestroy() {
    _initial.clear();
    _modules.clear();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
