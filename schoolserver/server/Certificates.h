#pragma once

#include <QSslConfiguration>
#include <QString>

namespace school {

/// A certificate for localhost, signed by an authority of the school's own.
struct Certificates {
    /// The authority's certificate, for apps that are to trust the server.
    QString authority;
    QString certificate;
    QString key;

    /// Those of the folder; the openssl command makes them at the first call.
    /// Throws Error when it cannot.
    static Certificates inFolder(const QString& folder);

    QSslConfiguration configuration() const;
};

}  // namespace school
