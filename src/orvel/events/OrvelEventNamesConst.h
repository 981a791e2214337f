#pragma once

#include <QString>

namespace orvel {

/// What the bus of the app carries, with the data of each.
inline namespace OrvelEventNamesConst {

inline const QString APP_INITED = "appInited";
inline const QString APP_ACTIVED = "appActived";
inline const QString APP_DEACTIVED = "appDeactived";  // not when it is destroyed
inline const QString APP_READIED = "appReadied";      // the first scene is asked for next
// The plugin.
inline const QString APP_ADDED_PLUGIN = "appAddedPlg";
inline const QString APP_REMOVED_PLUGIN = "appRemovedPlg";

inline const QString TASK_EXCUTE_COMPLETE = "taskExcuteComplete";
inline const QString TASK_EXCUTE_ERROR = "taskExcuteError";  // the failure

// The SceneLoadInfo. A load is waited for when it runs in the foreground.
inline const QString APP_FIRST_SCENE_LOAD_START = "appFirstSceneLoadStart";
inline const QString APP_FIRST_SCENE_LOAD_COMPLETE = "appFirstSceneLoadComplete";
inline const QString APP_FIRST_SCENE_LOAD_ERROR = "appFirstSceneLoadError";
inline const QString APP_SCENE_LOAD_START = "appSceneLoadStart";
inline const QString APP_SCENE_LOAD_COMPLETE = "appSceneLoadComplete";
inline const QString APP_CURRENT_SCENE_LOAD_WAITING = "appCurSceneLoadWaiting";
inline const QString APP_CURRENT_SCENE_LOAD_WAITING_FINISH = "appCurSceneLoadWaitingFinish";
// The SceneLoader that failed, or what a scene threw during its switch.
inline const QString APP_SCENE_LOAD_ERROR = "appSceneLoadError";

// The SceneData that a switch leads to: at its start, once the old scene has exited, and at its
// end.
inline const QString APP_SCENE_CHANGING = "appSceneChanged";
inline const QString APP_SCENE_CHANGE_READY = "appSceneChangeReady";
inline const QString APP_SCENE_CHANGE_COMPLETED = "appSceneChangeCompleted";
// Not for the first scene.
inline const QString APP_SCENE_SWITCH_TRANSITION_PLAY = "appSceneSwitchTransitionPlay";
inline const QString APP_SCENE_SWITCH_TRANSITION_COMPLETE = "appSceneSwitchTransitionComplete";
inline const QString SCENE_DATAS_CHANGED = "sceneDatasChanged";  // the list of scenes

// What the scene is entered with; for a target, the list of its index and that.
inline const QString REQUEST_GO_TO_NEXT_SCENE = "requestGotoNextScene";
inline const QString REQUEST_GO_TO_PRE_SCENE = "requestGotoPreScene";
inline const QString REQUEST_GO_TO_TARGET_SCENE = "requestTargetScene";

}  // namespace OrvelEventNamesConst

}  // namespace orvel
