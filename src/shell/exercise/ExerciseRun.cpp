/*
 * Turns a chosen package into two records: the list state that leads back to it, and the context
 * that starts the player. The list state is written first and then handed to context(), which
 * stores it for the return. Both depend on the mode, because a homework record and a course unit
 * keep their names and ids under different keys.
 */
#include "shell/exercise/ExerciseRun.h"

#include "shell/core/Shortcuts.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/exercise/ExerciseListMdt.h"
#include "shell/subapp/LearningsStart.h"

using rt::Value;
using List = ExerciseListMdt;

bool ExerciseRun::isHomework() const {
    return mode == List::MODE_HOMEWORK;
}

void ExerciseRun::writeListState(Value& state) const {
    state.set(List::INIT_INDEX, 0);
    state.set(List::PACKAGE_ID, package["id"]);
    state.set(List::SUBAPP_RETURN, true);
    state.set(List::MODE, mode);
    state.set(List::IS_HOMEWORK_RECOMMEND, isRecommended);
    // A course unit gives its own id as unit_id. A homework record has both: with id 7 and unit_id
    // 3, the state gets id 7 and unit_id 3, whereas a course unit with id 3 sets just unit_id 3.
    if (!isHomework()) return state.set(List::UNIT_ID, unit["id"]);
    for (const char* key : {"score", "id", "unit_id", "homework_id"})
        state.set(key, unit[key]);
}

SubAppContext::Ptr ExerciseRun::context(const Value& listState) const {
    const auto context =
        learningsContext(package, unit[isHomework() ? "unit" : "name"], List::NAME, mode);
    Value& data = context->startData;
    data.set("unit_sub_name", unit[isHomework() ? "unit_sub_name" : "sub_name"]);
    data.set("segamentation_ready", unit["segamentation_ready"]);
    data.set("package_id", package["id"]);
    data.set("canUploadSubjective",
             facade().proxy<ClassesProxy>()->supportSubjectiveUpload(curtCourseId()));
    context->recoverData.set("initData", listState);
    context->recoverData.set("packageId", package["id"]);
    // Reads unit_name back from the start data, so it has to follow learningsContext().
    context->description =
        QString("%1, courseId:%2, unitName:%3, packageName:%4, packageId:%5")
            .arg(mode, QString::number(curtCourseId()), context->startData["unit_name"].toText(),
                 package["name"].toText(), package["id"].toText());
    return context;
}
