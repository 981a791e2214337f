#pragma once

#include <QJsonObject>
#include <QSocketNotifier>

#include <deque>
#include <functional>

/// The browser's line to the app: one JSON object to a line, on the standard input and output. The
/// program ends when the app hangs up.
class Line {
public:
    explicit Line(std::function<void(const QJsonObject&)> obey);

    void tell(const QJsonObject& message);
    /// Nothing else happens until the app has said yes or no.
    bool ask(const QJsonObject& question);

private:
    void read();
    void obeyAll();

    std::function<void(const QJsonObject&)> _obey;
    QSocketNotifier _input;
    QByteArray _unread;
    std::deque<QJsonObject> _orders;
    std::optional<bool> _answer;
};
