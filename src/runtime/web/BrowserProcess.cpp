/*
 * Runs the browser program and talks to it in lines of JSON over its standard input and output.
 * Orders go out with rising numbers, and messages that come back go to the handler, except "done",
 * which is used up here. The connections are made before the start, so that a failed start is
 * noticed as well.
 */
#include "runtime/web/BrowserProcess.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"

#include <QProcess>

namespace rt {

BrowserProcess::BrowserProcess(std::function<void(const Value&)> onMessage,
                               std::function<void()> onDeath)
    : _onMessage(std::move(onMessage)), _process(new QProcess) {
    QObject::connect(_process, &QProcess::readyReadStandardOutput, _life.bind([this] { read(); }));
    QObject::connect(_process, &QProcess::stateChanged,
                     [died = _life.bind(std::move(onDeath))](QProcess::ProcessState state) {
                         if (state == QProcess::NotRunning) later(died);
                     });
    // What the web engine complains of may name addresses, and those hold secrets.
    _process->setStandardErrorFile(QProcess::nullDevice());
    _process->start(directoryPath(Directory::Application) + "/programs/kidora-browser", {});
}

BrowserProcess::~BrowserProcess() {
    // Both ends of the connection are cut before the kill, so that ending the program on purpose
    // is not reported as its death.
    _life.end();
    _process->disconnect();
    _process->kill();
    _process->waitForFinished();
    // This may be inside one of its signals.
    _process->deleteLater();
}

int BrowserProcess::order(const QString& what, Value fields) {
    // One errand covers all orders under way. After orders 4 and 5, "done" for 4 leaves it
    // standing and "done" for 5 ends it.
    if (!_orders) _orders.emplace("the browser");
    fields.set("do", what);
    fields.set("number", ++_lastOrder);
    write(fields);
    return _lastOrder;
}

void BrowserProcess::answer(bool yes) {
    write(Value::object({{"answer", yes}}));
}

void BrowserProcess::write(const Value& message) {
    if (_process->state() != QProcess::NotRunning) _process->write(message.toJson() + '\n');
}

void BrowserProcess::read() {
    // A handler may destroy this object, so the loop asks the token before it touches a member
    // again; the handler is copied below for the same reason.
    const Lifetime::Token life = _life.token();
    while (!life.expired() && _process->canReadLine()) {
        const QByteArray line = _process->readLine();
        const bool isOurs = line.startsWith('{');
        if (!isOurs) continue;
        deliver([&, onMessage = _onMessage] {
            const Value message = Value::fromJson(line);
            if (message["is"].text() != "done") return onMessage(message);
            if (message["number"].toInt() == _lastOrder) _orders.reset();
        });
    }
}

}  // namespace rt
