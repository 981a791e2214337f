#pragma once

#include "runtime/base/Lifetime.h"
#include "schoolserver/server/Http.h"

#include <QAbstractHttpServer>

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
    using Handler = std::function<Answer(const Request&)>;

    WebServer(Handler handler, std::function<QDateTime()> now);

protected:
    bool handleRequest(const QHttpServerRequest& request, QTcpSocket* socket) override;
    void missingHandler(const QHttpServerRequest&, QTcpSocket*) override {}

private:
    QByteArray write(const Reply& reply) const;

    Handler _handler;
    std::function<QDateTime()> _now;
    rt::Lifetime _life;
};

}  // namespace school
