/*
 * Serves a running sub-app with what it asks of the shell. A message becomes a Request, handle()
 * finds the method for its key, and the outcome returns through the request's two callbacks, often
 * after a call to the server. Results take a longer way: they are wrapped with the function that
 * sends them and put into the host's KeptAnswers, where they can outlast the run. The context
 * given at the start decides which service gets them. After destroy(), messages are dropped and
 * notifications no longer reach the host.
 */
#include "shell/subapp/PlatformApiHandler.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "clientlib/subapp/SubAppMessageConstant.h"
#include "runtime/base/Texts.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/Shortcuts.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/subapp/RunConst.h"
#include "shell/subapp/StudyReport.h"
#include "shell/subapp/SubAppMdt.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

#include <QUrl>

using rt::Value;
using Keys = SubAppMessageConstant;
using Names = NotificationName;

namespace {

// These two are what the sub-app gets as its record mode; recordMode() logs them as VAD and FIXED.
constexpr int recordUntilSilence = 0;
constexpr int recordFixedTime = 1;
constexpr double defaultTimeFactor = 5;

User::Ptr currentUser() {
    const auto db = facade().proxy<DBProxy>();
    return db ? db->currentUser() : nullptr;
}

// Null when there is no such test, and also when the configuration under that name is of another
// type.
std::shared_ptr<SASRecordModeTest> recordModeTest() {
    return std::dynamic_pointer_cast<SASRecordModeTest>(
        facade().proxy<UpdateConfigProxy>()->getABTestCfgByName(
            ABTestConst::NAME_SAS_RECORD_MODE_TEST));
}

// One marker for the commits of all handlers. Only the callbacks made by ofCommit() own it, so it
// expires by itself with the last of them, even if that one is discarded without being called.
std::weak_ptr<void> commits;

/// The report shows what was earned; the pupil's own record learns of it first.
OnSuccess reporting(const OnSuccess& callback, bool isGuest) {
    return [=](Value result) {
        result.set("isGuest", isGuest);
        const auto report = [=] {
            if (callback) callback(result);
        };
        // With 0 experience and 0 gold there is nothing to fetch, and the report comes at once.
        // With 10 and 0 the user's record is updated first. Should that update fail, the report
        // still comes, since the results themselves have arrived.
        const bool earnedNothing = result["experience"] == 0 && result["gold"] == 0;
        if (earnedNothing) return report();
        facade().proxy<LoginProxy>()->toUpdateAvatar(report, [=](const auto&) { report(); });
    };
}

// Gives, for example, "course_id: 3 , package_id: 7 , course_name: A , unit_name: B - C". The unit
// and the name are added only if the start data have them, and the course name stays empty without
// a current course.
QString describeBrokenPackage(const CourseProxy& courses, int packageId, const Value& start) {
    const CourseVo::Ptr& course = courses.curtCourse();
    QString text = QString("course_id: %1 , package_id: %2 , course_name: %3")
                       .arg(courses.curtCourseId())
                       .arg(packageId)
                       .arg(course ? course->name : QString());
    if (start.has("unit_name")) {
        text += " , unit_name: " + start["unit_name"].toText();
        if (start["unit_sub_name"].toFlag()) text += " - " + start["unit_sub_name"].toText();
    }
    if (start.has("name")) text += " , name: " + start["name"].toText();
    return text;
}

}  // namespace

void PlatformApiHandler::Request::answer(const Value& value) const {
    if (callback) callback(value);
}

// The wrapper can be called even if the request has no onFail, and it copies just that callback,
// so it may outlive the request. As the wrapper itself is never empty, code that must know whether
// anyone listens has to test onFail instead.
OnFail PlatformApiHandler::Request::failure() const {
    return [onFail = onFail](const KidoraErrorEvent::Ptr& failure) {
        if (onFail) onFail(failure);
    };
}

// The pupil is fixed here for the whole run: the one named in the start data, or else the current
// user. Since _pupil is read from _context, _context must be declared before it in the class;
// members are initialised in that order.
PlatformApiHandler::PlatformApiHandler(const std::shared_ptr<SubAppMdt>& host, BaseSubAppVo vo,
                                       std::shared_ptr<ISubApp> app, SubAppContext::Ptr context)
    : _host(host),
      _vo(std::move(vo)),
      _app(std::move(app)),
      _context(context ? std::move(context) : std::make_shared<SubAppContext>()),
      _pupil(_context->startData["passportId"].text(passportId())),
      _isOfGuest(currentUser() && currentUser()->isGuest()) {}

// The open screens are closed first because send() needs the host. Ending _run expires the tokens
// held by KeptAnswers: answers still under way stay there, but their callbacks into this run are
// not called any more.
void PlatformApiHandler::destroy() {
    if (_showsWaiting) closeWaiting();
    if (_showsLoading) closeLoading();
    _run.end();
    _host.reset();
    _app.reset();
}

bool PlatformApiHandler::isCommitting() {
    return !commits.expired();
}

// Commits that overlap share the marker, so isCommitting() turns false only when the last of their
// callbacks is gone. The local pointer keeps a new marker alive until the closure has taken its
// share.
IPlatformProxy::Callback PlatformApiHandler::ofCommit(const Callback& callback) {
    auto commit = commits.lock();
    if (!commit) commits = commit = std::make_shared<bool>();
    return [callback, commit](const Value& result) {
        if (callback) callback(result);
    };
}

ServiceProxy& PlatformApiHandler::service() {
    return *facade().proxy<ServiceProxy>();
}

QString PlatformApiHandler::passportId() {
    const User::Ptr user = currentUser();
    return user ? user->passportId : QString();
}

// Does nothing once the host is gone or destroy() has let go of it.
void PlatformApiHandler::send(const QString& notification, const Value& body) {
    if (const auto host = _host.lock()) host->sendNotification(notification, body);
}

void PlatformApiHandler::quit() {
    if (const auto host = _host.lock()) host->removeSubApp(_vo.name);
}

// The flag lets destroy() take the screen away if the run ends before closing it.
void PlatformApiHandler::showLoading() {
    _showsLoading = true;
    send(Names::SHOW_LOADING);
}

void PlatformApiHandler::updateLoading(double progress) {
    send(Names::UPDATE_LOADING, progress);
}

void PlatformApiHandler::closeLoading(std::function<void()> callback) {
    _showsLoading = false;
    send(Names::CLOSE_LAODING, Value::list({callback ? Value::callback(callback) : Value()}));
}

void PlatformApiHandler::showWaiting() {
    _showsWaiting = true;
    send(Names::SHOW_WAITING);
}

void PlatformApiHandler::closeWaiting() {
    _showsWaiting = false;
    send(Names::CLOSE_WAITING);
}

QString PlatformApiHandler::httpServerUrlBase() const {
    return ServiceProxy::API_URL_BASE;
}

QStringList PlatformApiHandler::dlcDomainPrefixList() const {
    const auto env = facade().proxy<EnvProxy>();
    return env->contentHostPrefixes() << env->dlcBaseUrl();
}

// The result is a file URL, not a plain path.
QString PlatformApiHandler::toNativePath(const QString& path, int storageDirType) const {
    const QFileInfo file = LocalStorageUtil::getFileByPath(path, storageDirType);
    return QUrl::fromLocalFile(file.absoluteFilePath()).toString();
}

std::optional<UserData> PlatformApiHandler::userData() const {
    const User::Ptr user = currentUser();
    return user ? std::optional(UserData{user->state, user->type}) : std::nullopt;
}

QString PlatformApiHandler::courseStyle() const {
    const CourseVo::Ptr& course = facade().proxy<CourseProxy>()->curtCourse();
    return course ? course->getStyleId() : QString("");
}

// A step of an exercise is logged with the mode of the run, if there are recover data to read it
// from; an error is logged with the description of the sub-app.
void PlatformApiHandler::logstash(const QString& category, const Value& data) {
    Value record = data.isNone() ? Value() : data;
    const bool isStep = record["info_type"].text() == "do_exercise";
    if (isStep && _context->recoverData.isObject())
        record.set("exercise_mode", recover("curtMode"));
    if (category == LogCategory::ERROR_LOG) record.set("subApp_info", _context->description);
    if (const auto log = facade().proxy<LogStashProxy>()) log->log(category, record);
}

// Without an app, that is after destroy(), the message is dropped and neither callback is called.
void PlatformApiHandler::message2platform(const QString& key, const Value& data, Callback callback,
                                          Callback onFail) {
    if (_app) handle({key, data, std::move(callback), std::move(onFail)});
}

void PlatformApiHandler::handle(const Request& request) {
    using Self = PlatformApiHandler;
    // Built at the first call and shared by all handlers, which is why it holds pointers to
    // members and no bound objects. A key that is not listed falls through to the recording keys,
    // with a game name such as "dorvi_x" for a sub-app named x.
    static const std::map<QString, void (Self::*)(const Request&)> handlers = {
        {Keys::A2P_LEARN_GET_EXECISE_DATA, &Self::getExerciseData},
        {Keys::A2P_LEARN_FINISH_EXERCISE, &Self::finishExercise},
        {Keys::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE, &Self::commitSubjective},
        {Keys::A2P_LEARN_SHOW_MSG_PANEL, &Self::showMessage},
        {Keys::A2P_LEARN_SHOW_YES_NO_PANEL, &Self::showMarkedPanel},
        {Keys::A2P_LEARN_SHOW_PARENT_CONFIRM, &Self::showParentConfirm},
        {Keys::A2P_LEARN_CLICK_SND_EFFECT, &Self::playClick},
        {Keys::A2P_LEARN_GET_REPORTS_URL, &Self::openReport},
        {Keys::A2P_LEARN_SHOW_REPORT_PANEL, &Self::countReport},
        {Keys::A2P_LEARN_NEED_LOGIN, &Self::needLogin},
        {Keys::A2P_LEARN_GUEST_TO_LOGIN, &Self::guestToLogin},
        {Keys::A2P_LEARN_GUEST_TO_REG, &Self::guestToRegister},
        {Keys::A2P_LEARN_PACK_ASSETS_ERROR, &Self::reportBrokenAssets},
        {Keys::A2P_LEARN_GET_DEVICE_INFO, &Self::getDeviceInfo},
        {MessageConstants::A2P_SUBAPP_LOAD_COMPLETE, &Self::endLoadingProfile},
    };
    if (const auto found = handlers.find(request.key); found != handlers.end())
        (this->*found->second)(request);
    else
        handleRecordingKey(request, "dorvi_" + _vo.name);
}

// A key that is not known here either gets no answer at all. The closures hold copies of the
// request and of the passport, because the tokens arrive after this method has returned.
void PlatformApiHandler::handleRecordingKey(const Request& request, const QString& gameName) {
    const QString pupil = passportId();
    const auto uploadParams = [=](const Value& answer) {
        request.answer(Value::object(
            {{"token", answer["upload_token"]}, {"passport_id", pupil}, {"game_name", gameName}}));
    };
    const auto assessParams = [=](const QString& token) {
        request.answer(Value::object({{"access_token", token}, {"passport_id", pupil}}));
    };
    if (request.key == Keys::A2P_LEARN_GET_UPLOAD_PARAMS)
        service().generateUploadToken(uploadParams, request.failure());
    else if (request.key == Keys::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS)
        service().generateAccessToken(assessParams, request.failure(), request.data.toFlag());
    else if (request.key == Keys::A2P_LEARN_GET_UPLOAD_URL)
        request.answer(ServiceProxy::UPLOAD_URL());
    else if (request.key == Keys::A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL)
        request.answer(ServiceProxy::PROCESS_AUDIO_UPLOAD_URL());
}

// Answers at once through the return value; an unknown key yields null. The time factor comes from
// the test, or is 5 when there is none.
Value PlatformApiHandler::message2platformSync(const QString& key, const Value&) {
    if (key == Keys::A2P_LEARN_GET_APP_TYPE) return courseStyle();
    if (key == Keys::A2P_LEARN_GET_TEMPLATE_MANAGER)
        return facade().proxy<UpdateConfigProxy>()->getTemplateMgr();
    if (key == Keys::A2P_LEARN_GET_SAS_RECORD_MODE) return recordMode();
    if (key != Keys::A2P_LEARN_GET_RECORD_MODE_FIXED_FACTOR) return nullptr;
    const auto test = recordModeTest();
    return test ? test->timeFactor() : defaultTimeFactor;
}

// Decided once for each handler and then kept, so the mode cannot change in the middle of a run
// and the test is logged only once. Without a test the pupil records until silence, and nothing is
// logged.
int PlatformApiHandler::recordMode() {
    if (_recordMode) return *_recordMode;
    const auto test = recordModeTest();
    if (!test) return _recordMode.emplace(recordUntilSilence);
    const bool isExcluded = test->isExclude();
    const bool isDrawn = test->isRandomTriggered();
    // An excluded pupil gets the usual mode even when drawn: isExcluded and isDrawn both true give
    // "VAD" and 0. Both values are logged, so such a case can be told from one that was not drawn.
    const bool isFixed = !isExcluded && isDrawn;
    logstash(LogCategory::INFO_LOG, Value::object({{"info_type", "ab_test"},
                                                   {"info_data", test->name},
                                                   {"test_data", isFixed ? "FIXED" : "VAD"},
                                                   {"isExclude", isExcluded},
                                                   {"isRandomTriggered", isDrawn}}));
    return _recordMode.emplace(isFixed ? recordFixedTime : recordUntilSilence);
}

void PlatformApiHandler::getExerciseData(const Request& request) {
    // Used when the sub-app has no onFail of its own: a failure to get the exercises then ends the
    // run. The weak pointer keeps a slow request from holding on to an app that has already been
    // closed.
    const auto endRun = [app = std::weak_ptr(_app)](const KidoraErrorEvent::Ptr&) {
        if (const auto running = app.lock()) running->forceQuit();
    };
    const OnFail onFail = request.onFail ? request.failure() : endRun;
    if (mode() == RunMode::HOMEWORK)
        service().getHomeworkExerciseData(recover("initData")["id"].toInt(), request.data,
                                          request.callback, onFail);
    else
        service().getExerciseData(request.data, request.callback, onFail);
}

// False as well while nobody is signed in. If the run began for passport 7 and 9 is signed in now,
// the result is true, except when both are guests.
bool PlatformApiHandler::isOfFormerUser() const {
    const User::Ptr user = currentUser();
    // A guest whose account has expired gets another, and goes on.
    const bool isNextGuest = _isOfGuest && user && user->isGuest();
    return user && user->passportId != _pupil && !isNextGuest;
}

// Whoever gets false must simply return, for the failure has already been reported and, if nobody
// is signed in, the login opened. A user record alone is not enough: the user must be logged in or
// the run be a guest's, and the session must carry the same passport.
bool PlatformApiHandler::mayCommit(const Request& request) {
    const User::Ptr user = currentUser();
    const bool isSignedIn = user && (user->logged || _isOfGuest);
    // While another one is being signed in, the session is that one's already.
    const bool isInHerName = user && service().session().passportId == user->passportId;
    if (isSignedIn && isInHerName) return true;
    const auto failure = std::make_shared<KidoraErrorEvent>("not signed in");
    // She can sign in and send again.
    failure->hasShowMsgPanel = !isSignedIn;
    if (!isSignedIn) openLogin();
    request.failure()(failure);
    return false;
}

// Names what the answers are about, for example "book 5" or "unit 12". commit() puts the request
// key before it, and only answers under the same name wait for or replace each other. A run of the
// error bank has its unit in oldData, the others in initData.
QString PlatformApiHandler::subject() const {
    if (mode() == RunMode::LIBRARY) return "book " + recover("dlc_id").toText();
    const Value unit = recover(RunMode::isErrorBank(mode()) ? "oldData" : "initData")["unit_id"];
    return "unit " + unit.toText();
}

void PlatformApiHandler::commit(const Request& request, const Value& body,
                                const KeptAnswers::Send& send) {
    const auto host = _host.lock();
    // A text for the teacher takes the place of no result.
    const QString queue = request.key + " " + subject();
    // No onFail means that nobody waits for the outcome. Such answers are queued without a token,
    // under the pupil with whom the run began, whoever is signed in by now, and no check or login
    // gets in the way.
    const bool isLeftBehind = !request.onFail;
    if (isLeftBehind) {
        host->keptAnswers().add(_pupil, queue, {body, send});
        return host->sendKeptAnswers();
    }
    if (!mayCommit(request)) return;
    // Here the current passport is used and not _pupil, as a guest may have been given another
    // account since the start. KeptAnswers compares it with the session before it sends.
    const QString pupil = passportId();
    const auto answer = [request](const Value& result) { request.answer(result); };
    // The token ties the callbacks to this run. If the run ends first, the answers remain queued
    // and are sent without telling it.
    host->keptAnswers().add(pupil, queue, {body, send, _run.token(), answer, request.failure()});
    host->keptAnswers().send(pupil);
}

// Picks the service by run mode and builds the body to match. The same body goes into the closure
// and into the queue, and this relies on both being one object: when KeptAnswers takes replaced
// results out of its body, the closure has to send the shortened list.
void PlatformApiHandler::finishExercise(const Request& request) {
    Value body = Value::object({{"results", request.data}});
    KeptAnswers::Send send;
    if (RunMode::isErrorBank(mode())) {
        body.set("unit_id", recover("oldData")["unit_id"]);
        send = [body](const OnSuccess& onSuccess, const OnFail& onFail) {
            service().commmitErrorExercise(body, onSuccess, onFail);
        };
    } else if (mode() == RunMode::HOMEWORK) {
        const Value homework = recover("initData");
        body.set("id", homework["id"].toInt());
        // KeptAnswers recognises homework by package_id and compares the id, so that results of
        // one homework never replace those of another. Both keys must stay in the body.
        body.set("package_id", recover("packageId").toInt());
        send = [body, unitId = homework["unit_id"].toInt()](const OnSuccess& onSuccess,
                                                            const OnFail& onFail) {
            service().finishHomework(body, unitId, onSuccess, onFail);
        };
    } else if (mode() == RunMode::PR_EXERCISE) {
        send = [body](const OnSuccess& onSuccess, const OnFail& onFail) {
            service().commmitExercise(body, onSuccess, onFail);
        };
    } else {
        // Nothing is queued for a mode without a service; the request fails at once.
        return request.failure()(std::make_shared<KidoraErrorEvent>("unknown run mode " + mode()));
    }
    const OnSuccess done = reporting(request.callback, recover("isGuest").toFlag());
    // The original onFail is handed on, not failure(), because commit() takes an empty one as the
    // sign that nobody waits.
    commit({request.key, request.data, done, request.onFail}, body, send);
}

// Even in homework the body gets no package_id, so KeptAnswers goes by the "eid" of the records
// alone when a newer text replaces an older one.
void PlatformApiHandler::commitSubjective(const Request& request) {
    Value body = Value::object({{"results", request.data}});
    if (mode() == RunMode::HOMEWORK) body.set("homework_id", recover("initData")["homework_id"]);
    commit(request, body, [body](const OnSuccess& onSuccess, const OnFail& onFail) {
        service().commmitSubjectiveExercise(body, onSuccess, onFail);
    });
}

// A question that is closed without an answer counts as a no, and a plain message closed in this
// way counts as confirmed. Either way the matching callback runs, if there is one.
void PlatformApiHandler::showPanel(const QString& type, const QString& text, const QString& title,
                                   const Callback& onYes, const Callback& onNo) {
    const auto panel = std::make_shared<MessageVo>(type, text, title, false, onYes, onNo);
    // The run waits for an answer, whatever closes the panel.
    const bool isQuestion = type == MessageVo::MSG_TYPE_YES_NO;
    panel->setOtherFun(MessageVo::FUN_KEY_UNANSWERED, isQuestion ? onNo : onYes);
    send(Names::SHOW_MSG_PANEL, panel);
}

// The data are text, title and type, in this order. Any type other than the question gives a panel
// that can only be confirmed.
void PlatformApiHandler::showMessage(const Request& request) {
    const bool isQuestion = request.data.at(2).text() == MessageVo::MSG_TYPE_YES_NO;
    showPanel(isQuestion ? MessageVo::MSG_TYPE_YES_NO : MessageVo::MSG_TYPE_CONFIRM,
              request.data.at(0).text(), request.data.at(1).text(), request.callback);
}

// The text is fixed and the request's data are not used. A no comes back through onFail, which
// here does not mean an error.
void PlatformApiHandler::showMarkedPanel(const Request& request) {
    showPanel(MessageVo::MSG_TYPE_YES_NO, SEE_REPORT_MSG, "", request.callback, request.onFail);
}

// One callback carries both outcomes: the value tells whether the run may go on.
void PlatformApiHandler::showParentConfirm(const Request& request) {
    send(Names::SHOW_PARENT_CONFIRM,
         Value::callback([request](const Value& mayGoOn) { request.answer(mayGoOn); }));
}

void PlatformApiHandler::playClick(const Request&) {
    send(Names::PLAY_SND_EFFECT, Value::list({AssetsConstant::SND_CLICK}));
}

void PlatformApiHandler::openReport(const Request& request) {
    openStudyReport(
        facade(), [request] { request.answer(); }, request.failure());
}

void PlatformApiHandler::endLoadingProfile(const Request&) {
    ProfileUtil::profileEnd(SubAppMdt::loadingProfileOf(_vo));
}

// Opens nothing; it only counts, and only for guests.
void PlatformApiHandler::countReport(const Request&) {
    if (recover("isGuest").toFlag()) UMAnalyticsRunner::count(UMConst::KEY_VISITOR_SUMMARY_BOARD);
}

void PlatformApiHandler::needLogin(const Request&) {
    openLogin();
}

// The unit list is marked as stale before the lobby is entered, since it was fetched for the
// guest, and the login opens last.
void PlatformApiHandler::guestToLogin(const Request&) {
    service().dirtyUnitListData();
    enterPage(ScreenName::LOBBY);
    openLogin();
    UMAnalyticsRunner::count(UMConst::KEY_VISITOR_SUMMARY_BOARD_LOGIN);
}

void PlatformApiHandler::guestToRegister(const Request&) {
    enterPage(ScreenName::REGISTER,
              Value::object({{"backExerciseList", true}, {"guestRegister", true}}));
    UMAnalyticsRunner::count(UMConst::KEY_VISITOR_SUMMARY_BOARD_REGISTER);
    // The report has gone, so the run must not stay when that page could not be entered.
    if (const auto app = _app) app->forceQuit();
}

void PlatformApiHandler::reportBrokenAssets(const Request& request) {
    const auto storage = facade().proxy<LocalStorageProxy>();
    const auto courses = facade().proxy<CourseProxy>();
    const int packageId = request.data.toInt();
    // Read before the packages are marked, so the log shows the hashes as they were when the
    // trouble was reported.
    const QString hashes = storage->getDlcHashInfo(packageId);

    // A run may be made up of several packages, and then all of them are marked: with packageIds 4
    // and 5, a report about 5 marks both. Without such a list only the reported one is marked. The
    // log names the reported package in either case.
    const Value ofRun = _context->startData["packageIds"];
    const Value broken = ofRun.size() > 0 ? ofRun : Value::list({packageId});
    for (const Value& id : broken.items())
        storage->setDlcIsOutdate(id.toInt(), courses->curtCourseId());
    storage->setCurtCourseDlcDirty(true);
    service().dirtyExericseErrorData();

    facade().proxy<LogStashProxy>()->logError(
        ErrorCode::PRAXO_ASSETS_ERROR,
        Value::object(
            {{"error_message", describeBrokenPackage(*courses, packageId, _context->startData)},
             {"assets_hash", rt::textOrNull(hashes)}}));
}

void PlatformApiHandler::getDeviceInfo(const Request& request) {
    request.answer(Value::object(
        {{"device_model", EnvUtil::deviceModel()}, {"manufacturer", EnvUtil::manufacturer()}}));
}
