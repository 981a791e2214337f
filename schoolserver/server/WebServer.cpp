/*
 * Turns Qt's HTTP requests into the school's own Request, hands them to the handler and writes the
 * answers to the socket by hand. Writing them itself lets it delay an answer, cut it short or
 * leave the connection hanging, as the Fault asks. The handler may respond later than
 * handleRequest returns, so the socket is held by a pointer that turns null when the socket is
 * deleted.
 */
#include "schoolserver/server/WebServer.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Json.h"

#include <QDateTime>
#include <QHttpServerRequest>
#include <QHttpServerResponder>
#include <QLocale>
#include <QMetaEnum>
#include <QSslSocket>
#include <QUrlQuery>

namespace school {

namespace {

const QByteArray cookieName = "visitor=";

// Merges the query with the body; where both have a name, the body wins.
rt::Value fieldsOf(const QHttpServerRequest& request) {
    rt::Value fields = rt::Value::object();
    for (const auto& [name, value] : request.query().queryItems(QUrl::FullyDecoded))
        fields.set(name, value);
    if (request.body().isEmpty()) return fields;
    // Clients that are told no type name this one, also for JSON.
    const bool isForm = request.value("Content-Type") == "application/x-www-form-urlencoded" &&
                        !request.body().startsWith('{') && !request.body().startsWith('[');
    if (isForm) {
        // A plus sign means a space in forms and must be replaced before the percent codes are
        // decoded: "a+b%2Bc" gives "a b+c".
        const QUrlQuery form(QString(request.body()).replace('+', ' '));
        for (const auto& [name, value] : form.queryItems(QUrl::FullyDecoded))
            fields.set(name, value);
        return fields;
    }
    // Not every body is JSON; a call that needs one finds its fields missing.
    const rt::Value body = rt::jsonOrNull(request.body());
    // A body that is, say, a JSON list stands for the fields as a whole, and the query is dropped.
    if (!body.isNone() && !body.isObject()) return body;
    for (const auto& [name, value] : body.members())
        fields.set(name, value);
    return fields;
}

QString visitorCookie(const QByteArray& cookies) {
    for (const QByteArray& cookie : cookies.split(';'))
        if (cookie.trimmed().startsWith(cookieName)) return cookie.trimmed().mid(cookieName.size());
    return {};
}

Request read(const QHttpServerRequest& request, bool isSecure) {
    // Qt's enum spells the method "Get"; upper case makes it the "GET" that the routes compare
    // with.
    const auto methods = QMetaEnum::fromType<QHttpServerRequest::Method>();
    return {.method = QByteArray(methods.valueToKey(int(request.method()))).toUpper(),
            .path = request.url().path(QUrl::FullyDecoded),
            .fields = fieldsOf(request),
            .host = request.value("Host"),
            .cookie = visitorCookie(request.value("Cookie")),
            .range = request.value("Range"),
            .isSecure = isSecure};
}

/// Answers whether all of it could be sent.
bool send(QTcpSocket& socket, QByteArray answer, const Fault& fault) {
    // Counts from the start of the head, so a small number cuts the answer before its body begins.
    if (fault.stopAfter) answer.truncate(*fault.stopAfter);
    socket.write(answer);
    // Closes only after the bytes written so far have gone out. With staysOpen the client is left
    // waiting for the rest.
    if (fault.stopAfter && !fault.staysOpen) socket.disconnectFromHost();
    return !fault.stopAfter && socket.state() == QTcpSocket::ConnectedState;
}

}  // namespace

WebServer::WebServer(Handler handler, std::function<QDateTime()> now)
    : _handler(std::move(handler)), _now(std::move(now)) {}

bool WebServer::handleRequest(const QHttpServerRequest& request, QTcpSocket* socket) {
    // The cast gives null for a socket without TLS.
    const bool isSecure = qobject_cast<QSslSocket*>(socket);
    _handler(read(request, isSecure),
             _life.bind([this, client = QPointer(socket)](const Answer& answer) {
                 respond(client, answer);
             }));
    return true;
}

void WebServer::respond(const QPointer<QTcpSocket>& client, const Answer& answer) {
    // Holds copies, because with a delay it runs after respond has returned.
    const auto finish = [this, answer, client] {
        const bool isSent = client && send(*client, write(answer.reply), answer.fault);
        // A cut answer or a lost client does not count as arrived, so onArrival is not run. A full
        // one counts once a connected socket has taken it; the client confirms nothing.
        if (isSent && answer.reply.onArrival) answer.reply.onArrival();
    };
    if (answer.fault.delayMs > 0)
        rt::clock().after(answer.fault.delayMs, _life, finish);
    else
        finish();
}

QByteArray WebServer::write(const Reply& reply) const {
    const auto reasons = QMetaEnum::fromType<QHttpServerResponder::StatusCode>();
    QByteArray head = "HTTP/1.1 " + QByteArray::number(reply.status) + " " +
                      reasons.valueToKey(reply.status) + "\r\n";
    const auto add = [&](const QByteArray& name, const QByteArray& value) {
        head += name + ": " + value + "\r\n";
    };
    // The C locale keeps the names of days and months English, as HTTP demands, whatever the
    // machine's language.
    add("Date",
        QLocale::c().toString(_now().toUTC(), "ddd, dd MMM yyyy hh:mm:ss 'GMT'").toLatin1());
    add("Content-Type", reply.type);
    // The length of the whole body, also when a fault cuts it later, so the client can notice that
    // bytes are missing.
    add("Content-Length", QByteArray::number(reply.body.size()));
    add("Accept-Ranges", "bytes");
    if (!reply.range.isEmpty()) add("Content-Range", reply.range.toLatin1());
    if (!reply.location.isEmpty()) add("Location", reply.location.toLatin1());
    if (!reply.cookie.isEmpty())
        add("Set-Cookie", cookieName + reply.cookie.toLatin1() + "; Path=/");
    return head + "\r\n" + reply.body;
}

}  // namespace school
