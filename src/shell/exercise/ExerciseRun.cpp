#include "shell/exercise/ExerciseRun.h"

#include "shell/core/KidoraFacade.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/exercise/ExerciseListMdt.h"

using rt::Value;
using List = ExerciseListMdt;

namespace {

const KidoraFacade& facade() {
    return KidoraFacade::getInstance();
}

int curtCourseId() {
    return facade().proxy<CourseProxy>()->curtCourseId();
}

}  // namespace

bool ExerciseRun::isHomework() const {
    return mode == List::MODE_HOMEWORK;
}

void ExerciseRun::writeListState(Value& state) const {
    state.set(List::INIT_INDEX, 0);
    state.set(List::PACKAGE_ID, package["id"]);
    state.set(List::SUBAPP_RETURN, true);
    state.set(List::MODE, mode);
    state.set(List::IS_HOMEWORK_RECOMMEND, isRecommended);
    if (!isHomework()) return state.set(List::UNIT_ID, unit["id"]);
    for (const char* key : {"score", "id", "unit_id", "homework_id"})
        state.set(key, unit[key]);
}

Value ExerciseRun::startData() const {
    Value data = package.clone();
    data.set("book_name", "");
    data.set("unit_name", unit[isHomework() ? "unit" : "name"]);
    data.set("unit_sub_name", unit[isHomework() ? "unit_sub_name" : "sub_name"]);
    data.set("segamentation_ready", unit["segamentation_ready"]);
    data.set("package_id", package["id"]);
    data.set("canUploadSubjective",
             facade().proxy<ClassesProxy>()->supportSubjectiveUpload(curtCourseId()));
    data.set("passportId", facade().proxy<DBProxy>()->currentUserPassportId());
    if (const auto config = facade().proxy<UpdateConfigProxy>()->moduleCfg()) {
        data.set("modules", config->modules());
        data.set("moduleConfig", config->moduleConfig());
    }
    return data;
}

SubAppContext::Ptr ExerciseRun::context(const Value& listState) const {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    const auto context = std::make_shared<SubAppContext>();
    context->startData = startData();
    context->recoverData = Value::object({{"source", List::NAME},
                                          {"initData", listState},
                                          {"curtMode", mode},
                                          {"packageId", package["id"]},
                                          {"isGuest", user && user->isGuest()}});
    context->description =
        QString("%1, courseId:%2, unitName:%3, packageName:%4, packageId:%5")
            .arg(mode, QString::number(curtCourseId()), context->startData["unit_name"].toText(),
                 package["name"].toText(), package["id"].toText());
    return context;
}
