#pragma once

#include "shell/core/model/service/KidoraErrorEvent.h"

#include <QString>

#include <memory>

/// For whom the student API takes what the app sends.
struct ServerSession {
    QString passportId;
    QString requestToken;
};

/// One call to a server, and who waits for its answer.
struct RequestVo {
    using Ptr = std::unique_ptr<RequestVo>;

    static inline const QString GET = "GET";
    static inline const QString POST = "POST";
    static constexpr int MAX_RETRY_TIMES = 2;
    static constexpr int DEFAULT_TIMEOUT = 25000;  // ms

    struct Options {
        bool withToken = true;
        int timeout = DEFAULT_TIMEOUT;
        /// A failure of the transport is neither tried again nor shown.
        bool ignoreFailed = false;
    };

    QString method;
    QString url;     // of a GET without its query
    rt::Value data;  // the query of a GET, the body of a POST
    OnSuccess onSuccess;
    OnFail onFail;
    Options options = {};
    ServerSession session = {};  // of the pupil who made it
    bool isAwaited = true;       // else she is told of no failure
    int retryTimes = 0;
    qint64 sentAt = 0;  // run time

    /// The address without its query.
    QString apiName() const { return url.section('?', 0, 0); }
};
