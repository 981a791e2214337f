#include "schoolserver/server/Certificates.h"

#include "runtime/base/Error.h"

#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QProcess>
#include <QSslCertificate>
#include <QSslKey>
#include <QTemporaryDir>

namespace school {

namespace {

const QString validDays = "3650";

void openssl(const QString& folder, const QStringList& arguments) {
    QProcess process;
    process.setWorkingDirectory(folder);
    process.start("openssl", arguments);
    const bool isDone = process.waitForFinished() && process.exitCode() == 0;
    if (!isDone)
        throw rt::Error("openssl made no certificate: " + process.errorString() + " " +
                        process.readAllStandardError());
}

void makeCertificates(const QString& folder) {
    const QStringList newKey{"-newkey", "ec",    "-pkeyopt", "ec_paramgen_curve:prime256v1",
                             "-nodes",  "-days", validDays};
    openssl(folder, QStringList{"req", "-x509"} + newKey +
                        QStringList{"-subj", "/CN=Kidora school test authority", "-keyout",
                                    "authority.key", "-out", "authority.pem"});
    openssl(folder,
            QStringList{"req", "-x509"} + newKey +
                QStringList{"-subj", "/CN=localhost", "-addext",
                            "subjectAltName=DNS:localhost,IP:127.0.0.1", "-addext",
                            "basicConstraints=critical,CA:FALSE", "-CA", "authority.pem", "-CAkey",
                            "authority.key", "-keyout", "server.key", "-out", "server.pem"});
    // Nobody can make further certificates that the app would trust.
    QFile::remove(folder + "/authority.key");
}

}  // namespace

Certificates Certificates::inFolder(const QString& folder) {
    const Certificates certificates{folder + "/authority.pem", folder + "/server.pem",
                                    folder + "/server.key"};
    if (QFile::exists(certificates.certificate)) return certificates;

    // All or nothing: another server may start in the same moment.
    QDir().mkpath(QFileInfo(folder).path());
    QTemporaryDir made(folder + "-XXXXXX");
    makeCertificates(made.path());
    if (QDir().rename(made.path(), folder)) made.setAutoRemove(false);
    return certificates;
}

QSslConfiguration Certificates::configuration() const {
    QFile file(key);
    if (!file.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + key);
    QSslKey privateKey(&file, QSsl::Ec);
    if (privateKey.isNull()) {
        file.seek(0);
        privateKey = QSslKey(&file, QSsl::Rsa);
    }
    QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
    configuration.setLocalCertificateChain(QSslCertificate::fromPath(certificate));
    configuration.setPrivateKey(privateKey);
    configuration.setPeerVerifyMode(QSslSocket::VerifyNone);
    return configuration;
}

}  // namespace school
