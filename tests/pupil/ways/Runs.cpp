/*
 * Starts runs without touching the lists, by calling the app's own proxies and sending its
 * commands. signInAtOnce comes first, because the other starts need a running app and the homework
 * one a current user. Practice and homework look the package up in the school, let prepare do what
 * the lists would have done, fetch the records from the server and hand them to run. The error
 * bank goes through PracticeLauncher instead.
 */
#include "pupil/ways/Runs.h"

#include "pupil/ways/Shell.h"
#include "pupil/ways/SigningIn.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/errorBank/PracticeLauncher.h"
#include "shell/exercise/ExerciseRun.h"
#include "shell/subapp/RunConst.h"

using rt::Value;

namespace ways {

namespace {

const school::Unit& unitOf(Tablet& tablet, int packageId) {
    const school::Unit* unit = tablet.server.school().curriculum.unitOfPackage(packageId);
    if (!unit) tablet.pupil.giveUp(QString("the school has no package %1").arg(packageId));
    // Answers the curriculum's own unit and not a copy, because homeworkOn compares addresses. The
    // code counts on giveUp not returning.
    return *unit;
}

void updateConfiguration(Tablet& tablet) {
    auto& config = shell<UpdateConfigProxy>();
    if (!config.exerciseCfgUpdated()) tablet.tell(NotificationName::CMD_MACRO_UPDATE_EXERCISE_CFG);
    // The wait stands outside the condition, so an update that is already under way is seen out as
    // well.
    tablet.pupil.waitUntil("the configuration", [&] { return !config.isUpdatingExerciseCfg(); });
}

/// What the lists have seen to before they start a run.
void prepare(Tablet& tablet, const school::Unit& unit, int packageId) {
    const int courseId = tablet.server.school().curriculum.courseOfUnit(unit.id)->id;
    // This also sets the current course, which startPractice reads afterwards to ask for the
    // units.
    if (!shell<CourseProxy>().setCurtCourseById(courseId))
        tablet.pupil.giveUp(QString("the app knows no course %1").arg(courseId));
    ask(tablet, "the download", [&](const auto& done, const auto& onFail) {
        shell<LocalStorageProxy>().downloadErrorSrc(
            courseId, {packageId}, {}, [done](qint64) { done({}); }, onFail);
    });
    updateConfiguration(tablet);
}

Value recordOf(int id, const Value& records) {
    const auto record = std::ranges::find(records.items(), id,
                                          [](const Value& each) { return each["id"].toInt(); });
    // A clone, so that callers can change the record without touching the list it came from. An id
    // that is not there gives an empty Value.
    return record == records.items().end() ? Value() : record->clone();
}

void run(Tablet& tablet, const ExerciseRun& run) {
    Value listState = Value::object();
    // The run writes its list state first, because the context sent with the command is built from
    // it.
    run.writeListState(listState);
    tablet.tell(NotificationName::COMMAND_RUN_SUBAPP,
                Value::list({SubAppName::LEARNINGS, run.context(listState)}));
}

int homeworkOn(Tablet& tablet, const school::Unit& unit) {
    school::School& school = tablet.server.school();
    const school::Pupil& pupil = *school.pupil(shell<DBProxy>().currentUserPassportId());
    for (const school::Homework& homework : school.homeworkOf(pupil))
        for (const school::HomeworkUnit& given : homework.units)
            if (given.unit == &unit) return given.id;
    tablet.pupil.giveUp("she has no homework on " + unit.title());
}

/// All that the launcher needs of the error bank's screen.
struct ErrorBankPage : shellui::SUContainer {
    // Whatever name the launcher asks for, it gets the same bare sprite.
    rt::DisplayObject::Ptr getItem(const QString&) const override { return overlay; }
    const rt::Sprite::Ptr overlay = std::make_shared<rt::Sprite>();
};

}  // namespace

void signInAtOnce(Tablet& tablet, const QString& account) {
    if (!tablet.isRunning()) openApp(tablet);
    const auto loadingView = KidoraFacade::getInstance().mediator<LoadingViewMdt>();
    // Logging in while the app still starts would run into the start's own work, so both waits
    // come before it. They also hold for a guest, who leaves at the empty account below.
    tablet.pupil.waitUntil("the start is over", [&] { return loadingView->enable; });
    tablet.pupil.waitUntil("the tablet has a user",
                           [] { return !!shell<DBProxy>().currentUser(); });
    if (account.isEmpty()) return;
    const auto user = std::make_shared<User>();
    user->passportId = account;
    user->password = PASSWORD;
    ask(tablet, "the login", [&](const auto& done, const auto& onFail) {
        // The login calls back later, so done and onFail are captured by copy. A null failure
        // means success.
        shell<LoginProxy>().userLoginWithPW(user, [=](const KidoraErrorEvent::Ptr& failure) {
            failure ? onFail(failure) : done({});
        });
    });
}

void startPractice(Tablet& tablet, int packageId, const std::vector<int>& exerciseIds) {
    const school::Unit& unit = unitOf(tablet, packageId);
    // Must precede the requests below, since it chooses the course whose units are asked for.
    prepare(tablet, unit, packageId);
    const Value units = ask(tablet, "the units", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getUnitList(shell<CourseProxy>().curtCourseId(), done, onFail);
    });
    // Has to come before the packages are requested, or they could be those cached before an
    // earlier run.
    shell<ServiceProxy>().dirtyUnitPackagesCache(unit.id);
    const Value lists = ask(tablet, "the packages", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getUnitPackages(Value::list({unit.id}), done, onFail);
    });
    Value package = recordOf(packageId, lists[QString::number(unit.id)]["packages"]);
    if (!exerciseIds.empty()) {
        // The wanted exercises are picked one by one in the caller's order: for {7, 3} the run has
        // 7 and then 3, whatever their order in the package. An id that the package lacks would
        // add an empty record. Without ids the package stays as the server sent it.
        Value wanted = Value::list();
        for (const int id : exerciseIds)
            wanted.append(recordOf(id, package["exes"]));
        package.set("exes", wanted);
    }
    run(tablet, {package, recordOf(unit.id, units), RunMode::PR_EXERCISE});
}

void startHomework(Tablet& tablet, int packageId) {
    const school::Unit& unit = unitOf(tablet, packageId);
    // Looked up before the download, so a unit that was not given as homework fails early.
    const int homeworkId = homeworkOn(tablet, unit);
    prepare(tablet, unit, packageId);
    const Value given = ask(tablet, "the packages", [&](const auto& done, const auto& onFail) {
        shell<ServiceProxy>().getHomeworkPackages(homeworkId, done, onFail);
    });
    // The server's answer for the homework unit takes the place that the unit's record has in a
    // practice.
    run(tablet, {recordOf(packageId, given["packages"]), given, RunMode::HOMEWORK});
}

void startErrorBank(Tablet& tablet, int unitId) {
    const school::Curriculum& curriculum = tablet.server.school().curriculum;
    // There is no single package to hand to prepare, so the configuration is updated directly.
    updateConfiguration(tablet);
    PracticeLauncher launcher(std::make_shared<ErrorBankPage>(),
                              {.source = RunSource::ERRORBANK,
                               .mode = RunMode::ERRORBANK,
                               .descriptionPrefix = "errorBank"});
    // The unit must be in the curriculum, as neither lookup is checked.
    launcher.start({.courseId = curriculum.courseOfUnit(unitId)->id,
                    .unitName = curriculum.unit(unitId)->name,
                    .oldData = Value::object({{"unit_id", unitId}}),
                    .query = [unitId](const OnSuccess& onSuccess, const OnFail& onFail) {
                        shell<ServiceProxy>().getErrorbankUnitData(unitId, onSuccess, onFail);
                    }});
    // The launcher is a local object, so this wait also keeps it alive while the query is
    // answered.
    tablet.pupil.waitUntil("her mistakes are there", isInRun);
}

bool isInRun() {
    return KidoraFacade::getInstance().mediator<ISubAppHost>()->subAppIsRun();
}

}  // namespace ways
