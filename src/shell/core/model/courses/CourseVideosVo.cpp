#include "shell/core/model/courses/CourseVideosVo.h"

namespace {

QStringList textsOf(const rt::Value& list) {
    QStringList texts;
    for (const rt::Value& item : list.items())
        texts += item.toText();
    return texts;
}

}  // namespace

CourseVideosVo::CourseVideosVo(const QString& id, const QString& nameOfCourse,
                               const rt::Value& videos)
    : mv(textsOf(videos["mv"])),
      name(textsOf(videos["name"])),
      naviKeys(textsOf(videos["navi_key"])),
      courseId(id),
      courseName(nameOfCourse),
      mode(videos["mode"].toInt()),
      position(videos["position"].toInt()) {
    // An index of one list is used in the others.
    name.resize(mv.size());
    naviKeys = naviKeys.mid(0, mv.size());
}

int CourseVideosVo::getMvIndexByNaviName(const QString& naviName) const {
    if (naviName.isEmpty()) return -1;
    for (int i = 0; i < naviKeys.size(); ++i)
        if (naviName.contains(naviKeys[i])) return i;
    return -1;
}
