#pragma once

#include "runtime/facade/Facade.h"
#include "runtime/net/FileLoader.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <QByteArray>
#include <QString>

#include <map>
#include <memory>

/// Fetches plain files from the content hosts. The last copy of each stays in memory.
class StaticFileRequestProxy : public rt::Proxy {
public:
    static inline const QString NAME = "static_file_request_proxy";
    static inline const QString ERROR_LOAD_FAIL = "file_load_error!";
    static inline const QString ERROR_LOAD_LOCAL_TIME_OUT = "file_load_local_time_out!";

    struct Options {
        bool isText = true;  // else the callback gets rt::Bytes
        bool useCache = false;
        int timeOut = 25000;  // ms
        /// The time measurement that is told of the use of a kept copy.
        QString profileName = {};
    };

    StaticFileRequestProxy() : Proxy(NAME) {}

    void sendFileRequest(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
                         const Options& options);
    void sendFileRequest(const QString& url, const OnSuccess& onSuccess,
                         const OnFail& onFail = {}) {
        sendFileRequest(url, onSuccess, onFail, {});
    }
    void cleanFileCache(const QString& url) { _files.erase(url); }

private:
    void load(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
              const Options& options);
    void logEnd(const QString& url, const QString& errorType = {}) const;

    std::map<QString, QByteArray> _files;
    std::map<int, std::unique_ptr<rt::FileLoader>> _loaders;
    int _lastLoader = 0;
};
