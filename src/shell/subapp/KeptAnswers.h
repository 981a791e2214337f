#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <list>
#include <map>

/// All answers on their way to the school. Those of a pupil go one after the other, since an old
/// answer that came last would take the place of a newer one. What a run leaves behind stays until
/// it has arrived, for as long as the app runs.
class KeptAnswers {
public:
    /// Calls the server with them, each time that it is called.
    using Send = std::function<void(const OnSuccess&, const OnFail&)>;

    struct Answers {
        Send send;
        /// Who waits for the outcome, and can send them again after a failure. Without one, or once
        /// it has ended, they stay, and the pupil hears of no failure.
        rt::Lifetime::Token run = {};
        OnSuccess onSuccess = {};
        OnFail onFail = {};
        int faults = 0;
    };

    void add(const QString& passportId, Answers answers);
    /// Those of the pupil who is signed in. The first failure ends it, unless the school declines
    /// just these.
    void send(const QString& passportId);

private:
    struct Queue {
        std::list<Answers> answers;
        bool isUnderWay = false;
    };

    using Place = std::list<Answers>::iterator;

    void sendFrom(Place place, const QString& passportId);
    static void stop(Queue& queue, const KidoraErrorEvent::Ptr& failure);

    std::map<QString, Queue> _queues;
    rt::Lifetime _life;
};
