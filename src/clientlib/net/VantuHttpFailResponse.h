#pragma once

#include "clientlib/net/ErrorEvent.h"
#include "runtime/net/HttpClient.h"

#include <QString>

#include <optional>

/// A failure in plain words, for callers that only show or log it.
struct VantuHttpFailResponse {
    QString code = "unknown";  // the HTTP status, or what else failed
    QString message = "";
    std::optional<rt::HttpResponse> httpResponse = {};

    static VantuHttpFailResponse of(const ErrorEvent& failure);
    /// An answer came, but its receiver threw.
    static VantuHttpFailResponse of(const std::exception& error, const rt::HttpResponse& response);
};
