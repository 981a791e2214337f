#include "pupil/ways/Runs.h"

#include "clientlib/subapp/SubAppContext.h"
#include "pupil/ways/Shell.h"
#include "pupil/ways/SigningIn.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/subapp/RunConst.h"

using rt::Value;

namespace ways {

namespace {

const school::Unit& unitOf(Tablet& tablet, int packageId) {
    const school::Unit* unit = tablet.server.school().curriculum.unitOfPackage(packageId);
    if (!unit) tablet.pupil.giveUp(QString("the school has no package %1").arg(packageId));
    return *unit;
}

/// What the lists have seen to before they start a run.
void prepare(Tablet& tablet, const school::Unit& unit, const std::vector<int>& packageIds) {
    const int courseId = tablet.server.school().curriculum.courseOfUnit(unit.id)->id;
    if (!shell<CourseProxy>().setCurtCourseById(courseId))
        tablet.pupil.giveUp(QString("the app knows no course %1").arg(courseId));
    auto& storage = shell<LocalStorageProxy>();
    ask(tablet, "the list of packages", [&](const auto& done, const auto& onFail) {
        storage.initDlcState(
            courseId, [done] { done({}); }, onFail);
    });
    ask(tablet, "the download", [&](const auto& done, const auto& onFail) {
        storage.downloadErrorSrc(
            courseId, packageIds, [](double) {}, [done](qint64) { done({}); }, onFail);
    });
    auto& config = shell<UpdateConfigProxy>();
    if (!config.exerciseCfgUpdated()) tablet.tell(NotificationName::CMD_MACRO_UPDATE_EXERCISE_CFG);
    tablet.pupil.waitUntil("the configuration", [&] { return !config.isUpdatingExerciseCfg(); });
}

Value packageIn(const Value& packages, int packageId) {
    for (const Value& package : packages.items())
        if (package["id"].toInt() == packageId) return package.clone();
    return {};
}

void run(Tablet& tablet, const school::Unit& unit, Value start, Value recover) {
    const int courseId = shell<CourseProxy>().curtCourseId();
    start.set("book_name", "");
    start.set("unit_name", unit.name);
    start.set("unit_sub_name", unit.subName);
    start.set("package_id", start["id"]);
    start.set("segamentation_ready", true);
    start.set("canUploadSubjective", shell<ClassesProxy>().supportSubjectiveUpload(courseId));
    start.set("passportId", shell<DBProxy>().currentUserPassportId());
    if (const auto modules = shell<UpdateConfigProxy>().moduleCfg())
        start.set("moduleConfig", modules->moduleConfig());
    recover.set("packageId", start["id"]);
    recover.set("isGuest", shell<DBProxy>().currentUser()->isGuest());

    const auto context = std::make_shared<SubAppContext>();
    context->startData = start;
    context->recoverData = recover;
    context->description = recover["curtMode"].text() + ", " + start["name"].text();
    tablet.tell(NotificationName::COMMAND_RUN_SUBAPP,
                Value::list({SubAppName::LEARNINGS, context}));
}

Value fromList(const QString& mode, const Value& state) {
    return Value::object(
        {{"source", RunSource::EXERCISE_LIST}, {"curtMode", mode}, {"initData", state}});
}

/// Its ids, as the list remembers them.
Value homeworkOn(Tablet& tablet, const school::Unit& unit) {
    school::School& school = tablet.server.school();
    const school::Pupil& pupil = *school.pupil(shell<DBProxy>().currentUserPassportId());
    for (const school::Homework& homework : school.homeworkOf(pupil))
        for (const school::HomeworkUnit& given : homework.units)
            if (given.unit == &unit)
                return Value::object(
                    {{"id", given.id}, {"unit_id", unit.id}, {"homework_id", homework.id}});
    tablet.pupil.giveUp("she has no homework on " + unit.title());
}

}  // namespace

void signInAtOnce(Tablet& tablet, const QString& account) {
    if (!tablet.isRunning()) openApp(tablet);
    const auto loadingView = KidoraFacade::getInstance().mediator<LoadingViewMdt>();
    tablet.pupil.waitUntil("the start is over", [&] { return loadingView->enable; });
    tablet.pupil.waitUntil("the tablet has a user",
                           [] { return !!shell<DBProxy>().currentUser(); });
    if (account.isEmpty()) return;
    const auto user = std::make_shared<User>();
    user->passportId = account;
    user->password = PASSWORD;
    ask(tablet, "the login", [&](const auto& done, const auto& onFail) {
        shell<LoginProxy>().userLoginWithPW(user, [=](const KidoraErrorEvent::Ptr& failure) {
            failure ? onFail(failure) : done({});
        });
    });
}

void startPractice(Tablet& tablet, int packageId, const std::vector<int>& exerciseIds) {
    const school::Unit& unit = unitOf(tablet, packageId);
    prepare(tablet, unit, {packageId});
    shell<ServiceProxy>().dirtyUnitPackagesCache(unit.id);
    const Value units = ask(tablet, "the packages", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getUnitPackages(Value::list({unit.id}), done, onFail);
    });
    Value package = packageIn(units[QString::number(unit.id)]["packages"], packageId);
    if (!exerciseIds.empty()) {
        std::vector<Value> wanted = package["exes"].items();
        std::erase_if(wanted, [&](const Value& exercise) {
            return std::ranges::count(exerciseIds, exercise["id"].toInt()) == 0;
        });
        package.set("exes", Value::list(wanted));
    }
    run(tablet, unit, package,
        fromList(RunMode::PR_EXERCISE, Value::object({{"unit_id", unit.id}})));
}

void startHomework(Tablet& tablet, int packageId) {
    const school::Unit& unit = unitOf(tablet, packageId);
    const Value homework = homeworkOn(tablet, unit);
    prepare(tablet, unit, {packageId});
    const Value given = ask(tablet, "the packages", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getHomeworkPackages(homework["id"].toInt(), done, onFail);
    });
    run(tablet, unit, packageIn(given["packages"], packageId),
        fromList(RunMode::HOMEWORK, homework));
}

void startErrorBank(Tablet& tablet, int unitId) {
    const school::Unit& unit = *tablet.server.school().curriculum.unit(unitId);
    Value start = ask(tablet, "her mistakes", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getErrorbankUnitData(unitId, done, onFail);
    });
    const Value wrong = start["data"];
    std::vector<int> ids;
    for (const Value& exercise : wrong.items())
        if (const int id = exercise["package_id"].toInt(); std::ranges::count(ids, id) == 0)
            ids.push_back(id);
    prepare(tablet, unit, ids);
    start.set("exes", wrong);
    start.set("packageIds", Value::list(std::vector<Value>(ids.begin(), ids.end())));
    run(tablet, unit, start,
        Value::object({{"source", RunSource::ERRORBANK},
                       {"curtMode", RunMode::ERRORBANK},
                       {"oldData", Value::object({{"unit_id", unitId}})}}));
}

bool isInRun() {
    return KidoraFacade::getInstance().mediator<ISubAppHost>()->subAppIsRun();
}

}  // namespace ways
