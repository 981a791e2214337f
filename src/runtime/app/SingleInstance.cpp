#include "runtime/app/SingleInstance.h"

#include "runtime/app/Application.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Logger.h"

#include <QDataStream>
#include <QDeadlineTimer>
#include <QLocalServer>
#include <QLocalSocket>
#include <QLockFile>

namespace rt {

namespace {

const Logger log("app");

constexpr int patience = 5000;  // ms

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
    socket->write("got it");
    socket->flush();
    socket->disconnectFromServer();
    application().invoke(arguments);
}

/// False also when the running app ends without having read them.
bool isTakenOver(const QStringList& arguments) {
    QLocalSocket socket;
    socket.connectToServer(address());
    if (!socket.waitForConnected(patience)) return false;
    QDataStream stream(&socket);
    stream << arguments;
    return socket.waitForReadyRead(patience) || socket.state() == QLocalSocket::ConnectedState;
}

}  // namespace

SingleInstance::SingleInstance() = default;

SingleInstance::~SingleInstance() = default;

bool SingleInstance::handOver(const QStringList& arguments) {
    constexpr int pause = 50;  // ms
    _lock = std::make_unique<QLockFile>(address() + ".lock");
    // However long the app runs.
    _lock->setStaleLockTime(0);
    const QDeadlineTimer end(patience);
    // Another start may be about to listen, or an app that ends about to go.
    bool isHeld = true;
    while (isHeld && !end.hasExpired()) {
        if (isTakenOver(arguments)) return true;
        isHeld = !_lock->tryLock(pause) && _lock->error() == QLockFile::LockFailedError;
    }
    listen(address());
    return false;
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
