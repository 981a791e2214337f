#pragma once

#include "schoolserver/server/Certificates.h"
#include "schoolserver/server/Files.h"
#include "schoolserver/server/Http.h"
#include "schoolserver/server/School.h"
#include "schoolserver/server/StudentApi.h"
#include "schoolserver/server/WebServer.h"

#include <QTemporaryDir>

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace school {

class SpeechService;
class WorkFilms;

/// The servers that the app talks to, on this machine only: student API, uploads, speech
/// assessment, content hosts, log collector and analytics. A test starts one in its own process:
///
///     school::SchoolServer server;
///     rt::trustCertificates(server.authority());
///     … send requests to server.httpUrl("/apis/dorvihub_student/login") …
class SchoolServer {
public:
    struct Options {
        /// 0: any free port.
        quint16 httpPort = 0;
        quint16 httpsPort = 0;
        /// Keeps the pupils' work, uploads and the certificates. Empty: a folder that goes with the
        /// server.
        QString folder{};
        /// Empty: certificates of the folder's own.
        Certificates certificates{};
    };

    /// Throws Error when a port is taken or a file is missing.
    explicit SchoolServer(const Options& options);
    SchoolServer() : SchoolServer(Options()) {}
    ~SchoolServer();

    quint16 httpPort() const { return _httpPort; }
    quint16 httpsPort() const { return _httpsPort; }
    QString httpUrl(const QString& path = {}) const;
    QString httpsUrl(const QString& path = {}) const;
    /// The certificate file that makes clients trust the https side.
    const QString& authority() const { return _certificates.authority; }
    /// The addresses as the app's environment configuration names them.
    rt::Value environment() const;

    /// Hears of every request with the status that it got.
    std::function<void(const Request&, int status)> onAnswer;
    /// Hears of every request that a fault hits.
    std::function<void(const Request&, const Fault&)> onFault;

    School& school() { return *_school; }
    Files& files() { return *_files; }

    /// Spoils the answers to requests whose path ends like this ("/login"); the longest end counts.
    void setFault(const QString& path, const Fault& fault);
    void clearFaults() { _faults.clear(); }

    /// The last requests whose path ends like this, oldest first. Of "recordings" only their number
    /// is left.
    std::vector<Request> requests(const QString& path = {}) const;
    void clearRequests() { _requests.clear(); }

private:
    void handle(const Request& request, const WebServer::Respond& respond);
    Reply answer(const Request& request);
    Reply control(const Request& request);
    Reply collectLogs(const Request& request);
    Reply readFile(const Request& request) const;
    /// The fault that hits this request, if any.
    Fault takeFault(const Request& request);

    QTemporaryDir _temporary;
    Certificates _certificates;
    std::unique_ptr<School> _school;
    std::unique_ptr<Files> _files;
    std::unique_ptr<WorkFilms> _films;
    std::unique_ptr<StudentApi> _api;
    std::unique_ptr<SpeechService> _speech;
    std::map<QString, Fault> _faults;
    std::deque<Request> _requests;
    quint16 _httpPort = 0;
    quint16 _httpsPort = 0;
    std::unique_ptr<WebServer> _web;
};

}  // namespace school
