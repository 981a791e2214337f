/*
 * Turns the default plugin record into the one for library books. It takes the complete default
 * record first and then sets entries by key: most replace a default plugin by one with library
 * data or a library class, and two add plugins that the default record does not have. The small
 * functions above the schema each prepare the arguments for one such entry.
 */
#include "orvel/platform/library/LibraryAppJsonSchema.h"

#include "objutil/Description.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/platform/DefaultAppJsonSchema.h"
#include "orvel/platform/library/LibraryCommitAnswerMiddleWareBehavior.h"
#include "orvel/platform/library/LibraryPlugins.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"
#include "orvel/plugins/record/VocetRecordControlPlugin.h"
#include "orvel/plugins/scene/SceneMiddleWareBehaviorManagerPlugin.h"
#include "orvel/plugins/task/AppBootstrapTaskManagerPlugin.h"
#include "orvel/plugins/task/LoadTasks.h"
#include "orvel/views/SceneCommonUIConst.h"
#include "orvel/widgetBehaviors/LBExitSubModuleWidget.h"
#include "orvel/widgetBehaviors/PageIndicatorWidget.h"

namespace orvel {

using objutil::ClassRef;
using objutil::describe;

namespace {

// The new config entry replaces the default one as a whole and is not merged with it. So the
// settings must start from the defaults, or stage size, font and common groups would be lost.
AppSettings settingsFor(const OrvelConfig& start) {
    AppSettings settings = DefaultAppJsonSchema::settings();
    settings.appType = "library";
    // Overrides the default of 4, so fewer scenes are kept at a time.
    settings.maxCachedSceneCount = 2;
    settings.sceneThemeName = "lb_kids";
    // From here on the values come from the start config, which the host passes in for each book.
    settings.appSceneDLCUseZip = start.appSceneDLCUseZip;
    settings.appSceneDLCUseATF = start.appSceneDLCUseATF;
    settings.appPathPrefix = start.appPathPrefix;
    settings.appSceneUIPathPrefix = start.appSceneUIPathPrefix;
    settings.appFirstSceneInitData = start.appFirstSceneInitData;
    settings.appSceneDLCZipName = start.appSceneDLCZipName;
    settings.appSceneDLCPathPrefix = start.appSceneDLCPathPrefix;
    return settings;
}

// The page indicator is registered for the app and the exit widget for scenes. Only the indicator
// gets a style table, which gives three scene modules the same common indicator; a further module
// that needs the dots has to be added there.
WidgetBehaviorModuleMgrPlugin::Modules widgets() {
    using Widget = WidgetBehaviorModuleData;
    using Modules = SceneModuleNamesConst;
    const QString& dots = SceneCommonUIConst::CommonPageIndicatorUI;
    const rt::Value styles = rt::Value::object({{Modules::MULTIPLE_CHOICE, dots},
                                                {Modules::STORY_TIME_V2, dots},
                                                {Modules::STORY_TIME_RECORD, dots}});
    return {std::make_shared<Widget>(PageIndicatorWidget::NAME, Widget::APP_TYPE,
                                     ClassRef<BehaviorPlugin>::of<PageIndicatorWidget>(), styles),
            std::make_shared<Widget>(LBExitSubModuleWidget::NAME, Widget::SCENE_TYPE,
                                     ClassRef<BehaviorPlugin>::of<LBExitSubModuleWidget>())};
}

// The behavior is handed over as a class reference, not as an instance, together with the pattern
// for the scenes it belongs to.
SceneMiddleWareBehaviorManagerPlugin::Modules middleware() {
    return {{ClassRef<SceneMiddlewareBehavior>::of<LibraryCommitAnswerMiddleWareBehavior>(),
             SceneData::GROUP_LAST_ONE + "~*"}};
}

// The default record describes the bootstrap manager without tasks, so what a book loads at its
// start has to be listed here.
objutil::Descriptions<TaskBehavior> tasks() {
    return {describe<LoadLocalExerciseDLCZipDataTask>(), describe<LoadSceneCommonUITask>()};
}

}  // namespace

rt::Value LibraryAppJsonSchema::create(OrvelAppWrapperView& context, const OrvelConfig& startConfig,
                                       const rt::Value& courseware) {
    // This must come first: set() under an existing key replaces the default entry, and the keys
    // left alone, such as the slide transition, keep theirs.
    rt::Value schema = DefaultAppJsonSchema::create(context);
    schema.set(APP_CONFIG_PLG, describe<AppConfigPlugin>(settingsFor(startConfig)));
    schema.set(BOOT_STRAP_TASK_MANAGER, describe<AppBootstrapTaskManagerPlugin>(tasks()));
    // The provider gets the courseware along with the answer class to use, which ties the exercise
    // data to the library's own kind of answer.
    schema.set(EXERCISE_DATA_PROVIDER_PLUGIN,
               describe<LibraryExerciseDataProviderPlugin>(
                   courseware, ClassRef<AnswerVO>::of<LibraryAnswerVO>()));
    schema.set(ANSWER_DATA_PROVIDER_PLUGIN, describe<LibraryAnswerDataProviderPlugin>());
    schema.set(SCENE_LOAD_STRATEGY_PLG, describe<LibrarySceneLoadStrategyPlugin>());
    // This key and the record control below are the two that the default record lacks.
    schema.set(SCENE_MIDDLE_WARE_BEHAVIOR_MANAGER_PLG,
               describe<SceneMiddleWareBehaviorManagerPlugin>(middleware()));
    schema.set(WIDGET_BEHAVIOR_MGR, describe<WidgetBehaviorModuleMgrPlugin>(widgets()));
    schema.set(RECORD_CONTROL, describe<VocetRecordControlPlugin>());
    return schema;
}

}  // namespace orvel
