#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/plugins/behavior/AppPlugins.h"
#include "runtime/base/Value.h"

namespace orvel {

/// A plugin with logic of its own. From onInit() to onDestroy() it has the app's plugins at hand,
/// and it knows the steps of a scene: ready once, then enter and exit in turn, each with the end of
/// its transition. A step that does not fit is ignored; the state changes after the hook.
class BehaviorPlugin : public OrvelPlugin, protected AppPlugins {
public:
    void ready();
    void enter();
    void enterTransitionDidFinish();
    void exit();
    void exitTransitionDidFinish();
    /// At any time after ready().
    void reset(const rt::Value& restoreData = nullptr);

    bool isReadyYet() const { return _phase != Phase::New; }
    bool isEntered() const { return _phase == Phase::Entering || _phase == Phase::Shown; }
    bool isEnterOrExitTransitionDidCompleted() const {
        return _phase == Phase::Shown || _phase == Phase::Away;
    }

protected:
    /// Builds the page.
    virtual void onReady() {}
    /// Before the transition.
    virtual void onEnter() {}
    /// The page is all there and takes touches.
    virtual void onEnterTransitionDidFinish() {}
    virtual void onExit() {}
    virtual void onExitTransitionDidFinish() {}
    /// Back to how it began.
    virtual void onReset(const rt::Value& /*restoreData*/) {}

    void onInit() override;
    void onDestroy() override;

private:
    /// Leaving is also where a scene waits for its first entering.
    enum class Phase { New, Entering, Shown, Leaving, Away };
    void advance(bool isDue, void (BehaviorPlugin::*hook)(), Phase next);

    Phase _phase = Phase::New;
};

}  // namespace orvel
