/*
 * Finds the handler for a request in a table of methods and paths, runs it and wraps its Answer in
 * the JSON envelope. Open calls run at once; pupil calls first need a request token that leads to
 * a session and a pupil. Failures of routing, sign-in and the handlers themselves become refusals
 * with an error code, which the client reads from the body. serves tells beforehand which paths
 * belong here.
 */
#include "schoolserver/server/StudentApi.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "schoolserver/server/Grades.h"
#include "schoolserver/server/calls/AccountCalls.h"
#include "schoolserver/server/calls/ClazzCalls.h"
#include "schoolserver/server/calls/CourseCalls.h"
#include "schoolserver/server/calls/ExerciseCalls.h"
#include "schoolserver/server/calls/HomeworkCalls.h"
#include "schoolserver/server/calls/LibraryCalls.h"
#include "schoolserver/server/calls/RegisterCalls.h"

#include <variant>

namespace school {

namespace {

const rt::Logger log("school");

const QString apiPath = "/apis/dorvihub_student";

namespace code {
// They go out as "error_code". A client can tell by them whether its token has lapsed ("002") or
// another tablet has taken over the login ("003").
const char* const serverError = "server_error";
const char* const sessionTimeOut = "002";
const char* const kickedAway = "003";
const char* const routeError = "004";
}  // namespace code

/// Anybody may make the first kind of call, a signed-in pupil the second.
using OpenCall = Answer (*)(const Call&);
using PupilCall = Answer (*)(const Call&, Pupil&);

// The handler's signature alone decides which kind of call it is: one that takes a Pupil& lands in
// the second alternative and cannot run without a signed-in pupil.
struct Route {
    const char* method;
    const char* path;
    std::variant<OpenCall, PupilCall> run;
};

// Paths stand without the API's prefix, except for the last two, which are served from the root. A
// new root path must be added to serves as well.
const Route routes[] = {
    {"POST", "/login", login},
    {"GET", "/login_by_token", loginByToken},
    {"GET", "/init_guest", initGuest},
    {"POST", "/get_avatar_info_by_mobile", getAvatarInfoByMobile},
    {"POST", "/login_by_mobile", loginByMobile},
    {"POST", "/get_avatar_info_by_zel_oauth", getAvatarInfoByOauth},
    {"POST", "/login_by_zel_oauth", loginByOauth},
    {"GET", "/login_info_all_in_one", loginInfoAllInOne},
    {"GET", "/avatar", avatar},
    {"POST", "/avatar_edit", avatarEdit},
    {"GET", "/ip2location", ipToLocation},
    {"GET", "/hold_on", holdOn},
    {"POST", "/upload_client_id", uploadClientId},
    {"GET", "/get_login_token", getLoginToken},
    {"GET", "/get_access_token", getAccessToken},
    {"GET", "/generate_qm_login_token", generateReportToken},
    {"GET", "/generate_upload_token", generateUploadToken},
    {"POST", "/customer_feedback", customerFeedback},

    {"GET", "/register_token", registerToken},
    {"GET", "/register_code_image", registerCodeImage},
    {"POST", "/verify_name", verifyName},
    {"POST", "/register", registerPupil},
    {"POST", "/register_by_guest", registerByGuest},
    {"POST", "/init_avatar", initAvatar},

    {"GET", "/clazz_list", clazzList},
    {"GET", "/get_clazz_info", getClazzInfo},
    {"POST", "/join_clazz", joinClazz},
    {"POST", "/quit_clazz", quitClazz},
    {"GET", "/get_last_invite_message", getLastInviteMessage},

    {"GET", "/course_list", courseList},
    {"POST", "/add_course", addCourse},
    {"POST", "/remove_course", removeCourse},
    {"GET", "/course_info", courseInfo},
    {"POST", "/unit_list", unitList},
    {"POST", "/package_list", packageList},
    {"POST", "/unit_package_info", unitPackageInfo},
    {"POST", "/package_bin_resource_list", packageBinResourceList},

    {"GET", "/homework_course_list", homeworkCourseList},
    {"GET", "/get_daily_homework_finished", getDailyHomeworkFinished},
    {"GET", "/homework_list", allHomeworkList},
    {"GET", "/all_homework_list", allHomeworkList},
    {"GET", "/homework_package_list", homeworkPackageList},
    {"GET", "/gain_homework_reward", gainHomeworkReward},
    {"GET", "/homework_rewards_list", homeworkRewardsList},
    {"POST", "/check_new_study_report", checkNewStudyReport},

    {"POST", "/exercise_list", exerciseList},
    {"POST", "/dev_package_list", devPackageList},
    {"POST", "/dev_exercise_list", devExerciseList},
    {"POST", "/commit_exercise_results", commitExerciseResults},
    {"POST", "/commit_homework_results", commitHomeworkResults},
    {"POST", "/commit_error_exercise", commitErrorExercise},
    {"POST", "/commit_subjective_exercise", commitSubjectiveExercise},
    {"GET", "/get_all_error_info", getAllErrorInfo},
    {"GET", "/get_unit_error_info", getUnitErrorInfo},
    {"GET", "/get_current_course_error_bank", getCurrentCourseErrorBank},
    {"GET", "/get_error_exercises", getErrorExercises},

    {"GET", "/library_book_list", libraryBookList},
    {"GET", "/library_book_json", libraryBookJson},
    {"POST", "/commit_library_result", commitLibraryResult},
    {"GET", "/preview_library_result", previewLibraryResult},
    {"GET", "/share_library_result", shareLibraryResult},
    {"POST", "/parse_qrcode", parseQrcode},
    {"GET", "/library/preview_library_result", previewVideo},
    {"POST", "/qm/ugc/upload", uploadWork},
};

// "/apis/dorvihub_student/login" is looked up as "/login", while "/qm/ugc/upload" is compared
// whole. The method must fit too, so a GET of "/login" finds nothing.
const Route* findRoute(const Request& request) {
    const bool isApi = request.path.startsWith(apiPath + "/");
    // Cuts the prefix but leaves the slash after it, with which the paths in the table begin.
    const QString path = isApi ? request.path.mid(apiPath.size()) : request.path;
    for (const Route& route : routes)
        if (path == QLatin1String(route.path) && request.method == route.method) return &route;
    return nullptr;
}

// The order matters: a picture goes out bare, without envelope, cookie or onArrival, and a refusal
// carries only its reason and code.
Reply reply(const Answer& answer) {
    if (!answer.png.isEmpty()) return {.type = "image/png", .body = answer.png};
    if (answer.isRefusal) return refusalReply(answer.info.text(), answer.errorCode);
    const rt::Value envelope = rt::Value::object({{"status", true}, {"info", answer.info}});
    return {.body = envelope.toJson(), .cookie = answer.cookie, .onArrival = answer.onArrival};
}

}  // namespace

// Leaves the HTTP status at the default of Reply, so the failure shows only in the body, as in
// {"status": false, "info": "…", "error_code": "002"}. Without a code the field is left out.
Reply refusalReply(const QString& reason, const QString& errorCode) {
    rt::Value envelope = rt::Value::object({{"status", false}, {"info", reason}});
    if (!errorCode.isEmpty()) envelope.set("error_code", errorCode);
    return {.body = envelope.toJson()};
}

bool StudentApi::serves(const QString& path) {
    return path.startsWith(apiPath + "/") || path == "/library/preview_library_result" ||
           path == "/qm/ugc/upload";
}

Reply StudentApi::answer(const Request& request) {
    const Route* route = findRoute(request);
    // Also reached when the path is known but the method is not the route's.
    if (!route) return refusalReply("没有这个接口", code::routeError);

    const Call call{_school,           _files,      _films,        request.fields,
                    request.baseUrl(), _contentUrl, request.cookie};
    try {
        // Returns before any token is looked at, so open calls work without a session.
        if (const OpenCall* open = std::get_if<OpenCall>(&route->run)) return reply((*open)(call));

        const Session* session = _school.sessions.withRequestToken(call.text("request_token"));
        // A kicked-away session still has its token and is found; asked first, so that the pupil
        // learns of the other login instead of a plain timeout.
        if (session && session->isKickedAway)
            return refusalReply("帐号在别的地方登录了", code::kickedAway);
        // A session whose pupil cannot be found is treated like a lapsed token.
        Pupil* pupil = session ? _school.pupil(session->passportId) : nullptr;
        if (!pupil) return refusalReply("登录失效了", code::sessionTimeOut);
        // Runs before the handler, so that the call already works on the pupil as this leaves her.
        markSentAnswers(*pupil, _school.now());
        Answer answer = std::get<PupilCall>(route->run)(call, *pupil);
        // The callback runs after this method has returned, perhaps after a delay. It therefore
        // holds copies of the handler's callback and of the pupil's id, not the pointer to the
        // pupil, and it needs this object to be alive still.
        if (const auto forget = answer.onArrival)
            answer.onArrival = [this, forget, id = pupil->passportId] {
                forget();
                // This call has been saved before; the next save must look at her again.
                _school.pupil(id);
            };
        return reply(answer);
    } catch (const rt::Error& error) {
        // The details stay in the log; the client gets a general text.
        log.error("{0}: {1}", {request.path, error.message()});
        return refusalReply("服务器出错了", code::serverError);
    }
}

}  // namespace school
