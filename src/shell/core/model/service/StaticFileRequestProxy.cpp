#include "shell/core/model/service/StaticFileRequestProxy.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/utils/ProfileUtil.h"

using rt::Value;

namespace {

const rt::Logger logger("StaticFileRequestProxy");

Value contentOf(const QByteArray& bytes, bool isText) {
    if (isText) return QString::fromUtf8(bytes);
    return std::make_shared<rt::Bytes>(bytes);
}

}  // namespace

void StaticFileRequestProxy::sendFileRequest(const QString& url, const OnSuccess& onSuccess,
                                             const OnFail& onFail, const Options& options) {
    ProfileUtil::addStaticFile(url);
    const auto kept = _files.find(url);
    const bool isKept = options.useCache && kept != _files.end();
    if (!isKept) return load(url, onSuccess, onFail, options);

    logger.debug("load static file from cache: " + url);
    ProfileUtil::addUseCacheCount(options.profileName.isEmpty() ? url : options.profileName);
    if (onSuccess) onSuccess(contentOf(kept->second, options.isText));
    logEnd(url);
}

/// Ends the time measurement of the file. Without an error type the file came.
void StaticFileRequestProxy::logEnd(const QString& url, const QString& errorType) const {
    const bool isSuccess = errorType.isNull();
    logger.debug((isSuccess ? "load static file success : " : "load static file error : ") + url);
    Value record = ProfileUtil::getStaticFileProfileData(url);
    ProfileUtil::removeStaticFile(url);
    record.set("success", isSuccess);
    record.set(ProfileConst::STATIC_FILE, true);
    if (!isSuccess) {
        record.set("error_code", errorType);
        record.set("error", errorType);
    }
    if (const auto log = facade().proxy<LogStashProxy>())
        log->logProfile(ProfileConst::SERVICE_REQUEST, record["cost"].toNumber(), record);
}

void StaticFileRequestProxy::load(const QString& url, const OnSuccess& onSuccess,
                                  const OnFail& onFail, const Options& options) {
    logger.debug("start load static file from: " + url);
    cleanFileCache(url);
    const int id = ++_lastLoader;
    const auto& loader = _loaders[id] = std::make_unique<rt::FileLoader>();

    const auto fail = [=, this](const QString& reason) {
        _loaders.erase(id);
        const auto failure = std::make_shared<KidoraErrorEvent>(reason);
        failure->source = url;
        if (onFail) onFail(failure);
        logEnd(url, reason);
    };
    const auto timer =
        rt::clock().after(options.timeOut, _life, [fail] { fail(ERROR_LOAD_LOCAL_TIME_OUT); });
    loader->onFail = [=](const rt::HttpFailure& failure) {
        rt::clock().cancel(timer);
        // The loader has less patience with a silent server.
        const bool isTooLate = failure.kind == rt::HttpFailure::Kind::Timeout;
        fail(isTooLate ? ERROR_LOAD_LOCAL_TIME_OUT : ERROR_LOAD_FAIL);
    };
    loader->onComplete = [=, this, isText = options.isText](const QByteArray& content) {
        rt::clock().cancel(timer);
        _loaders.erase(id);
        _files[url] = content;
        if (onSuccess) onSuccess(contentOf(content, isText));
        logEnd(url);
    };
    loader->load(url, options.useCache);
}
