#include "runtime/web/browser/Line.h"

#include <QJsonDocument>
#include <QTimer>

#include <cerrno>
#include <cstdio>
#include <poll.h>
#include <unistd.h>

namespace {

bool hasInput() {
    pollfd input{STDIN_FILENO, POLLIN, 0};
    return poll(&input, 1, 0) > 0;
}

}  // namespace

Line::Line(std::function<void(const QJsonObject&)> obey)
    : _obey(std::move(obey)), _input(STDIN_FILENO, QSocketNotifier::Read) {
    QObject::connect(&_input, &QSocketNotifier::activated, [this] {
        if (hasInput()) read();
        obeyAll();
    });
}

void Line::tell(const QJsonObject& message) {
    const QByteArray line = QJsonDocument(message).toJson(QJsonDocument::Compact) + '\n';
    std::fwrite(line.data(), 1, size_t(line.size()), stdout);
    std::fflush(stdout);
}

bool Line::ask(const QJsonObject& question) {
    _answer.reset();
    tell(question);
    while (!_answer)
        read();
    // Not from inside the web engine, whose page an order may take away.
    QTimer::singleShot(0, &_input, [this] { obeyAll(); });
    return *_answer;
}

void Line::read() {
    char bytes[4096];
    const ssize_t count = ::read(STDIN_FILENO, bytes, sizeof bytes);
    if (count < 0 && errno == EINTR) return;
    if (count <= 0) _exit(0);
    _unread.append(bytes, count);
    for (qsizetype end; (end = _unread.indexOf('\n')) >= 0; _unread.remove(0, end + 1)) {
        const QJsonObject message = QJsonDocument::fromJson(_unread.left(end)).object();
        if (message.contains("answer"))
            _answer = message["answer"].toBool();
        else
            _orders.push_back(message);
    }
}

void Line::obeyAll() {
    while (!_orders.empty()) {
        const QJsonObject order = _orders.front();
        _orders.pop_front();
        _obey(order);
    }
}
