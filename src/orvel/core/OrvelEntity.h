#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/core/PluginKey.h"

#include <type_traits>
#include <utility>
#include <vector>

namespace orvel {

/// Holds plugins under keys and takes them through its own steps, in the order in which they came:
/// the app, and each scene. The plugins that it hands out stay its own.
class OrvelEntity : public OrvelObject {
public:
    using Ptr = std::shared_ptr<OrvelEntity>;
    using Plugins = std::vector<std::pair<QString, OrvelPlugin::Ptr>>;

    /// Entries without a plugin are passed over.
    explicit OrvelEntity(const Plugins& plugins = {});
    ~OrvelEntity() override;

    /// The plugin is brought to the entity's state at once. Throws without a name or a plugin, for
    /// a name that is taken, and once the entity is destroyed.
    void addPlugin(const QString& name, const OrvelPlugin::Ptr& plugin);
    /// The plugin is deactivated; null when there is none. Throws without a name.
    OrvelPlugin::Ptr removePlugin(QString name, bool destory = false);
    bool hasPlugin(const QString& name) const { return find(name) != nullptr; }

    /// As the class that the key stands for, or as a narrower one. Null when there is none, or one
    /// of another class.
    ///
    ///     getPlugin(APP_CONFIG_PLG)      getPlugin<LayersViewPlugin>(VIEW_PLG)
    template <class Narrower = void, class Plugin>
    auto* getPlugin(PluginKey<Plugin> key) const {
        using Wanted = std::conditional_t<std::is_void_v<Narrower>, Plugin, Narrower>;
        return dynamic_cast<Wanted*>(find(key));
    }
    /// For widgets, which have no keys.
    template <class Plugin = OrvelPlugin>
    Plugin* getPlugin(const QString& name) const {
        return dynamic_cast<Plugin*>(find(name));
    }
    template <class Plugin>
    Plugin* getPluginByType() const {
        for (const auto& [name, plugin] : _plugins)
            if (auto* found = dynamic_cast<Plugin*>(plugin.get())) return found;
        return nullptr;
    }
    std::vector<OrvelPlugin::Ptr> getAllPlugins() const;

    /// After a plugin has reached the entity's state, and before it leaves it.
    std::function<void(const OrvelPlugin::Ptr&)> mOnAddedPluginCallback, mOnRemovedPluginCallback;

protected:
    /// When a plugin fails, those before it are destroyed again.
    void onInit() override;
    void onActive() override;
    void onDeactive() override;
    void onDestroy() override;
    virtual void onAddPlugin(OrvelPlugin&) {}
    virtual void onRemovePlugin(OrvelPlugin&) {}

private:
    OrvelPlugin* find(const QString& name) const;
    void keep(const QString& name, const OrvelPlugin::Ptr& plugin);
    void forEachPlugin(void (OrvelObject::*step)());

    Plugins _plugins;
};

}  // namespace orvel
