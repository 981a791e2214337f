/*
 * Serves the school on two ports of the local host, one for HTTP and one for HTTPS, with one
 * handler for both. Requests to the control paths set faults or list what was asked. Any other
 * request is noted and matched with the faults; then a fault's own reply, the speech service or
 * answer() provides the reply. The fault goes to the web server together with that reply. The
 * student API comes first in answer(), and the school is saved after it.
 */
#include "schoolserver/server/SchoolServer.h"

#include "runtime/base/Error.h"
#include "schoolserver/server/AuthorizePages.h"
#include "schoolserver/server/SharePage.h"
#include "schoolserver/server/SpeechService.h"
#include "schoolserver/server/StudyReport.h"
#include "schoolserver/server/WorkFilms.h"

#include <QHostAddress>
#include <QJsonDocument>
#include <QRegularExpression>

namespace school {

namespace {

// Beyond this the oldest request is dropped, so a long run does not fill the memory.
const size_t maxRequests = 1000;
const QString faultsPath = "/control/faults";
const QString requestsPath = "/control/requests";

// Returns the port that was really taken; 0 from the web server means that it got none.
quint16 listen(WebServer& web, quint16 port) {
    const quint16 taken = web.listen(QHostAddress::LocalHost, port);
    if (!taken) throw rt::Error("port " + QString::number(port) + " is taken");
    return taken;
}

// A fault with none of these, such as a mere delay, leaves the reply to the usual path and only
// travels along with it.
bool isOwnReply(const Fault& fault) {
    return fault.status || fault.body || !fault.refusal.isEmpty() || !fault.errorCode.isEmpty();
}

bool isJson(const QString& body) {
    return !QJsonDocument::fromJson(body.toUtf8()).isNull();
}

Reply replyOf(const Fault& fault) {
    // A body comes before a mere status, and a status before a refusal. A body that is set but
    // empty counts too; without a status it goes out with 200.
    if (fault.body)
        return {.status = fault.status ? fault.status : 200,
                .type = isJson(*fault.body) ? "application/json" : "text/html",
                .body = fault.body->toUtf8()};
    if (fault.status) return {.status = fault.status, .type = "text/plain"};
    return refusalReply(fault.refusal, fault.errorCode);
}

/// A take that is not to be kept must not live on in the list of requests.
Request withoutRecordings(Request request) {
    if (!request.fields.has("recordings")) return request;
    // Cloned first, so that the request still to be answered keeps its recordings while the noted
    // one gets only their number.
    request.fields = request.fields.clone();
    request.fields.set("recordings", request.fields["recordings"].size());
    return request;
}

/// Cuts out "bytes=10-19", "bytes=10-" or the last "bytes=-10"; any other range gets the whole.
Reply inRange(Reply reply, const QString& range) {
    // The lookahead refuses "bytes=-", which names neither end. At most 18 digits keep each number
    // within a qint64.
    static const QRegularExpression form("^bytes=(?!-$)(\\d{0,18})-(\\d{0,18})$");
    const QRegularExpressionMatch match = form.match(range);
    if (!match.hasMatch()) return reply;
    const qint64 size = reply.body.size();
    // Both ends are inclusive. Of 100 bytes, "bytes=10-" gives 10 to 99, "bytes=-10" gives 90 to
    // 99, and "bytes=10-500" ends at 99. "bytes=-500" begins at 0 and gives them all.
    qint64 first = match.captured(1).toLongLong(), last = size - 1;
    if (match.captured(1).isEmpty())
        first = std::max<qint64>(0, size - match.captured(2).toLongLong());
    else if (!match.captured(2).isEmpty())
        last = std::min(last, match.captured(2).toLongLong());
    // "bytes=100-" of 100 bytes has first 100 and last 99, so nothing is left to send; the reply
    // names the size instead. "bytes=20-10" and any matching range of an empty body end here too.
    if (first > last) return {.status = 416, .range = QString("bytes */%1").arg(size)};
    reply.status = 206;
    reply.body = reply.body.mid(first, last - first + 1);
    reply.range = QString("bytes %1-%2/%3").arg(first).arg(last).arg(size);
    return reply;
}

rt::Value describe(const Request& request) {
    return rt::Value::object({{"method", QString::fromLatin1(request.method)},
                              {"path", request.path},
                              {"fields", request.fields},
                              {"is_secure", request.isSecure}});
}

}  // namespace

SchoolServer::SchoolServer(const Options& options) {
    // Files and certificates need a place on disk even when no folder is given, so they get a
    // temporary one.
    const QString folder = options.folder.isEmpty() ? _temporary.path() : options.folder;
    _certificates = options.certificates.certificate.isEmpty()
                        ? Certificates::inFolder(folder + "/certificates")
                        : options.certificates;
    // Read once for the whole process. Each School gets a copy, so changing one school's
    // curriculum does not touch the next.
    static const Curriculum lessons = Curriculum::of(readJson(SCHOOL_CURRICULUM));
    // Gets the folder from the options, not the temporary one: when it is empty, the school keeps
    // its changes in memory only.
    _school = std::make_unique<School>(lessons, SCHOOL_DATA, options.folder);
    _files = std::make_unique<Files>(SCHOOL_FILES, folder + "/files");
    _films = std::make_unique<WorkFilms>(*_files);
    _speech = std::make_unique<SpeechService>(*_school, *_files);
    _web = std::make_unique<WebServer>(std::bind_front(&SchoolServer::handle, this),
                                       [this] { return _school->now(); });
    // The order matters: this port is opened before sslSetup() and speaks plain HTTP, the next one
    // after it and speaks HTTPS.
    _httpPort = listen(*_web, options.httpPort);
    _web->sslSetup(_certificates.configuration());
    _httpsPort = listen(*_web, options.httpsPort);
    // Has to wait for the HTTP port, which httpUrl() puts into the address.
    _api = std::make_unique<StudentApi>(*_school, *_files, *_films, httpUrl());
}

// Defined here, where the types behind the unique_ptr members are complete.
SchoolServer::~SchoolServer() = default;

QString SchoolServer::httpUrl(const QString& path) const {
    return "http://127.0.0.1:" + QString::number(_httpPort) + path;
}

QString SchoolServer::httpsUrl(const QString& path) const {
    return "https://127.0.0.1:" + QString::number(_httpsPort) + path;
}

// The addresses contain the ports that were really taken, so they hold for this server object
// only. The "{0}", "{1}" and "{2}" in the redirect address go out unfilled.
rt::Value SchoolServer::environment() const {
    return rt::Value::object({
        {"serverHost", "127.0.0.1"},
        {"remoteCfgBaseUrl", httpUrl("/config")},
        {"baseURL", httpUrl("/app/dorvi/")},
        {"accountBaseURL", httpsUrl("/")},
        {"networkStatusURL", httpUrl("/")},
        {"serviceBaseUrl", httpsUrl("/apis/dorvihub_student")},
        {"serviceHttpsBaseUrl", httpsUrl("/apis/dorvihub_student")},
        {"dlcBaseUrl", httpUrl("/resources/package-output/")},
        {"libraryDlcBaseUrl", httpUrl("/resources/library-package-output/")},
        {"libraryBaseUrl", httpUrl("/app/dorvi/library/")},
        {"courseBaseUrl", httpUrl("/app/dorvi/course/")},
        {"catagoryBaseUrl", httpUrl("/app/dorvi/category/")},
        {"thirdPartyBaseUrl", httpUrl("/app/dorvi/third_party/")},
        {"modulesBaseUrl", httpUrl("/app/dorvi/modules/")},
        {"staticDataBaseUrl", httpUrl("/global/")},
        {"appServerRedirectUrl",
         httpsUrl("/apis/dorvihub/app_redirect?platform={0}&app={1}&method={2}")},
        {"uploadBaseUrl", httpsUrl()},
        {"apiTestSpeechUrl", httpUrl()},
        {"ugcassetBaseUrl", httpUrl("/ugcasset/")},
        {"logCollectorUrl", httpsUrl()},
        {"analyticsUrl", httpsUrl("/analytics")},
        {"qqBaseUrl", httpsUrl()},
        {"weiboBaseUrl", httpsUrl()},
        {"weiboMobileBaseUrl", httpUrl()},
        {"parentSiteBaseUrl", httpUrl()},
        {"apiTestUrl", httpUrl("/static/courseware/help/dorviApiTest/index.html")},
    });
}

// Replaces an older fault of the same path, together with what was left of its count.
void SchoolServer::setFault(const QString& path, const Fault& fault) {
    _faults[path] = fault;
}

// Matches the end of the path, so "/login" finds it under any prefix. The copies come oldest
// first.
std::vector<Request> SchoolServer::requests(const QString& path) const {
    std::vector<Request> found;
    std::ranges::copy_if(_requests, std::back_inserter(found),
                         [&](const Request& request) { return request.path.endsWith(path); });
    return found;
}

// The longest matching end wins: with faults for "/login" and "/student/login", a request to
// "/apis/student/login" gets the second.
Fault SchoolServer::takeFault(const Request& request) {
    auto hit = _faults.end();
    for (auto it = _faults.begin(); it != _faults.end(); ++it) {
        const bool isLonger = hit == _faults.end() || it->first.size() > hit->first.size();
        if (request.path.endsWith(it->first) && isLonger) hit = it;
    }
    if (hit == _faults.end()) return {};
    // Copied before counting, because the last use erases the entry. With times at 2 the second
    // request removes it; at 0 nothing is counted and the fault stays until it is taken away.
    const Fault fault = hit->second;
    if (fault.times > 0 && --hit->second.times == 0) _faults.erase(hit);
    // Comes after the map is settled, so the callback may set or clear faults itself.
    if (onFault) onFault(request, fault);
    return fault;
}

void SchoolServer::handle(const Request& request, const WebServer::Respond& respond) {
    // Answered before anything is noted or matched, so control requests do not show up in the list
    // and no fault can block them.
    if (request.path == faultsPath || request.path == requestsPath)
        return respond({control(request), {}});
    const Request noted = withoutRecordings(request);
    _requests.push_back(noted);
    if (_requests.size() > maxRequests) _requests.pop_front();

    const Fault fault = takeFault(noted);
    // Holds copies of all that it needs apart from the server, so it may also be called after
    // handle() has returned.
    const auto finish = [this, noted, fault, respond](const Reply& reply) {
        if (onAnswer) onAnswer(noted, reply.status);
        respond({reply, fault});
    };
    // Such a fault keeps the request from the school altogether: nothing is graded or saved.
    if (isOwnReply(fault))
        finish(replyOf(fault));
    else if (SpeechService::serves(request))
        _speech->answer(request, finish);
    else
        finish(answer(request));
}

Reply SchoolServer::answer(const Request& request) {
    if (StudentApi::serves(request.path)) {
        const Reply reply = _api->answer(request);
        // Saved before the reply is handed back, because a tablet forgets an answer once the
        // school has it.
        _school->save();
        return reply;
    }
    if (const auto page = authorizePage(request, *_school, httpUrl())) return *page;
    if (isSharePage(request)) return sharePage(request, *_school, *_films);
    if (isStudyReport(request)) return studyReport(request, *_school);
    // Takes whatever GET is left, so the pages above have to be asked first.
    if (request.method == "GET") return readFile(request);
    if (request.path.endsWith("/data_array")) return collectLogs(request);
    if (request.path == "/analytics") return {};
    return {.status = 404};
}

// A wrong token gets 403, and a body that is not a list gets 400. The entries themselves are not
// kept.
Reply SchoolServer::collectLogs(const Request& request) {
    const bool isOurs = request.path == "/1/" + _school->collectorToken() + "/data_array";
    if (!isOurs) return {.status = 403};
    return {.status = request.fields.isList() ? 200 : 400};
}

Reply SchoolServer::readFile(const Request& request) const {
    const std::optional<QByteArray> content = _files->read(request.path);
    if (!content) return {.status = 404, .type = "text/plain"};
    // Without a range that inRange() understands, the whole file goes out.
    return inRange({.type = Files::contentType(request.path), .body = *content}, request.range);
}

/// POST /control/faults {"path": "/login", "delay": 3000, …} sets a fault, with a path alone takes
/// it away, with nothing all of them. GET /control/requests lists what was asked.
Reply SchoolServer::control(const Request& request) {
    if (request.path == requestsPath) {
        rt::Value list = rt::Value::list();
        // An empty path is the end of any path, so it lists all that is noted.
        for (const Request& asked : requests(request.fields["path"].text()))
            list.append(describe(asked));
        return {.body = list.toJson(true)};
    }
    const QString path = request.fields["path"].text();
    // Taking away needs the very path that the fault was set with, though requests match by their
    // end. A path without a fault changes nothing.
    if (path.isEmpty())
        clearFaults();
    else if (request.fields.size() == 1)
        _faults.erase(path);
    else
        setFault(path, fromValue<Fault>(request.fields));
    return {.body = "{}"};
}

}  // namespace school
