#pragma once

#include "schoolserver/server/SchoolServer.h"
#include "testing/Testing.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace school {

/// A school on a Wednesday noon, and a tablet that talks to it over https.
class SchoolTest : public testing::Test {
protected:
    struct Received {
        int status = 0;
        QByteArray body;
        QNetworkReply::NetworkError error = QNetworkReply::NoError;
        QList<QNetworkReply::RawHeaderPair> headers;
    };

    std::unique_ptr<QNetworkReply> send(const QByteArray& method, const QString& url,
                                        const rt::Value& fields = {});
    Received fetch(const QByteArray& method, const QString& url, const rt::Value& fields = {});

    /// The envelope that the student API answers; the token of the last sign-in goes with it.
    rt::Value call(const QByteArray& method, const QString& path, rt::Value fields = {});
    rt::Value get(const QString& path, const rt::Value& fields = {});
    rt::Value post(const QString& path, const rt::Value& fields = {});
    /// The error code or, without one, the reason of a refusal; empty for a success.
    static QString refusalOf(const rt::Value& envelope);

    rt::Value signIn(const QString& passportId, const QString& device = "tablet");

    rt::ManualClock clock{QDateTime(QDate(2015, 9, 16), QTime(12, 0)).toMSecsSinceEpoch()};
    SchoolServer server;
    QString token;
    QNetworkAccessManager network;
};

inline const char* const password = "hello123";

}  // namespace school
