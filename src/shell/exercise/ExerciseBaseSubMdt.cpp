/*
 * Carries what the lists of the exercise screen share: the analytics of a visit, the way to the
 * proxies, and the back button. A visit runs from onRegister() to onRemove(). In between,
 * finishWaiting() enables the button and takes the waiting panel away. Failures bound by
 * dataFail() belong to that one visit.
 */
#include "shell/exercise/ExerciseBaseSubMdt.h"

#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/exercise/ExerciseListMdt.h"
#include "shell/lists/Panels.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

ExerciseBaseSubMdt::ExerciseBaseSubMdt(const QString& name, ExerciseListMdt& mainMdt)
    : Mediator(name), _mainMdt(mainMdt) {}

void ExerciseBaseSubMdt::onRegister() {
    // The name may depend on the mode, which changes before the removal.
    _begunPage = pageName();
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_BEGIN, _begunPage);
}

void ExerciseBaseSubMdt::onRemove() {
    // Ends what was bound during this visit, so that a late failure does not send the pupil to the
    // lobby from another list.
    _shown.restart();
    _lock.release();
    // Still empty if the list is left before its view was made.
    if (_pager) _pager->hide();
    // Back stays off until finishWaiting() of a later visit, because its handler needs a current
    // list.
    _mainMdt.enableBack(false);
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_END, _begunPage);
}

void ExerciseBaseSubMdt::btnBackTriggerHandler() {
    _mainMdt.checkExit();
}

shellui::SUContainer::Ptr ExerciseBaseSubMdt::createComponent(const QString& name) {
    const auto view = _mainMdt.factory()->createComponetByName<shellui::SUContainer>(name);
    view->vo()->autoShow = false;
    mainView()->vo()->addSubSUObject(view->vo());
    return view;
}

void ExerciseBaseSubMdt::finishWaiting() {
    _mainMdt.enableBack(true);
    Panels::closeWaiting();
}

OnFail ExerciseBaseSubMdt::dataFail() {
    return _shown.bind(&ExerciseListMdt::getDataFail);
}

void ExerciseBaseSubMdt::endProfile(const QString& profile, int courseId) {
    ProfileUtil::profileEnd(
        profile, rt::Value::object({{"net_type", service().netType()}, {"course", courseId}}));
}

const shellui::SUContainer::Ptr& ExerciseBaseSubMdt::mainView() const {
    return _mainMdt.view();
}

ServiceProxy& ExerciseBaseSubMdt::service() const {
    return *facade().proxy<ServiceProxy>();
}

LocalStorageProxy& ExerciseBaseSubMdt::storage() const {
    return *facade().proxy<LocalStorageProxy>();
}

int ExerciseBaseSubMdt::curtCourseId() const {
    return facade().proxy<CourseProxy>()->curtCourseId();
}
