/*
 * Keeps plugins in an ordered list and repeats its own state steps on them. The steps enter
 * through OrvelObject, whose hooks here walk the list; a plugin added later is caught up by
 * addPlugin(). Plugins are shared but point back with a plain pointer, so it is cleared on
 * removal, on destruction by destory() and in the destructor.
 */
#include "orvel/core/OrvelEntity.h"

#include "runtime/base/Error.h"

namespace orvel {

OrvelEntity::OrvelEntity(const Plugins& plugins) {
    for (const auto& [name, plugin] : plugins)
        if (plugin) keep(name, plugin);
}

OrvelEntity::~OrvelEntity() {
    for (const auto& [name, plugin] : _plugins)
        plugin->setEntity(nullptr);
}

void OrvelEntity::keep(const QString& name, const OrvelPlugin::Ptr& plugin) {
    _plugins.emplace_back(name, plugin);
    plugin->setName(name);
    plugin->setEntity(this);
}

void OrvelEntity::addPlugin(const QString& name, const OrvelPlugin::Ptr& plugin) {
    const QString refusal = "OrvelApp addPlugin : ";
    if (name.isEmpty()) throw rt::ArgumentError("OrvelApp addPlugin name can not be null!");
    if (!plugin) throw rt::ArgumentError(refusal + name + " plugin can not be null!");
    if (hasPlugin(name)) throw rt::Error(refusal + "plugin " + name + " has already exist!");
    if (isDestroyed()) throw rt::Error(refusal + "the entity is destroyed!");

    // Kept before it is initialised, so that its onInit() has its entity and can look up siblings.
    keep(name, plugin);
    if (isInited()) plugin->init();
    if (isActived()) plugin->active();
    onAddPlugin(*plugin);
    if (const auto callback = mOnAddedPluginCallback) callback(plugin);
}

OrvelPlugin::Ptr OrvelEntity::removePlugin(QString name, bool destory) {
    if (name.isEmpty())
        throw rt::ArgumentError("OrvelApp usePlugin : plugin's name can not be empty!");
    if (!hasPlugin(name)) return nullptr;

    const OrvelPlugin::Ptr plugin = rt::shared(find(name));
    // The list lets go first, so the hook and the callback no longer find the name, while the
    // plugin still has its entity for onDeactive().
    std::erase_if(_plugins, [&](const auto& entry) { return entry.first == name; });
    onRemovePlugin(*plugin);
    if (const auto callback = mOnRemovedPluginCallback) callback(plugin);
    plugin->deactive();
    if (destory) plugin->destory();
    plugin->setEntity(nullptr);
    return plugin;
}

OrvelPlugin* OrvelEntity::find(const QString& name) const {
    for (const auto& [key, plugin] : _plugins)
        if (key == name) return plugin.get();
    return nullptr;
}

std::vector<OrvelPlugin::Ptr> OrvelEntity::getAllPlugins() const {
    std::vector<OrvelPlugin::Ptr> all;
    for (const auto& [name, plugin] : _plugins)
        all.push_back(plugin);
    return all;
}

void OrvelEntity::forEachPlugin(void (OrvelObject::*step)()) {
    // Walks a copy, because a step may add or remove plugins and so change the list; one added
    // meanwhile is not visited.
    for (const OrvelPlugin::Ptr& plugin : getAllPlugins())
        ((*plugin).*step)();
}

void OrvelEntity::onInit() {
    // With plugins A, B and C, when B's onInit() throws, only A is initialised and gets destroyed;
    // B and C ignore destory().
    try {
        forEachPlugin(&OrvelObject::init);
    } catch (...) {
        // Nobody else could end them: an entity that is not initialised ignores destory().
        forEachPlugin(&OrvelObject::destory);
        throw;
    }
}

void OrvelEntity::onActive() {
    forEachPlugin(&OrvelObject::active);
}

void OrvelEntity::onDeactive() {
    forEachPlugin(&OrvelObject::deactive);
}

void OrvelEntity::onDestroy() {
    forEachPlugin(&OrvelObject::destory);
    // Also reaches plugins that ignored destory() because they were never initialised.
    for (const auto& [name, plugin] : std::exchange(_plugins, {}))
        plugin->setEntity(nullptr);
    mOnAddedPluginCallback = mOnRemovedPluginCallback = nullptr;
}

}  // namespace orvel
