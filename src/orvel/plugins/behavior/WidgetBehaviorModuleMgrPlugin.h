#pragma once

#include "objutil/ClassRef.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"

#include <vector>

namespace orvel {

class SceneData;

/// The registration of a widget: a behaviour that decorates scenes. One of the type "app" exists
/// once, above all scenes; one of the type "scene" is made whenever a page is entered.
struct WidgetBehaviorModuleData : rt::SharedObject {
    using Ptr = std::shared_ptr<WidgetBehaviorModuleData>;
    /// Whether a widget is made; for an app widget there is no scene.
    using Filter = std::function<bool(const WidgetBehaviorModuleData&, const SceneData* context)>;
    static inline const QString SCENE_TYPE = "scene";
    static inline const QString APP_TYPE = "app";

    /// Throws Error for another type.
    WidgetBehaviorModuleData(QString name, QString type,
                             objutil::ClassRef<BehaviorPlugin> behaviorType,
                             rt::Value data = nullptr, Filter filter = {});
    static bool isValidType(const QString& type) { return type == SCENE_TYPE || type == APP_TYPE; }

    /// Null when the filter refuses.
    std::shared_ptr<BehaviorPlugin> createWidgetBehavior(const SceneData* context = nullptr) const;

    /// The widget's key in its entity.
    QString name;
    QString type;
    objutil::ClassRef<BehaviorPlugin> behaviorType;
    rt::Value data;
    Filter createWidgetBehaviorFilterFn;
};

class WidgetBehaviorModuleMgrPlugin : public OrvelPlugin {
public:
    using Modules = std::vector<WidgetBehaviorModuleData::Ptr>;

    /// They are added when all plugins of the app are initialised.
    explicit WidgetBehaviorModuleMgrPlugin(Modules initWidgets = {})
        : _initial(std::move(initWidgets)) {}

    /// An app widget is made at once. Throws ArgumentError for a name that its type has already.
    void addWidgetBehaviorModule(const WidgetBehaviorModuleData::Ptr& module);
    /// An app widget is destroyed at once; it may ask for that itself. Throws Error for a wrong
    /// type.
    void removeScheduleBehaviorModule(QString name, QString type);

    Modules getWidgetBehaviorModules(const QString& type) const;
    bool hasWidgetBehaviorModuleByType(const QString& type) const {
        return !getWidgetBehaviorModules(type).empty();
    }
    WidgetBehaviorModuleData::Ptr getWidgetBehaviorModule(const QString& name,
                                                          const QString& type) const;
    bool hasWidgetBehaviorModule(const QString& name, const QString& type) const {
        return getWidgetBehaviorModule(name, type) != nullptr;
    }

protected:
    void onInit() override;
    void onDestroy() override;

private:
    Modules _initial;
    Modules _modules;
};

}  // namespace orvel
