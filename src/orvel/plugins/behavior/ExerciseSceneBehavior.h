#pragma once

#include "orvel/plugins/behavior/SceneBehavior.h"

namespace orvel {

/// The base of the pages: background, title, close button, and a centred area of 1024 by 768 to
/// build on. An override calls the base first, but last in onDestroy.
///
///     void onReady() override {
///         ExerciseSceneBehavior::onReady();
///         mModuleView = createDefaultModuleView();
///         mSceneContentView->addChild(mModuleView);
///     }
class ExerciseSceneBehavior : public SceneBehavior {
public:
    static inline const QString CONTENT_VIEW_NAME = "SceneContentView";

    ExerciseSceneBehavior() { mIsWidgetBehaviorEnable = true; }

protected:
    void onInit() override;
    void onReady() override;
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    /// Ends what is being recorded.
    void onExit() override;
    void onExitTransitionDidFinish() override;
    /// Stops the feedback sounds.
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

    /// The page's picture, or else its unit's.
    virtual void initBackground();
    virtual void initTitleImg();
    /// The main component of the module's layout, not yet added; null when there is none.
    plumo::SUContainer::Ptr createDefaultModuleView();

    BackgroundSprite::Ptr mSceneContentView;
    plumo::SUContainer::Ptr mModuleView;

private:
    void logStep(const QString& step) const;
};

}  // namespace orvel
