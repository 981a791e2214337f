/*
 * Sends requests to the test's own school server and hands back what it answers. Each get, post or
 * signIn goes through call, call through fetch, and fetch waits for the reply that send has
 * started. They share the token: signIn stores it and call adds it to the fields of later
 * requests, so a test that needs a pupil signs in first.
 */
#include "SchoolTest.h"

#include <QSslConfiguration>
#include <QUrlQuery>

namespace school {

using rt::Value;

std::unique_ptr<QNetworkReply> SchoolTest::send(const QByteArray& method, const QString& url,
                                                const Value& fields) {
    QUrl target(url);
    if (method == "GET" && fields.size() > 0) {
        QUrlQuery query;
        // QUrlQuery leaves a plus sign as it is, and a server may read it as a space; encoded
        // first, "a+b" travels as "a%2Bb".
        for (const auto& [name, value] : fields.members())
            query.addQueryItem(name, QUrl::toPercentEncoding(value.toText()));
        target.setQuery(query);
    }
    QNetworkRequest request(target);
    QSslConfiguration tls = QSslConfiguration::defaultConfiguration();
    // Replaces the default authorities, so https works only with a certificate that comes from the
    // school's own one.
    tls.setCaCertificates(QSslCertificate::fromPath(server.authority()));
    request.setSslConfiguration(tls);
    if (method == "GET") return std::unique_ptr<QNetworkReply>(network.get(request));
    request.setHeader(QNetworkRequest::ContentTypeHeader, "application/json");
    return std::unique_ptr<QNetworkReply>(network.post(request, fields.toJson()));
}

SchoolTest::Received SchoolTest::fetch(const QByteArray& method, const QString& url,
                                       const Value& fields) {
    const auto reply = send(method, url, fields);
    EXPECT_TRUE(testing_support::waitUntil([&] { return reply->isFinished(); })) << url;
    return {reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt(), reply->readAll(),
            reply->error(), reply->rawHeaderPairs()};
}

Value SchoolTest::call(const QByteArray& method, const QString& path, Value fields) {
    // The token goes into a clone, so the caller's fields stay unchanged and can be sent again.
    fields = fields.isUndefined() ? Value::object() : fields.clone();
    if (!token.isEmpty()) fields.set("request_token", token);
    return Value::fromJson(
        fetch(method, server.httpsUrl("/apis/dorvihub_student" + path), fields).body);
}

Value SchoolTest::get(const QString& path, const Value& fields) {
    // Only the info part is left here; to look at a refusal, pass the result of call to refusalOf.
    return call("GET", path, fields)["info"];
}

Value SchoolTest::post(const QString& path, const Value& fields) {
    return call("POST", path, fields)["info"];
}

QString SchoolTest::refusalOf(const Value& envelope) {
    if (envelope["status"].toFlag()) return {};
    return envelope.has("error_code") ? envelope["error_code"].text() : envelope["info"].text();
}

Value SchoolTest::signIn(const QString& passportId, const QString& device) {
    const Value login =
        post("/login", Value::object({{"passport_id", passportId},
                                      {"password_hash", server.school().hashPassword(password)},
                                      {"device_id", device}}));
    token = login["request_token"].text();
    return login;
}

}  // namespace school
