#include "runtime/base/Error.h"
#include "schoolserver/server/SchoolServer.h"

#include <QCommandLineParser>
#include <QGuiApplication>
#include <QStandardPaths>

#include <cstdio>

namespace {

school::SchoolServer::Options readOptions(const QGuiApplication& application) {
    const QString home =
        QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + "/kidora-school";
    QCommandLineParser parser;
    parser.setApplicationDescription("The school that the Kidora app talks to, on this machine.");
    parser.addHelpOption();
    parser.addOptions({
        {"http-port", "Port for http.", "port", "8480"},
        {"https-port", "Port for https.", "port", "8443"},
        {"data", "Folder for the pupils' work and the certificates.", "folder", home},
        {"certificate", "PEM file of a certificate to use in place of a generated one.", "file"},
        {"key", "PEM file of that certificate's key.", "file"},
    });
    parser.process(application);

    const QString certificate = parser.value("certificate");
    return {.httpPort = parser.value("http-port").toUShort(),
            .httpsPort = parser.value("https-port").toUShort(),
            .folder = parser.value("data"),
            .certificates = {certificate, certificate, parser.value("key")}};
}

}  // namespace

int main(int argc, char** argv) {
    // Pictures are drawn, but none is shown.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QGuiApplication application(argc, argv);
    try {
        school::SchoolServer server(readOptions(application));
        server.onAnswer = [](const school::Request& request, int status) {
            std::printf("%s %s %d\n", request.method.constData(), qPrintable(request.path), status);
            std::fflush(stdout);
        };
        std::printf("The school is open at %s and %s\nApps must trust %s\n",
                    qPrintable(server.httpUrl()), qPrintable(server.httpsUrl()),
                    qPrintable(server.authority()));
        std::fflush(stdout);
        return application.exec();
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "kidora-school: %s\n", qPrintable(error.message()));
        return 1;
    }
}
