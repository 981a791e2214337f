#pragma once

#include "schoolserver/server/Files.h"
#include "schoolserver/server/School.h"

#include <QByteArray>
#include <QString>

#include <functional>
#include <utility>

namespace school {

class WorkFilms;

/// One call of the student API.
struct Call {
    School& school;
    Files& files;
    WorkFilms& films;
    /// The query of a GET, the body of a POST.
    rt::Value fields;
    /// Scheme, host and port under which the app knows the server.
    QString baseUrl;
    /// The same of the content hosts, which video players and browsers reach without a certificate.
    QString contentUrl;
    /// Tells one visitor's registration from another's.
    QString cookie;

    QString text(const char* field) const { return fields[field].toText(); }
    int number(const char* field) const { return fields[field].toInt(); }
};

/// What a call answers: information, or the reason why it was refused.
class Answer {
public:
    Answer(rt::Value info) : info(std::move(info)) {}
    Answer(const QString& info) : info(info) {}
    Answer(const char* info) : info(info) {}

    /// With an error code the app leaves what it was doing; without one only this call failed.
    static Answer refusal(const QString& reason, const QString& errorCode = {}) {
        Answer answer(reason);
        answer.isRefusal = true;
        answer.errorCode = errorCode;
        return answer;
    }

    rt::Value info;
    bool isRefusal = false;
    QString errorCode;
    /// A picture in place of an envelope.
    QByteArray png;
    /// Set in the visitor's browser.
    QString cookie;
    /// Runs once the tablet has the answer; what is told only once may be forgotten then.
    std::function<void()> onArrival;
};

/// For calls that only have to succeed.
inline const char* const success = "success";

}  // namespace school
