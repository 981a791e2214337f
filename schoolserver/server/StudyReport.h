#pragma once

#include "schoolserver/server/Http.h"
#include "schoolserver/server/School.h"

namespace school {

bool isStudyReport(const Request& request);

/// What a teacher has marked, for the parents of the pupil who got the "login_token".
Reply studyReport(const Request& request, School& school);

}  // namespace school
