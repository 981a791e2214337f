#pragma once

#include "clientlib/net/ErrorEvent.h"
#include "runtime/net/HttpClient.h"

#include <QByteArray>

#include <functional>

/// Gathers the answer to one request at a time, and tells how it ended.
class VantuHttpListener {
public:
    /// The server answered with a success.
    std::function<void(const QByteArray& body, const rt::HttpResponse&)> onDataComplete;
    /// It answered with another status, or not at all.
    std::function<void(const ErrorEvent::Ptr&)> onError;
    std::function<void(const rt::HttpResponse&)> onStatus;

    /// The listener must live as long as the client.
    void listenTo(rt::HttpClient& client);
    void clearData() { _data.resize(0); }

private:
    void complete(const rt::HttpResponse& response);
    void fail(const rt::HttpFailure& failure);

    /// Keeps its room from one answer to the next.
    QByteArray _data;
};
