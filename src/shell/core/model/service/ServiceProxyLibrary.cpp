#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/utils/DataUtil.h"

// The calls about the library, uploads, QR codes and feedback, and files on the content hosts.

using rt::Value;

namespace {

const rt::Logger logger("ServiceProxy");

constexpr int previewRepeats = 4;
constexpr qint64 previewInterval = 5000;  // ms

}  // namespace

void ServiceProxy::getLibraryBookList(const OnSuccess& onSuccess, const OnFail& onFail) {
    getKept(API_URL_BASE + "/library_book_list", {}, onSuccess, onFail);
}

void ServiceProxy::getLibraryBookJson(int bookId, const OnSuccess& onSuccess,
                                      const OnFail& onFail) {
    getKept(API_URL_BASE + "/library_book_json", Value::object({{"book_id", bookId}}), onSuccess,
            onFail);
}

void ServiceProxy::dirtyLibraryBookList() {
    dirtyCalls({"/library_book_list"});
}

void ServiceProxy::dirtyLibraryBookJsonCache(int bookId) {
    dirtyCall("/library_book_json", Value::object({{"book_id", bookId}}));
}

void ServiceProxy::commitLibraryResult(const Value& body, const OnSuccess& onSuccess,
                                       const OnFail& onFail) {
    const auto makeStale = [this, bookId = body["book_id"].toInt()] {
        dirtyLibraryBookJsonCache(bookId);
        dirtyLibraryBookList();
    };
    commit("/commit_library_result", body, makeStale, onSuccess, onFail);
}

void ServiceProxy::previewLibraryResult(const Value& queryMap, const OnSuccess& onSuccess,
                                        const OnFail& onFail) {
    get(API_URL_BASE + "/preview_library_result", queryMap, onSuccess, onFail);
}

void ServiceProxy::shareLibraryResult(const Value& queryMap, const OnSuccess& onSuccess,
                                      const OnFail& onFail) {
    get(API_URL_BASE + "/share_library_result", queryMap, onSuccess, onFail);
}

void ServiceProxy::getPreviewLibraryResult(const Value& queryMap, const OnSuccess& onSuccess,
                                           const OnFail& onFail) {
    const auto ask = [=, this](const QString& accessToken) {
        Value query = queryMap;
        query.set("access_token", accessToken);
        askForPreview(query, previewRepeats, onSuccess, onFail);
    };
    generateAccessToken(ask, onFail, true);
}

/// The video of a pupil's work takes a while to make.
void ServiceProxy::askForPreview(const Value& query, int repeatsLeft, const OnSuccess& onSuccess,
                                 const OnFail& onFail) {
    enum State { BeingMade = 1, Ready = 2 };
    const QString url = UPLOAD_BASE_URL + "/library/preview_library_result";
    const auto answered = [=, this](const Value& answer) {
        const int state = answer["state"].toInt();
        if (state == Ready) {
            if (onSuccess) onSuccess(answer);
            return;
        }
        if (state != BeingMade) return failWith(onFail, "no_url", url);
        if (repeatsLeft == 0) return failWith(onFail, "timeout", url);
        rt::clock().after(previewInterval, _life,
                          [=, this] { askForPreview(query, repeatsLeft - 1, onSuccess, onFail); });
    };
    get(url, query, answered, onFail, {.timeout = 10'000});
}

void ServiceProxy::generateUploadToken(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/generate_upload_token", {}, onSuccess, onFail);
}

void ServiceProxy::uploadUGC(const Value& body, const OnSuccess& onSuccess, const OnFail& onFail) {
    post(UPLOAD_URL(), body, onSuccess, onFail, {.timeout = 60'000});
}

void ServiceProxy::parseQrcode(const QString& code, const QString& type, const OnSuccess& onSuccess,
                               const OnFail& onFail) {
    Value fields = Value::object({{"qrcode", DataUtil::encodeURI(code)}});
    if (!type.isNull()) fields.set("type", type);
    post(API_URL_BASE + "/parse_qrcode", fields, onSuccess, onFail);
}

void ServiceProxy::sendCustomerFeedback(const Value& feedback, const OnSuccess& onSuccess,
                                        const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/customer_feedback", feedback, onSuccess, onFail,
         {.withToken = false});
}

void ServiceProxy::sendFileRequest(const QString& url, const OnSuccess& onSuccess,
                                   const OnFail& onFail,
                                   const StaticFileRequestProxy::Options& options) {
    const auto files = facade().proxy<StaticFileRequestProxy>();
    if (files) files->sendFileRequest(url, onSuccess, onFail, options);
}

void ServiceProxy::checkNewAppVersion(const OnSuccess& onSuccess, const OnFail& onFail) {
    const auto env = facade().proxy<EnvProxy>();
    const QString baseUrl = env ? env->baseURL() : QString();
    if (baseUrl.isEmpty()) {
        logger.error("no baseURL!!");
        return failWith(onFail, "no baseURL!!", {});
    }
    sendFileRequest(baseUrl + "vorizeviz_android.version.txt", onSuccess, onFail,
                    {.timeOut = 5000});
}

void ServiceProxy::checkContentUpdate(const OnSuccess& onSuccess, const OnFail& onFail) {
    const auto env = facade().proxy<EnvProxy>();
    const QString baseUrl = env ? env->courseBaseUrl() : QString();
    sendFileRequest(baseUrl + "vorizeviz_all_in_one.md5.json", onSuccess, onFail);
}

void ServiceProxy::getTemplateInfo(const OnSuccess& onSuccess, const OnFail& onFail,
                                   const QString& profileName) {
    sendFileRequest(API_URL_CFG_BASE + "/auto_generate/template_extra.json", onSuccess, onFail,
                    {.useCache = true, .profileName = profileName});
}

void ServiceProxy::getMvInfo(const QString& courseType, const OnSuccess& onSuccess,
                             const OnFail& onFail) {
    sendFileRequest(API_URL_COURSE_BASE + courseType + ".mv.conf", onSuccess, onFail);
}
