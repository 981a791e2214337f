/*
 * Runs a learning session from its start data to the commit of its answers. The exercises come
 * from mock data, a debug unit, an outside delivery, the start data or the platform, and those
 * paths meet in getExerciseDataComplete(), which makes the queue and the loader.
 * beforeEnterExercise() needs the skin and leads to the first controller. _commit guards the
 * sending of answers, and callbacks are bound to _runLife, so that they fall silent once destroy()
 * has ended it.
 */
#include "praxo/common/LearningBaseApp.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/VantuPreloader.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "clientlib/utils/ResUtil.h"
#include "praxo/common/ClosingController.h"
#include "praxo/common/ExerciseUtil.h"
#include "praxo/common/LearningsServiceProxy.h"
#include "praxo/common/NoPlatform.h"
#include "praxo/common/view/TimerOfTest.h"
#include "runtime/app/Application.h"
#include "runtime/base/Error.h"
#include "runtime/base/Json.h"
#include "runtime/display/Screen.h"

using rt::Value;
using shellui::UIHelper;

namespace praxo {

namespace {

using Message = LearningMessageConst;

/// In seconds; 0 where the start data tell none.
int testLengthOf(const Value& infos) {
    // The infos are a text that holds JSON, with the length in minutes: an exam_length of 1.5
    // gives 90.
    return int(60 * rt::jsonOrNull(infos.text().toUtf8())["exam_length"].toNumber());
}

}  // namespace

LearningBaseApp::LearningBaseApp(const QString& name)
    : BaseApp(name),
      scaleFactor(int(rt::Screen::current().contentScaleFactor())),
      _baseLayer(std::make_shared<rt::Sprite>()),
      _fgLayer(std::make_shared<rt::Sprite>()),
      _popUpLayer(std::make_shared<rt::Sprite>()),
      _popUpDelegate(_popUpLayer, UIHelper::screenWidth, UIHelper::screenHeight) {
    // Centres the base layer on a wider screen, at a whole pixel.
    _baseLayer->setX(std::floor((UIHelper::screenWidth - screen_w) / 2));
}

LearningBaseApp::~LearningBaseApp() {
    // Ended before the members go, so that no bound callback finds a half destroyed app.
    _runLife.end();
}

void LearningBaseApp::start(std::shared_ptr<BaseConfig> config, const Value& data) {
    for (const auto& layer : {_baseLayer, _fgLayer, _popUpLayer})
        addChild(layer);
    // A config of another kind, or none, leaves the present _config in place.
    if (const auto own = std::dynamic_pointer_cast<LearningConfig>(config)) _config = own;
    _initData = data;
    assetManager()->useATFTexture = _config->useATFTexture;
    if (_config->score_style.isNone())
        _config->score_style = Value::object(
            {{"panel", "star"}, {"sentence", "score"}, {"word", ""}, {"word_color", ""}});
    // A debug unit goes before mock data, but counts only when the app runs alone.
    const bool isDebugUnit = isRunAlone() && localDebugUnitId > 0;
    if (isDebugUnit) return getDebugData();
    useMockData() ? loadMockData() : getExerciseData();
}

// Tries the sources in order. Run alone, it returns without data and waits for
// dataInitializeExternal(). FOROVINA start data already are a full record; ERRORBANK and the
// platform give bare exercises, which processExerciseData() has to wrap first.
void LearningBaseApp::getExerciseData() {
    if (useMockData()) {
        logger().info("初始化题目数据，用本地模拟数据调试");
        if (isRunAlone())
            _config->dlcAssetsUrlBase = LearningsConst::SKIN_URL_PREFIX + "local/test";
        return getExerciseDataComplete(mockData);
    }
    if (isRunAlone()) return logger().info("初始化题目数据，等待外部调接口 dataInitializeExternal");
    logger().info("初始化题目数据，向父项目请求题目数据");
    if (_config->curtMode == LearningConfig::FOROVINA) return getExerciseDataComplete(_initData);
    const auto take = [this](const Value& exercises) {
        getExerciseDataComplete(processExerciseData(exercises));
    };
    if (_config->curtMode == LearningConfig::ERRORBANK) return take(_initData["exes"]);
    platform().message2platform(Message::A2P_LEARN_GET_EXECISE_DATA,
                                ExerciseUtil::getExerciseIds(_initData["exes"]),
                                _runLife.bind(take));
}

void LearningBaseApp::getDebugData() {
    logger().info("初始化题目数据，本地指定unit id调试");
    const auto fail = [this](const auto&...) {
        logger().error("本地调试获取单元数据失败, unit id: {0}", {localDebugUnitId});
    };
    const auto take = [this, fail](const Value& record) {
        record.isNone() ? fail() : getExerciseDataComplete(record);
    };
    // The service's host stands in a settings file, so that file is loaded before the unit can be
    // asked for. A failure at either step is logged, and no run begins.
    const QString settings = LearningsConst::SKIN_URL_PREFIX + "cfg/debug.json";
    addLoadRequest(
        {AssetFactory::buildAsset(convertUrl(settings), settings)},
        [=, this] {
            _debugService = std::make_unique<LearningsServiceProxy>(
                assetManager()->getJSON(settings)["debugApiHost"].text());
            _debugService->getExeDataByUnitId(localDebugUnitId, _runLife.bind(take),
                                              _runLife.bind(fail));
        },
        fail);
}

void LearningBaseApp::dataInitializeExternal(const Value& delivery) {
    // The first delivery counts: once there is a queue, even an empty one, later ones are ignored.
    if (!isRunAlone() || _status) return;
    _config->dlcAssetsUrlBase = delivery["asset_url_base"].text();
    _isExternalData = true;
    getExerciseDataComplete(delivery["exe_data"]);
}

Value LearningBaseApp::processExerciseData(const Value& exercises) const {
    const Value summaries = _initData["exes"];
    // getLastUnFinish() gives a position among the summaries. When fewer exercises came, it might
    // point at the wrong one, so with 5 summaries and 4 exercises the run starts at 0.
    const bool isComplete = exercises.size() >= summaries.size();
    Value record = Value::object({
        {"data", exercises},
        {"package_name", _initData["name"]},
        {"last_unfinished", isComplete ? ExerciseUtil::getLastUnFinish(summaries) : 0},
    });
    for (const char* key : {"book_name", "unit_name", "package_id", "type", "canUploadSubjective",
                            "segamentation_ready"})
        record.set(key, _initData[key]);
    ExerciseUtil::setExerciseProperties(exercises, summaries);
    return record;
}

// The queue comes first, because the loader keeps to it and the failure path reads its results.
// The style has to be set before loadSkin().
void LearningBaseApp::getExerciseDataComplete(const Value& record) {
    _status = std::make_unique<ExercisesManager>(record);
    if (_status->totalExeNum() == 0) return getExerciseDataFail();
    const QString style = record["course_style_id"].text("none");
    if (style != "none") setAppType(style);
    _loader = std::make_unique<LearningsLoader>(*this, *_status);
    loadSkin();
}

void LearningBaseApp::getExerciseDataFail() {
    logger().error("get exercise data fail !!");
    abandonRun(LearningsConst::MSG_EXERCISE_DATA_ERROR);
}

void LearningBaseApp::setSkin(std::shared_ptr<ToolbarSkin> skin) {
    _skin = std::move(skin);
    _skin->setHead(avatarType());
    _fgLayer->addChild(_skin);
}

void LearningBaseApp::setBackground(const rt::Texture::Ptr& picture) {
    _bg = std::make_shared<rt::Image>(picture);
    _bg->setTouchable(false);
    UIHelper::coverScreen(*_bg);
    // At index 0 it lies beneath the layers that start() added.
    addChildAt(_bg, 0);
}

void LearningBaseApp::beforeEnterExercise() {
    if (_config->needTimer) addTestClock();
    if (!_config->quickFeedback)
        rt::application().on(rt::events::KEY_DOWN, _runLife, [this](const rt::KeyEvent& event) {
            if (event.key == Qt::Key_Back && _controller) _controller->askToLeave();
        });
    // The controller is made when the platform has closed its loading screen; if the run ended
    // meanwhile, the bound call does nothing.
    platform().closeLoading(_runLife.bind([this] {
        // She may have left while it loaded, when there was no controller yet to hear of it.
        if (!rt::application().isActive()) soundManager()->pausePlaying();
        refreshController();
    }));
}

void LearningBaseApp::addTestClock() {
    _timeClock = _uiFactory.createComponetByName<TimerOfTest>(LearningsConst::TEST_TIME_CLOCK);
    // Without this component the run goes on untimed: resume() and stopClock() do nothing and
    // time() gives 0.
    if (!_timeClock) return;
    _timeClock->setTimeInfo(true, testLengthOf(_initData["infos"]), WARNING_TIME);
    _skin->addChild(_timeClock);
}

void LearningBaseApp::refreshController() {
    setController(std::make_shared<LearningBaseController>(*this));
    enterExercise();
}

void LearningBaseApp::enterExercise() {
    resume();
    if (!_controller) return logger().error("no app controller!!");
    logstashProxy().updateExerciseStep(LearningsConst::EVT_ENTER_EXERCISE);
    platform().message2platform(MessageConstants::A2P_SUBAPP_LOAD_COMPLETE);
    _controller->initialize();
}

void LearningBaseApp::setController(std::shared_ptr<LearningBaseController> controller) {
    // Emptied before destroy(), so that whatever the former controller sets off while it goes
    // finds no controller to call.
    if (const auto former = std::exchange(_controller, nullptr)) {
        former->destroy();
        // It may be what called. Of a pair the second goes first.
        rt::later([alive = std::pair(rt::shared(this), former)] {});
    }
    _controller = std::move(controller);
}

void LearningBaseApp::onActivate() {
    if (_controller) _controller->onActivate();
}

void LearningBaseApp::onDeactivate() {
    if (_controller) _controller->onDeactivate();
}

void LearningBaseApp::message2app(const QString& key, const Value&,
                                  std::function<void(const Value&)>) {
    if (key == Message::P2A_LEARN_BACK && _controller) _controller->askToLeave();
}

void LearningBaseApp::resume() {
    if (_timeClock) _timeClock->start();
}

void LearningBaseApp::stopClock() {
    if (_timeClock) _timeClock->stop();
}

int LearningBaseApp::time() const {
    return _timeClock ? _timeClock->totalTime() : 0;
}

void LearningBaseApp::commitResult(AfterCommit then) {
    // Open becomes UnderWay in sendAnswers(), then Done on success or Open again on failure. A
    // second press while answers are on their way therefore sends nothing.
    if (_commit != Commit::Open) return;
    if (!_config->submitRecordWithdraw) return commitTest();
    const Value records = _status->exportResults();
    if (records.size() == 0) return selfQuit();
    platform().showWaiting();
    sendAnswers(
        records, _runLife.bind([this](const Value& report) {
            _commit = Commit::Done;
            if (_controller) _controller->showReport(report);
        }),
        _runLife.bind([this, then](const Value& failure) { onCommitFailed(failure, then); }));
}

void LearningBaseApp::onCommitFailed(const Value& failure, AfterCommit then) {
    // Opened again first, so that Finish or Back can send the answers once more.
    _commit = Commit::Open;
    const bool isAgain = std::exchange(_hasFailedToCommit, true);
    const auto cause = PlatformFailure::of(failure);
    // Leaving unsent is offered from the second failure on, and only to a commit that came from
    // Back. If Finish fails and then Back fails, the question appears; if Back fails first, it
    // takes another Back.
    const bool mayLeave = isAgain && then == AfterCommit::Leave && !cause->forceBackLobby;
    // The question tells of it, too.
    const auto told = std::make_shared<PlatformFailure>(cause->reason);
    told->hasShowMsgPanel = mayLeave || cause->hasShowMsgPanel;
    if (_controller) _controller->onCommitFaildHandler(told);
    if (mayLeave)
        platform().message2platform(
            Message::A2P_LEARN_SHOW_MSG_PANEL,
            Value::list({LearningsConst::MSG_LEAVE_UNSENT, "", Message::MSG_TYPE_YES_NO}),
            _runLife.bind([this](const Value&) { selfQuit(); }));
}

void LearningBaseApp::sendAnswers(const Value& records, IPlatformProxy::Callback onDone,
                                  IPlatformProxy::Callback onFail) {
    // Set before the message goes out: should the platform answer within the call, the state set
    // by its callback must not be overwritten.
    _commit = Commit::UnderWay;
    QStringList codes;
    for (const Value& record : records.items())
        codes += record["eid"].toText();
    logstashProxy().updateExerciseStep(LearningsConst::EVT_COMMIT_EXERISE,
                                       Value::object({{"exercise_id", codes.join(',')}}));
    platform().message2platform(Message::A2P_LEARN_FINISH_EXERCISE, records, std::move(onDone),
                                std::move(onFail));
}

// A test is sent together with its time, so the clock stops first. With 3 answers to 5 exercises
// the platform is asked to confirm and _commit stays Open; a full set counts as Done without
// waiting for a reply.
void LearningBaseApp::commitTest() {
    stopClock();
    if (std::ssize(_status->results()) < _status->totalExeNum())
        return platform().message2platform(Message::A2P_LEARN_QUIT_EXERCISE_CONFIRM_TYPE);
    _commit = Commit::Done;
    platform().message2platform(Message::A2P_LEARN_FINISH_EXERCISE,
                                Value::list({_status->exportResults(), time()}));
}

void LearningBaseApp::abandonRun(const QString& message) {
    // Several failures may report the same end; the first one shows its message, and none does
    // after a finished commit.
    if (_commit == Commit::Done || std::exchange(_isAbandoned, true)) return;
    platform().closeLoading();
    platform().closeWaiting();
    showMessage(message, [this] {
        // A commit that was under way may have succeeded while the message stood there.
        if (_commit == Commit::Done) return;
        recordOpenAnswer();
        if (_status->results().empty()) return selfQuit();
        const auto closing = std::make_shared<ClosingController>(*this);
        // Put in place before close(), which commits at once and whose report or failure goes to
        // the current controller.
        setController(closing);
        closing->close();
    });
}

void LearningBaseApp::showMessage(const QString& text, std::function<void()> callback) {
    platform().message2platform(Message::A2P_LEARN_SHOW_MSG_PANEL, Value::list({text, ""}),
                                _runLife.bind([callback = std::move(callback)](const Value&) {
                                    if (callback) callback();
                                }));
}

void LearningBaseApp::forceQuit() {
    // Answers under way or done are not sent twice, and a test is not sent at all. This is settled
    // before anything is recorded, as the steps below need the queue and a living run.
    const bool owesAnswers = _status && _commit == Commit::Open && _config->submitRecordWithdraw &&
                             !_runLife.token().expired();
    if (owesAnswers) recordOpenAnswer();
    if (owesAnswers && _controller) _controller->resendSubjectiveExe();
    const Value records = owesAnswers ? _status->exportResults() : Value();
    // No callbacks, because the app is destroyed right after.
    if (records.size() > 0) sendAnswers(records, {}, {});
    destroy();
}

/// The run has to end, whatever becomes of this one answer.
void LearningBaseApp::recordOpenAnswer() {
    if (_controller) rt::deliver([this] { _controller->recordOpenAnswer(); });
}

void LearningBaseApp::destroy() {
    // The ended life marks a destroyed app, so a second call does nothing.
    if (_runLife.token().expired()) return;
    _runLife.end();
    // Keeps the app alive until the present call has returned, since the caller may hold the last
    // reference.
    rt::later([self = rt::shared(this)] {});
    // The controller goes while the layers, the pop-ups and the skin are still there for its own
    // clean-up.
    setController(nullptr);
    _timeouts.clearAll();
    // Takes the list away first, so that nothing can change it during the loop.
    for (const auto& preloader : std::exchange(_preloaders, {}))
        preloader->dispose();
    _popUpDelegate.destroy();
    removeChildren(true);
    _uiFactory.clear();
    BaseApp::destroy();
}

QString LearningBaseApp::passportId() const {
    const Value id = _initData["passportId"];
    return id.isNone() ? QString() : id.toText();
}

const QString& LearningBaseApp::appType() {
    // Asks the platform once and keeps the answer; an empty one gives way to the default type.
    if (_appType.isEmpty())
        _appType = platform().message2platformSync(Message::A2P_LEARN_GET_APP_TYPE).text();
    if (_appType.isEmpty()) _appType = LearningsMapping::TYPE_DEFAULT;
    return _appType;
}

int LearningBaseApp::avatarType() const {
    const auto user = platform().userData();
    return user && !user->isGuest() ? user->type : -1;
}

IPlatformProxy& LearningBaseApp::platform() const {
    // Stands in when there is no host, so callers need no null check.
    static NoPlatform none;
    const auto host = platformProxy();
    return host ? *host : none;
}

void LearningBaseApp::addLoadRequest(const std::vector<rt::Asset::Ptr>& assets,
                                     std::function<void()> callback,
                                     std::function<void()> errorCallback) {
    const auto preloader = std::make_shared<VantuPreloader>(assetManager());
    // Shared by both handlers: an asset error swaps in errorCallback, and COMPLETE runs whichever
    // stands there. So one of the two is called, once, and without an errorCallback the normal one
    // runs despite errors.
    const auto outcome = std::make_shared<std::function<void()>>(std::move(callback));
    if (errorCallback) preloader->on("assetError", _runLife, [=] { *outcome = errorCallback; });
    preloader->on(rt::events::COMPLETE, _runLife, [this, outcome](rt::Event& event) {
        // Off the list before the outcome runs, as that may destroy the app, which disposes of the
        // preloaders still listed.
        std::erase(_preloaders, event.target());
        (*outcome)();
    });
    // Listed before start(), so that a load that completes at once still finds its entry to
    // remove.
    _preloaders.push_back(preloader);
    preloader->add(assets);
    preloader->start();
}

QString LearningBaseApp::convertUrl(const QString& url) const {
    const QString& base = _config->assetsUrlBase;
    // An empty base adds no slash, which would turn a relative path into an absolute one.
    return (base.isEmpty() ? "" : base + "/") + ResUtil::convertUrl(url);
}

}  // namespace praxo
