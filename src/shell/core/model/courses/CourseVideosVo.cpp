/*
 * Reads the parallel video lists of a course, keeps their indexes in step and finds the video that
 * belongs to a unit.
 */
#include "shell/core/model/courses/CourseVideosVo.h"

#include "runtime/base/Texts.h"

CourseVideosVo::CourseVideosVo(const QString& id, const QString& nameOfCourse,
                               const rt::Value& videos)
    : mv(rt::toTexts(videos["mv"])),
      name(rt::toTexts(videos["name"])),
      naviKeys(rt::toTexts(videos["navi_key"])),
      courseId(id),
      courseName(nameOfCourse),
      mode(videos["mode"].toInt()),
      position(videos["position"].toInt()) {
    // An index of one list is used in the others.
    name.resize(mv.size());
    // mid shortens but does not pad: an empty key would be contained in every navigation name and
    // match any unit.
    naviKeys = naviKeys.mid(0, mv.size());
}

int CourseVideosVo::getMvIndexByNaviName(const QString& naviName) const {
    if (naviName.isEmpty()) return -1;
    for (int i = 0; i < naviKeys.size(); ++i)
        if (naviName.contains(naviKeys[i])) return i;
    return -1;
}
