/*
 * Connects a library book to the shell around it. The host calls start() with config and
 * courseware, and the schema is built from both. After that, messages from the plugins are
 * translated into the shell's keys and passed to the platform, while load events drive its loading
 * and waiting signs. The platform pointer doubles as the sign of life: quitting empties it, and
 * the handlers then ignore whatever still arrives. Fatal errors, a forced quit and the app's own
 * request all end in quit().
 */
#include "orvel/platform/library/LibraryAppWrapperView.h"

#include "clientlib/subapp/SubAppMessageConstant.h"
#include "objutil/NextTurn.h"
#include "orvel/platform/library/LibraryAppJsonSchema.h"
#include "orvel/platform/library/LibraryPlugins.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/scene/SceneLoader.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Heap.h"

namespace orvel {

using rt::Value;

namespace {

using Keys = SubAppMessageConstant;

// Time between the teardown of the app and the request to the platform to quit; the heap is
// trimmed another 200 ms later.
constexpr int quitDelay = 2000;  // ms
constexpr int trimDelay = 200;
const QString MSG_FATAL = "数据异常！";

/// The shell's keys for the actions that it answers.
const std::map<QString, QString> ACTION_CASTING{
    {COMMIT_ANSWER, Keys::A2P_LIBRARY_COMMIT_ANSWER},
    {PREVIEW_WORKS, Keys::A2P_LIBRARY_PREVIEW_WORKS},
    {SHARE_WORKS, Keys::A2P_LIBRARY_SHARE_WORKS},
    {SHOW_ALERT_PANEL, Keys::A2P_LEARN_SHOW_MSG_PANEL},
    {GET_MEDIA_UPLOAD_PARAMS, Keys::A2P_LEARN_GET_UPLOAD_PARAMS},
    {GET_MEDIA_UPLOAD_URL, Keys::A2P_LEARN_GET_UPLOAD_URL},
    {GET_MEDIA_ASSESS_AND_UPLOAD_PARAMS, Keys::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS},
    {GET_MEDIA_ASSESS_AND_UPLOAD_URL, Keys::A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL},
    {PLAY_UGC_VIDEO, Keys::A2P_LIBRARY_PLAY_VIDEO},
    {GET_UGC_VIDEO_URL, Keys::A2P_LIBRARY_GET_VIDEO_URL},
    {UPLOAD_UGC, Keys::A2P_LIBRARY_UPLOAD_UGC},
    {GET_DEVICE_INFO, Keys::A2P_LIBRARY_GET_DEVICE_INFO},
};

// Does nothing without a platform, so callers need not check. The step "start" is logged as
// "Orvel_Library_start".
void logStep(const std::shared_ptr<IPlatformProxy>& platform, const QString& step) {
    if (platform)
        platform->logstash("info_log", Value::object({{"info_type", "Orvel_Library_" + step}}));
}

// The shell reads this list by position: type, message, title, confirm, cancel. Missing data
// counts as an empty alert, an alert type other than the two below leaves the type null, and an
// absent callback becomes null so that the places do not shift.
Value castShowAlertPanelData(const MessageInfo& message) {
    const auto given = message.data.as<AlertPanelVO>();
    const auto alert = given ? given : std::make_shared<AlertPanelVO>();
    Value type = nullptr;
    if (alert->alertType == AlertPanelVO::CONFIRM_ALERT) type = Keys::MSG_TYPE_CONFIRM;
    if (alert->alertType == AlertPanelVO::CONFIRM_CANCEL_ALERT) type = Keys::MSG_TYPE_YES_NO;
    const auto callable = [](const auto& settle) {
        return settle ? Value::callback(settle) : nullptr;
    };
    return Value::list(
        {type, alert->message, alert->title, callable(message.resolve), callable(message.reject)});
}

}  // namespace

LibraryAppWrapperView::LibraryAppWrapperView()
    : OrvelAppWrapperView([this](OrvelAppWrapperView& context) {
          return LibraryAppJsonSchema::create(context, *startConfig, startJsonData);
      }) {
    // The schema function above dereferences the start config, so initialisation has to wait until
    // start() has set it.
    autoInit = false;
}

void LibraryAppWrapperView::start(std::shared_ptr<BaseConfig> config,
                                  const Value& exerciseJsonData) {
    logStep(_platform, "start");
    // A config of another type becomes null in this cast and ends in the error below, just as a
    // missing one does.
    startConfig = std::dynamic_pointer_cast<OrvelConfig>(config);
    startJsonData = exerciseJsonData;
    if (!startConfig || startJsonData.isNone())
        throw rt::Error("U must set config and exercise json!");
    init();
}

void LibraryAppWrapperView::onInit() {
    // The base goes first, since the next line needs the app entity and its plugins.
    OrvelAppWrapperView::onInit();
    appEntity()->getPlugin(OUTSIDE_MESSAGE_PIPELINE_PLG)->receiveMessageFn = _life.bind(
        [this](const MessageInfo& message) { return appMsgPipelineOnReceiveMessage(message); });
}

// Only forwarded actions can return a value; the rest answer with an empty one. An action that is
// neither handled here nor in the table is dropped, and so are logs whose "record_achieve" is not
// "vocet".
Value LibraryAppWrapperView::appMsgPipelineOnReceiveMessage(const MessageInfo& message) {
    if (!_platform) return {};
    const QString& action = message.actionName;
    if (action == QUIT_APP)
        quit();
    else if (action == SHOW_LOADING)
        _platform->showWaiting();
    else if (action == CLOSE_LOADING)
        _platform->closeWaiting();
    else if (action == SEND_LOG && message.data["record_achieve"].text() == "vocet")
        _platform->logstash("vocet", message.data);
    else if (ACTION_CASTING.contains(action))
        return forward(message);
    return {};
}

Value LibraryAppWrapperView::forward(const MessageInfo& message) {
    const QString& key = ACTION_CASTING.at(message.actionName);
    const Value data =
        message.actionName == SHOW_ALERT_PANEL ? castShowAlertPanelData(message) : message.data;
    // The local copy keeps the platform alive through the call, even if the call leads back to
    // quit(), which empties the member.
    const auto platform = _platform;
    // A synchronous message gets its answer as the return value, an asynchronous one through
    // resolve or reject.
    if (!message.isAsync()) return platform->message2platformSync(key, data);
    platform->message2platform(key, data, message.resolve, message.reject);
    return {};
}

void LibraryAppWrapperView::onAppFirstSceneLoadCompleteHandler(rt::Event& event) {
    // The loading sign goes once the first scene is there; later scenes use the waiting sign
    // instead.
    if (_platform) _platform->closeLoading();
    OrvelAppWrapperView::onAppFirstSceneLoadCompleteHandler(event);
}

void LibraryAppWrapperView::onAppCurSceneLoadWaitingHandler(rt::Event&) {
    if (_platform) _platform->showWaiting();
}

void LibraryAppWrapperView::onAppCurSceneLoadWaitingFinishHandler(rt::Event&) {
    if (_platform) _platform->closeWaiting();
}

void LibraryAppWrapperView::onAppBootStrapErrorHandler(rt::Event& event) {
    if (!_platform) return;
    _platform->closeLoading();
    selfQuitAppWhenFatalError("Orvel_Library_Boot_Strap_error", event.data);
}

void LibraryAppWrapperView::onAppSceneLoadErrorHandler(rt::Event& event) {
    if (!_platform) return;
    _platform->closeWaiting();
    const auto job = event.data.as<SceneLoader>();
    // If the event carries a loader, its failure is the reason to log; otherwise the event's data
    // is.
    selfQuitAppWhenFatalError("Orvel_Library_Scene_Load_error", job ? job->failure : event.data);
}

// Needs a platform, which both callers check. The log, the error notice and the alert must go out
// before quit(), because that empties the pointer. The alert's list has the same five places as in
// castShowAlertPanelData.
void LibraryAppWrapperView::selfQuitAppWhenFatalError(const QString& errorType,
                                                      const Value& reason) {
    _platform->logstash(
        "error_log",
        Value::object({{"error_type", errorType}, {"error_message", objutil::messageOf(reason)}}));
    _platform->message2platform(Keys::A2P_LEARN_PACK_ASSETS_ERROR);
    _platform->message2platform(
        Keys::A2P_LEARN_SHOW_MSG_PANEL,
        Value::list({Keys::MSG_TYPE_CONFIRM, MSG_FATAL, "", nullptr, nullptr}));
    quit();
}

void LibraryAppWrapperView::forceQuit() {
    logStep(_platform, "forceQuit");
    // This has to precede quit(), after which there is no platform to take the answers.
    sendOpenAnswers();
    quit();
}

/// Of the activity that she has to leave in the middle.
void LibraryAppWrapperView::sendOpenAnswers() {
    const auto scenes =
        _platform && appEntity() ? appEntity()->getPlugin(SCENE_MANAGER_PLG) : nullptr;
    const SceneData* page = scenes ? scenes->curSceneData() : nullptr;
    if (!page) return;
    // A result that was made but not sent is moved into the answer and marked finished before the
    // group is collected below, so that it is part of what is sent. The exchange empties the
    // unsent slot, so a second pass does not take it again.
    if (LibraryAnswerVO* answer = page->libraryAnswer(); answer && answer->unsentResult) {
        answer->ugcResult = std::exchange(answer->unsentResult, std::nullopt);
        answer->isFinished = true;
    }
    const Value answers =
        answersOfGroup(*page, *appEntity()->getPlugin(ANSWER_DATA_PROVIDER_PLUGIN));
    if (!answers.isNone()) _platform->message2platform(Keys::A2P_LIBRARY_COMMIT_ANSWER, answers);
}

void LibraryAppWrapperView::quit() {
    // From here on, what the scenes say at their end reaches nobody.
    const auto platform = std::exchange(_platform, nullptr);
    // A second call finds no platform and returns, so the teardown and the timer below run once.
    if (!platform) return;
    logStep(platform, "dispose");
    platform->showLoading();
    dispose();

    // The function captures the platform alone and not this view, which may be gone when the two
    // seconds are over.
    objutil::surelyAfter(quitDelay, [platform] {
        logStep(platform, "requestQuit");
        platform->closeLoading();
        platform->quit();
        // Its last textures go with the next frame.
        objutil::surelyAfter(trimDelay, rt::trimHeap);
    });
}

void LibraryAppWrapperView::onActivate() {
    // The shell may report activation before the app is built or after it has ended; there is
    // nothing to wake then.
    if (!appEntity()) return;
    logStep(_platform, "activate");
    appEntity()->active();
}

void LibraryAppWrapperView::onDeactivate() {
    if (!appEntity()) return;
    logStep(_platform, "deactivate");
    appEntity()->deactive();
}

void LibraryAppWrapperView::dispose() {
    _envMode.clear();
    // The platform goes before the base is disposed, so messages sent during that teardown are
    // ignored even when dispose() is called without quit(). The config and data go too, so another
    // run needs a new start().
    _platform.reset();
    startConfig.reset();
    startJsonData = {};
    OrvelAppWrapperView::dispose();
}

}  // namespace orvel
