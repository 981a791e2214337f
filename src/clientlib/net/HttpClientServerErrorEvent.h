/*
 * Carries the whole answer inside the failure, so receivers of an ErrorEvent can cast to reach it.
 */
#pragma once

#include "clientlib/net/ErrorEvent.h"
#include "runtime/net/HttpClient.h"

/// The server answered with a status that is no success.
class HttpClientServerErrorEvent : public ErrorEvent {
public:
    static inline const QString ERROR = "http_client_or_server_error";

    // The error ID stays 0; a 404 reads "Response:404, " and the status message.
    explicit HttpClientServerErrorEvent(const rt::HttpResponse& response)
        : ErrorEvent(ERROR, "Response:" + QString::number(response.status) + ", " +
                                response.statusMessage),
          httpResponse(response) {}

    const rt::HttpResponse httpResponse;
};
