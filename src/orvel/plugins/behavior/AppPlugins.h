#pragma once

#include "orvel/core/OrvelPluginNamesConst.h"

namespace orvel {

class LayersViewPlugin;
class OrvelEntity;

/// The plugins of the app that behaviours, widgets and views work with. They are not held; one that
/// the app lacks is null.
struct AppPlugins {
    /// Null entity: all are null.
    void findAppPlugins(const OrvelEntity* app);

    AppConfigPlugin* mAppConfigPlugin = nullptr;
    AppPathFilterPlugin* mAppPathFilterPlugin = nullptr;
    EventEmitterPlugin* mAppEventEmitterPlugin = nullptr;
    LoggerPlugin* mAppLoggerPlugin = nullptr;
    /// The way to the host.
    MessagePipelinePlugin* mAppMessagePipelinePlugin = nullptr;
    IHttpService* mHttpServicePlugin = nullptr;

    ExerciseDataProviderPlugin* mExerciseDataProviderPlugin = nullptr;
    AnswerDataProviderPlugin* mAnswerDataProviderPlugin = nullptr;
    SceneManagerPlugin* mSceneManagerPlugin = nullptr;
    SceneModuleMappingPlugin* mSceneModuleMappingPlugin = nullptr;
    SwitchTransitionPlugin* mSceneSwitchTransitionPlugin = nullptr;
    ObjectCachePoolPlugin* mObjectCachePoolPlugin = nullptr;

    LayersViewPlugin* mAppViewPlugin = nullptr;
    PopupManagerPlugin* mPopupManagerPlugin = nullptr;
    WidgetBehaviorModuleMgrPlugin* mWidgetBehaviorModuleMgrPlugin = nullptr;
    AssetsManagerPlugin* mAssetsManagerPlugin = nullptr;
    ViewAssetsBundlePlugin* mAppViewAssetsBundlePlugin = nullptr;
    ViewAssetsBundlePlugin* mSceneCommonViewAssetsBundlePlugin = nullptr;
    SoundManagerPlugin* mSoundManagerPlugin = nullptr;
    SceneHelperPlugin* mSceneHelperPlugin = nullptr;
    RecordControlPlugin* mRecordControlPlugin = nullptr;
};

}  // namespace orvel
