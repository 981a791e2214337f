#pragma once

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"

namespace orvel {

/// Keeps the scenes that were left last, and destroys the older ones just after a switch.
class SceneDestroyStrategyPlugin : public BehaviorPlugin {
public:
    void markAsDeadMan(const OrvelEntity::Ptr& sceneEntity);
    void clearMarkAsDeadMan(const QString& uid);
    bool hasMarkAsDeadMan(const QString& uid) const;
    int getAllDeadMenCount() const { return int(_deadMen.size()); }
    /// Every scene but the one on show, so that each begins anew.
    void killAllCachedObjecsInCachePool();

protected:
    virtual void destoryTargteScene();
    virtual void killTheDeadMan(OrvelEntity::Ptr sceneEntity);
    void onInit() override;
    void onDestroy() override;

private:
    std::vector<OrvelEntity::Ptr> _deadMen;  // the oldest first
};

using ISceneDestroyStrategyPlugin = SceneDestroyStrategyPlugin;

}  // namespace orvel
