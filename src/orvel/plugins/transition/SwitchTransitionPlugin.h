#pragma once

#include "objutil/ClassRef.h"
#include "orvel/core/OrvelPlugin.h"
#include "orvel/motion/switchTransitions/SwitchTransition.h"

#include <map>

namespace orvel {

/// Knows the kinds of transition by name, and plays the current one between two scenes.
class SwitchTransitionPlugin : public OrvelPlugin {
public:
    using TransitionClass = objutil::ClassRef<SwitchTransition>;

    explicit SwitchTransitionPlugin(const SwitchTransitionProps& props = {}) {
        updateCurrentSwitchTransitionProperties(props);
    }

    /// For the next play only: alone, or laid over the current ones. Throws Error without a name.
    void useTempSwitchTransition(const SwitchTransitionProps& props, bool overrideCurProps = false);
    /// Another name begins anew from the defaults of that kind; it throws Error when there is none.
    void updateCurrentSwitchTransitionProperties(const SwitchTransitionProps& props);
    /// Null without a transition.
    QString switchTransitionName() const { return _transition ? _transition->name : QString(); }

    /// Without a transition it has played and completed at once.
    void play(const rt::DisplayObject::Ptr& currentTarget, const rt::DisplayObject::Ptr& nextTarget,
              int currentTargetIndex = 0, int nextTargetIndex = 0);
    void stop();
    bool isRunning() const { return _transition && _transition->isRunning(); }
    std::function<void()> onSwitchTransitionTweenPlayCallback, onSwitchTransitionTweenStopCallback,
        onSwitchTransitionTweenCompleteCallback;

    void registerTransition(const QString& name, TransitionClass kind) { _kinds[name] = kind; }
    TransitionClass getTransitionCls(const QString& name);
    SwitchTransition::Ptr getTransitionInstance(const QString& name) {
        return getTransitionCls(name).create();
    }
    /// Runs once, at the first look-up.
    std::function<void()> registerDefaultTransitionsFunc = [this] { registerDefaultTransitions(); };

protected:
    // Each just before its callback.
    virtual void onSwitchTransitionTweenPlay() {}
    virtual void onSwitchTransitionTweenStop() {}
    virtual void onSwitchTransitionTweenComplete() {}
    void onDestroy() override;

private:
    void registerDefaultTransitions();
    void replaceTransition(const SwitchTransitionProps& props);
    void played();
    void stopped();
    void completed();

    std::map<QString, TransitionClass> _kinds;
    SwitchTransition::Ptr _transition;
    SwitchTransitionProps _props;
    /// For the next play, and for after it.
    std::optional<SwitchTransitionProps> _temporary, _saved;
};

using ISwitchTransitionPlugin = SwitchTransitionPlugin;

}  // namespace orvel
