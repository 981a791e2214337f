#pragma once

#include "schoolserver/courses/Records.h"

#include <QByteArray>
#include <QString>

#include <functional>
#include <optional>

namespace school {

struct Request {
    QByteArray method{};
    QString path{};
    /// The query, and over it the members of a JSON body or a form; a body that is a list stands
    /// alone.
    rt::Value fields{};
    QString host{};
    QString cookie{};
    /// The header "Range".
    QString range{};
    bool isSecure = false;

    QString baseUrl() const { return (isSecure ? "https://" : "http://") + host; }
};

struct Reply {
    int status = 200;
    QByteArray type = "application/json";
    QByteArray body{};
    QString cookie{};
    /// The header "Content-Range".
    QString range{};
    /// Where a redirect leads.
    QString location{};
    /// Runs once the whole reply has been sent.
    std::function<void()> onArrival{};
};

/// What goes wrong with an answer. With a status, a refusal or a body of its own the call is not
/// carried out; otherwise it is, and only its answer suffers.
struct Fault {
    qint64 delayMs = 0;
    int status = 0;
    QString refusal{};
    QString errorCode{};
    std::optional<QString> body{};
    /// So many bytes of the answer are sent; then the connection ends, or stays open in silence.
    std::optional<qint64> stopAfter{};
    bool staysOpen = false;
    /// How many requests it hits; 0: all until it is taken away.
    int times = 0;

    static Fault delay(qint64 ms) { return {.delayMs = ms}; }
    static Fault httpStatus(int status) { return {.status = status}; }
    /// One of the codes that send the pupil back to the lobby.
    static Fault code(const QString& errorCode, const QString& reason = "服务器出错了") {
        return {.refusal = reason, .errorCode = errorCode};
    }
    static Fault refuse(const QString& reason) { return {.refusal = reason}; }
    static Fault answer(const QString& body) { return {.body = body}; }
    /// A sound answer of the student API, with this JSON as its content.
    static Fault content(const QString& json) {
        return answer(R"({"status": true, "info": )" + json + "}");
    }
    static Fault cut(qint64 after = 0) { return {.stopAfter = after}; }
    static Fault silence(qint64 after = 0) { return {.stopAfter = after, .staysOpen = true}; }
    Fault once() const {
        Fault fault = *this;
        fault.times = 1;
        return fault;
    }

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("delay", self.delayMs);
        field("status", self.status);
        field("refusal", self.refusal);
        field("error_code", self.errorCode);
        field("body", self.body);
        field("stop_after", self.stopAfter);
        field("stays_open", self.staysOpen);
        field("times", self.times);
    }
};

/// The envelope of a refused call.
Reply refusalReply(const QString& reason, const QString& errorCode);

}  // namespace school
