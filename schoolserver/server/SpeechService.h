#pragma once

#include "runtime/base/Pcm.h"
#include "schoolserver/server/Files.h"
#include "schoolserver/server/Http.h"
#include "schoolserver/server/School.h"

#include <QThreadPool>

namespace school {

/// Keeps and assesses the pupils' recordings, which come as a list of Base64 wav files under
/// "recordings". It answers without an envelope and with real statuses. The app takes a 5xx for a
/// pass, so only the school's own failures get one.
class SpeechService {
public:
    using Respond = std::function<void(const Reply&)>;

    SpeechService(School& school, Files& files);
    ~SpeechService();

    static bool serves(const Request& request);
    /// Responds once: at once, or from the event loop when another thread has scored the take.
    void answer(const Request& request, const Respond& respond);

private:
    Reply upload(const Request& request);
    void process(const Request& request, const Respond& respond);
    void score(rt::Pcm take, const QString& sentence, const QString& address,
               const Respond& respond);
    void checkToken(const Request& request, const char* field);
    /// Answers its address.
    QString keep(const Request& request, const rt::Pcm& take);

    School& _school;
    Files& _files;
    /// Of the scores; it outlives the threads that send them.
    QObject _receiver;
    QThreadPool _scorers;
};

}  // namespace school
