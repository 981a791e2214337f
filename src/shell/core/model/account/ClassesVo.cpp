/*
 * Reads a class from the server's JSON and words its dates for display.
 */
#include "shell/core/model/account/ClassesVo.h"

#include "clientlib/utils/StringUtils.h"

// The id and code pass through 64 bits, as an unsigned value such as 3000000000 would not fit an
// int. The initialisers keep the order of the fields' declaration, which is the order they run in.
ClassesVo::ClassesVo(const rt::Value& json)
    : id(unsigned(json["id"].toInt64())),
      code(unsigned(json["code"].toInt64())),
      isPublic(json["is_public"].toFlag()),
      startTime(StringUtils::dateParse(json["start_time"].text())),
      endTime(StringUtils::dateParse(json["end_time"].text())),
      schoolName(json["school"]["name"].text()),
      schoolId(json["school"]["id"].toInt()),
      schoolCode(json["school"]["ldname"].text()),
      className(json["name"].text()),
      state(json["state"].toInt()),
      teachers(json["teachers"]),
      course(json["course"]) {}

QString ClassesVo::startTimeStr() const {
    return StringUtils::formatDateCnStr(startTime);
}

QString ClassesVo::endTimeStr() const {
    return StringUtils::formatDateCnStr(endTime);
}
