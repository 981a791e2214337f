#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <list>

/// All answers on their way to the school. Those about the same thing go one after the other, since
/// an old answer that came last would take the place of a newer one. What a run leaves behind stays
/// until it has arrived, for as long as the app runs.
class KeptAnswers {
public:
    /// Calls the server with them, each time that it is called.
    using Send = std::function<void(const OnSuccess&, const OnFail&)>;

    struct Answers {
        /// What is sent; its "results" name the exercises or pages by "eid".
        rt::Value body;
        Send send;
        /// Who waits for the outcome, and can send them again after a failure. Without one, or once
        /// it has ended, they stay, and the pupil hears of no failure.
        rt::Lifetime::Token run = {};
        OnSuccess onSuccess = {};
        OnFail onFail = {};
        int faults = 0;
    };

    /// `subject`: what they are about, such as a unit or a book.
    void add(const QString& passportId, const QString& subject, Answers answers);
    /// Those of the pupil who is signed in, the latest subject first. A failure ends it for its
    /// subject, unless the school declines just these.
    void send(const QString& passportId);

private:
    struct Queue {
        QString passportId;
        QString subject;
        std::list<Answers> answers = {};
        bool isUnderWay = false;
    };

    using Place = std::list<Answers>::iterator;

    void sendFrom(Place place, Queue& queue);
    static void stop(Queue& queue, const KidoraErrorEvent::Ptr& failure);

    std::list<Queue> _queues;
    rt::Lifetime _life;
};
