#include "clientlib/utils/ResUtil.h"
#include "shell/core/model/service/ILobbyCache.h"
#include "shell/core/model/service/ServiceProxy.h"

// The calls about courses, units and packages, homework, exercises and the error bank.

using rt::Value;

namespace {

/// A field whose text also names a kept answer.
Value field(const QString& name, const Value& value) {
    return Value::object({{name, value}});
}

Value unitField(int unitId) {
    return field("unit_id", Value::list({unitId}));
}

Value findById(const Value& records, int id) {
    for (const Value& record : records.items())
        if (record["id"].toInt() == id) return record;
    return {};
}

/// Both stay as they are when one of them is missing.
void copyMembers(const Value& source, Value target, const QStringList& names) {
    if (!source.isObject() || !target.isObject()) return;
    for (const QString& name : names)
        target.set(name, source[name]);
}

}  // namespace

void ServiceProxy::commit(const QString& path, const Value& body,
                          const std::function<void()>& makeStale, const OnSuccess& onSuccess,
                          const OnFail& onFail) {
    makeStale();
    const auto committed = [=](const Value& answer) {
        makeStale();
        if (onSuccess) onSuccess(answer);
    };
    post(API_URL_BASE + path, body, committed, onFail);
}

std::function<void()> ServiceProxy::dirtyingPackageResults() {
    return [this, askedBefore = _patchesAsked] {
        _isUnitPackageInfoDirty = _isPatchDue = true;
        // A patch that overtook the commit brought the old results, and nobody asks for it again.
        if (_patchesAsked != askedBefore) dirtyUnitListData();
    };
}

void ServiceProxy::dropUnpatchedLists() {
    if (std::exchange(_isPatchDue, false)) dirtyUnitListData();
}

void ServiceProxy::dirtyCalls(const QStringList& paths) {
    for (const QString& path : paths)
        dirtyReqCacheByApi(API_URL_BASE + path);
}

void ServiceProxy::dirtyCall(const QString& path, const Value& fields) {
    requestCache().dirtyReqCache(API_URL_BASE + path, ResponseCache::getObjectStr(fields));
}

void ServiceProxy::getCourseList(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/course_list", {}, onSuccess, onFail);
}

void ServiceProxy::addCourse(int courseId, int position, const OnSuccess& onSuccess,
                             const OnFail& onFail) {
    post(API_URL_BASE + "/add_course",
         Value::object({{"course_id", courseId}, {"position", position}}), onSuccess, onFail);
}

void ServiceProxy::removeCourse(int courseId, const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_BASE + "/remove_course", field("course_id", courseId), onSuccess, onFail);
}

void ServiceProxy::getCourseInfo(int courseId, const OnSuccess& onSuccess, const OnFail& onFail,
                                 const QString& profileName) {
    getKept(API_URL_BASE + "/course_info", field("course_id", courseId), onSuccess, onFail,
            profileName);
}

void ServiceProxy::getUnitList(int courseId, const OnSuccess& onSuccess, const OnFail& onFail,
                               const QString& profileName) {
    dropUnpatchedLists();
    postKept(API_URL_BASE + "/unit_list", field("course_id", courseId), onSuccess, onFail,
             profileName);
}

void ServiceProxy::getUnitPackages(const Value& unitIds, const OnSuccess& onSuccess,
                                   const OnFail& onFail, const QString& profileName) {
    dropUnpatchedLists();
    postKept(API_URL_BASE + "/package_list", field("unit_id", unitIds), onSuccess, onFail,
             profileName);
}

void ServiceProxy::getUnitPackageInfo(int courseId, int unitId, int packageId,
                                      const OnSuccess& onSuccess, const OnFail& onFail) {
    const OnSuccess done = [=](const Value&) {
        if (onSuccess) onSuccess({});
    };
    if (!_isUnitPackageInfoDirty) return done({});
    _isPatchDue = false;
    ++_patchesAsked;

    const auto patch = [=, this, pupil = session().passportId](const Value& info) {
        const bool isSamePupil = pupil == session().passportId;
        if (isSamePupil) patchKeptResults(courseId, unitId, packageId, info);
        _isUnitPackageInfoDirty = false;
        done({});
    };
    const auto failed = [=, this](const KidoraErrorEvent::Ptr& failure) {
        // The next package's patch clears the flag, but does not mend this one.
        dirtyCall("/unit_list", field("course_id", courseId));
        dirtyCall("/package_list", unitField(unitId));
        if (onFail) onFail(failure);
    };
    post(API_URL_BASE + "/unit_package_info",
         Value::object({{"unit_id", unitId}, {"package_id", packageId}}), patch, failed);
}

void ServiceProxy::patchKeptResults(int courseId, int unitId, int packageId, const Value& info) {
    const auto kept = [this](const QString& path, const Value& fields) {
        return requestCache().getFromReqCache(API_URL_BASE + path,
                                              ResponseCache::getObjectStr(fields));
    };
    const Value units = kept("/unit_list", field("course_id", courseId));
    copyMembers(info["unit"], findById(units, unitId), {"correct_rate", "finish_rate"});
    const Value unit = kept("/package_list", unitField(unitId))[QString::number(unitId)];
    copyMembers(info["package"], findById(unit["packages"], packageId),
                {"avg_score", "finish_rate", "exes"});
}

void ServiceProxy::getDlcInfo(int courseId, const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_BASE + "/package_bin_resource_list",
         Value::object({{"course_id", courseId}, {"scale_factor", ResUtil::scaleFactor()}}),
         onSuccess, onFail);
}

void ServiceProxy::getHomeworkList(const Value& queryMap, const OnSuccess& onSuccess,
                                   const OnFail& onFail) {
    get(API_URL_BASE + "/homework_list", queryMap, onSuccess, onFail);
}

void ServiceProxy::getAllHomeworkList(const Value& queryMap, const OnSuccess& onSuccess,
                                      const OnFail& onFail) {
    get(API_URL_BASE + "/all_homework_list", queryMap, onSuccess, onFail);
}

void ServiceProxy::getHomeworkPackages(int homeworkUnitId, const OnSuccess& onSuccess,
                                       const OnFail& onFail, const QString& profileName) {
    getKept(API_URL_BASE + "/homework_package_list", field("homework_unit_id", homeworkUnitId),
            onSuccess, onFail, profileName);
}

void ServiceProxy::gainHomeworkReward(int rewardId, const OnSuccess& onSuccess,
                                      const OnFail& onFail) {
    const auto gained = [=, this](const Value& answer) {
        dirtyCalls({"/homework_rewards_list"});
        if (onSuccess) onSuccess(answer);
    };
    get(API_URL_BASE + "/gain_homework_reward", field("id", rewardId), gained, onFail);
}

void ServiceProxy::checkNewStudyReport(const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_BASE + "/check_new_study_report", {}, onSuccess, onFail);
}

void ServiceProxy::generateReportsToken(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/generate_qm_login_token", {}, onSuccess, onFail);
}

void ServiceProxy::getExerciseData(const Value& exeIds, const OnSuccess& onSuccess,
                                   const OnFail& onFail) {
    dirtyCalls({"/course_info"});
    post(API_URL_BASE + "/exercise_list", field("exe_id", exeIds), onSuccess, onFail);
}

void ServiceProxy::getHomeworkExerciseData(int homeworkUnitId, const Value& exeIds,
                                           const OnSuccess& onSuccess, const OnFail& onFail) {
    dirtyCalls({"/course_info"});
    post(API_URL_BASE + "/exercise_list",
         Value::object({{"exe_id", exeIds}, {"homework_unit_id", homeworkUnitId}}), onSuccess,
         onFail);
}

void ServiceProxy::finishHomework(const Value& results, int unitId, const OnSuccess& onSuccess,
                                  const OnFail& onFail) {
    const auto makeStale = [=, this] {
        dirtyCalls({"/homework_package_list", "/homework_rewards_list", "/unit_list",
                    "/get_all_error_info", "/get_current_course_error_bank"});
        dirtyUnitPackagesCache(unitId);
        if (const auto lobby = facade().proxy<ILobbyCache>()) {
            lobby->dirtyTodayFinishedHomeworkData();
            lobby->dirtyHomeworkInfo();
        }
    };
    commit("/commit_homework_results", results, makeStale, onSuccess, onFail);
}

void ServiceProxy::commmitExercise(const Value& results, const OnSuccess& onSuccess,
                                   const OnFail& onFail) {
    const auto makeStale = [this, dirtyResults = dirtyingPackageResults()] {
        dirtyResults();
        dirtyErrorBankData();
        dirtyCalls({"/homework_package_list"});
        if (const auto lobby = facade().proxy<ILobbyCache>()) lobby->dirtyHomeworkInfo();
    };
    commit("/commit_exercise_results", results, makeStale, onSuccess, onFail);
}

void ServiceProxy::commmitErrorExercise(const Value& results, const OnSuccess& onSuccess,
                                        const OnFail& onFail) {
    const auto makeStale = [this] {
        dirtyErrorBankData();
        dirtyUnitListData();
    };
    commit("/commit_error_exercise", results, makeStale, onSuccess, onFail);
}

void ServiceProxy::commmitSubjectiveExercise(const Value& results, const OnSuccess& onSuccess,
                                             const OnFail& onFail) {
    commit("/commit_subjective_exercise", results, dirtyingPackageResults(), onSuccess, onFail);
}

void ServiceProxy::getErrorbankUnitData(int unitId, const OnSuccess& onSuccess,
                                        const OnFail& onFail) {
    get(API_URL_BASE + "/get_unit_error_info", field("unit_id", unitId), onSuccess, onFail);
}

void ServiceProxy::getAllErrorbankData(const OnSuccess& onSuccess, const OnFail& onFail,
                                       int timeout, bool ignoreFail) {
    getKept(API_URL_BASE + "/get_all_error_info", {}, onSuccess, onFail, {},
            {.timeout = timeout, .ignoreFailed = ignoreFail});
}

void ServiceProxy::getHistoryErrorBankData(const OnSuccess& onSuccess, const OnFail& onFail) {
    getKept(API_URL_BASE + "/get_current_course_error_bank", {}, onSuccess, onFail);
}

void ServiceProxy::getHistoryErrorBankUnitData(int unitId, const QString& exerciseType,
                                               const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/get_error_exercises",
        Value::object({{"unit_id", unitId}, {"exercise_type", exerciseType}}), onSuccess, onFail);
}

void ServiceProxy::dirtyUnitPackagesCache(int unitId) {
    dirtyCall("/package_list", unitField(unitId));
}

void ServiceProxy::dirtyHomeworkPackagesCache(int homeworkUnitId) {
    dirtyCall("/homework_package_list", field("homework_unit_id", homeworkUnitId));
}

void ServiceProxy::dirtyUnitListData() {
    dirtyCalls({"/unit_list", "/package_list"});
}

void ServiceProxy::dirtyExericseErrorData() {
    dirtyCalls({"/unit_list", "/package_list", "/homework_package_list"});
}

void ServiceProxy::dirtyErrorBankData() {
    dirtyCalls({"/get_all_error_info", "/get_current_course_error_bank"});
    if (const auto lobby = facade().proxy<ILobbyCache>()) lobby->dirtyErrorBankData();
}

void ServiceProxy::dirtyHistoryErrorBankData() {
    dirtyCalls({"/get_current_course_error_bank"});
}
