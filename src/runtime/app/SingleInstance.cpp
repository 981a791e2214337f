#include "runtime/app/SingleInstance.h"

#include "runtime/app/Application.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Logger.h"

#include <QDataStream>
#include <QLocalServer>
#include <QLocalSocket>

namespace rt {

namespace {

const Logger log("app");

/// In the pupil's own folder, where no other user of the computer can take the name.
QString address() {
    return directoryPath(Directory::ApplicationStorage) + "/running";
}

void receive(QLocalSocket* socket) {
    QDataStream stream(socket);
    QStringList arguments;
    stream.startTransaction();
    stream >> arguments;
    if (!stream.commitTransaction()) return;
    socket->disconnectFromServer();
    application().invoke(arguments);
}

}  // namespace

SingleInstance::SingleInstance() = default;

SingleInstance::~SingleInstance() = default;

bool SingleInstance::handOver(const QStringList& arguments) {
    constexpr int patience = 1000;  // ms
    QLocalSocket socket;
    socket.connectToServer(address());
    if (!socket.waitForConnected(patience)) {
        listen(address());
        return false;
    }
    QDataStream stream(&socket);
    stream << arguments;
    socket.waitForBytesWritten(patience);
    if (socket.state() == QLocalSocket::ConnectedState) socket.waitForDisconnected(patience);
    return true;
}

void SingleInstance::listen(const QString& address) {
    _server = std::make_unique<QLocalServer>();
    _server->setSocketOptions(QLocalServer::UserAccessOption);
    QObject::connect(_server.get(), &QLocalServer::newConnection, [server = _server.get()] {
        QLocalSocket* socket = server->nextPendingConnection();
        QObject::connect(socket, &QLocalSocket::readyRead, [socket] { receive(socket); });
        QObject::connect(socket, &QLocalSocket::disconnected, socket, &QObject::deleteLater);
    });
    // An app that crashed leaves its socket behind.
    QLocalServer::removeServer(address);
    if (!_server->listen(address))
        log.warn("later starts will not reach this one: {0}", {_server->errorString()});
}

}  // namespace rt
