#pragma once

#include "runtime/base/Lifetime.h"
#include "schoolserver/server/Http.h"

#include <QAbstractHttpServer>
#include <QPointer>

#include <functional>

class QTcpSocket;

namespace school {

/// Takes requests over http and https, and sends the answers as well or as badly as told.
class WebServer : public QAbstractHttpServer {
public:
    struct Answer {
        Reply reply;
        Fault fault;
    };
    using Respond = std::function<void(const Answer&)>;
    /// Responds once, now or later.
    using Handler = std::function<void(const Request&, const Respond&)>;

    WebServer(Handler handler, std::function<QDateTime()> now);

protected:
    bool handleRequest(const QHttpServerRequest& request, QTcpSocket* socket) override;
    void missingHandler(const QHttpServerRequest&, QTcpSocket*) override {}

private:
    void respond(const QPointer<QTcpSocket>& client, const Answer& answer);
    QByteArray write(const Reply& reply) const;

    Handler _handler;
    std::function<QDateTime()> _now;
    rt::Lifetime _life;
};

}  // namespace school
