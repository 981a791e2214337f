#pragma once

#include "runtime/base/Lifetime.h"

#include <QDateTime>
#include <QtGlobal>

#include <functional>
#include <map>
#include <memory>

class QTimer;

namespace rt {

/// Time and timers. Nothing else in the app asks the system for the time, so a test can replace the
/// clock and step through minutes at once.
class Clock {
public:
    using TimerId = quint64;

    virtual ~Clock() = default;

    /// Milliseconds since 1970.
    virtual qint64 wallTime() const = 0;
    /// Milliseconds since the process started; never goes back.
    virtual qint64 runTime() const = 0;
    /// Whether time passes by itself, so that there can be anything to hear or to record.
    virtual bool isRealTime() const { return true; }
    /// Local calendar time.
    QDateTime now() const { return QDateTime::fromMSecsSinceEpoch(wallTime()); }

    /// Calls once, or again and again, while the lifetime lasts. Answers an id for cancel().
    TimerId after(qint64 ms, const Lifetime& life, std::function<void()> call);
    TimerId every(qint64 ms, const Lifetime& life, std::function<void()> call);
    /// Unknown and finished ids are ignored, so 0 can stand for "no timer".
    void cancel(TimerId id);

protected:
    /// Run time at which the next timer is due; -1 without timers.
    qint64 nextDue() const;
    /// Runs the timers that are due at the present run time.
    void runDueTimers();
    /// The next due time may have changed.
    virtual void reschedule() {}

private:
    struct Timer {
        TimerId id;
        qint64 interval;  // 0: runs once
        Lifetime::Token life;
        std::function<void()> call;
    };
    TimerId add(qint64 ms, bool repeats, const Lifetime& life, std::function<void()> call);

    std::multimap<qint64, Timer> _timers;
    TimerId _lastId = 0;
};

/// The system's time, with timers on Qt's event loop.
class SystemClock : public Clock {
public:
    SystemClock();
    ~SystemClock() override;
    qint64 wallTime() const override;
    qint64 runTime() const override;

protected:
    void reschedule() override;

private:
    std::unique_ptr<QTimer> _timer;
};

/// Time that stands still until it is told to pass. Installs itself for as long as it lives.
class ManualClock : public Clock {
public:
    explicit ManualClock(qint64 wallTime = 1'420'070'400'000);  // 1 January 2015
    ~ManualClock() override;
    qint64 wallTime() const override { return _start + _runTime; }
    qint64 runTime() const override { return _runTime; }
    bool isRealTime() const override { return false; }

    /// Lets time pass and runs every timer at its own moment, timers that timers start included.
    void advance(qint64 ms);
    /// Sets the calendar, as a pupil may, without touching run time.
    void setWallTime(qint64 ms) { _start = ms - _runTime; }

private:
    qint64 _start;
    qint64 _runTime = 0;
    Clock* _previous;
};

/// The clock in use.
Clock& clock();

/// Calls from the event loop, once the handlers that run now have returned. No time has to pass on
/// the clock. What the function holds lives until then.
void later(std::function<void()> call);

}  // namespace rt
