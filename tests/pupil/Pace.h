#pragma once

#include "runtime/base/Clock.h"
#include "runtime/base/Errand.h"

#include <QDeadlineTimer>
#include <QUrl>

#include <functional>
#include <map>
#include <optional>

namespace scripted {

/// Moves a manual clock frame by frame, as fast as the processor can, but never past work that
/// takes real time (rt::Errand). So a server answers in no time at all, however busy the machine.
class Pace {
public:
    static constexpr qint64 FRAME = 20;  // ms

    explicit Pace(rt::ManualClock& clock) : _clock(clock) {}

    void pass(qint64 ms);
    /// False when the condition does not hold within the time.
    bool passUntil(const std::function<bool()>& condition, qint64 longestMs);
    /// Lets all happen that needs no time on the clock. Throws rt::Error when that has no end.
    void settle();

    /// A server holds its answer to a running request back, so that the clock must go on without
    /// it: for a time on the clock, or for ever. What it has sent of it is given time to arrive.
    void goOnWithout(const QString& path, std::optional<qint64> ms, bool isPartlySent = false);

private:
    struct Excuse {
        qint64 until;  // on the clock
        QDeadlineTimer from;
    };

    void step(qint64 ms);
    bool isExcused(const rt::Errand::Entry& errand) const;
    QStringList awaited() const;

    rt::ManualClock& _clock;
    std::map<quint64, Excuse> _excuses;  // by errand
};

}  // namespace scripted
