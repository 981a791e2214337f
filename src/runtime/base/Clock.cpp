/*
 * Keeps timers in a map sorted by due time and runs them against whichever clock is installed.
 * Adding a timer calls reschedule(), with which the system clock sets a single QTimer to the
 * earliest due time; its timeout runs what is due and sets it again. The manual clock instead runs
 * timers from advance().
 */
#include "runtime/base/Clock.h"

#include "runtime/base/Errand.h"
#include "runtime/base/Error.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTimer>

#include <algorithm>

namespace rt {

namespace {

Clock*& installedClock() {
    static Clock* installed = nullptr;
    return installed;
}

QElapsedTimer& sinceStart() {
    static QElapsedTimer timer = [] {
        QElapsedTimer started;
        started.start();
        return started;
    }();
    return timer;
}

}  // namespace

Clock& clock() {
    if (installedClock()) return *installedClock();
    static SystemClock systemClock;
    return systemClock;
}

void later(std::function<void()> call) {
    // The call captures the errand, which thus lasts until the call has run or been dropped.
    const auto errand = std::make_shared<Errand>(QStringLiteral("a later call"));
    QMetaObject::invokeMethod(
        QCoreApplication::instance(), [call = std::move(call), errand] { deliver(call); },
        Qt::QueuedConnection);
}

Clock::TimerId Clock::after(qint64 ms, const Lifetime& life, std::function<void()> call) {
    return add(ms, false, life, std::move(call));
}

Clock::TimerId Clock::every(qint64 ms, const Lifetime& life, std::function<void()> call) {
    return add(ms, true, life, std::move(call));
}

Clock::TimerId Clock::add(qint64 ms, bool repeats, const Lifetime& life,
                          std::function<void()> call) {
    const qint64 delay = std::max<qint64>(ms, 0);
    // An interval of 0 marks a timer that runs once, so a repeating one gets at least 1 ms.
    const qint64 interval = repeats ? std::max<qint64>(delay, 1) : 0;
    const TimerId id = ++_lastId;
    _timers.emplace(runTime() + (repeats ? interval : delay),
                    Timer{id, interval, life.token(), std::move(call)});
    reschedule();
    return id;
}

void Clock::cancel(TimerId id) {
    // No reschedule() is needed: a wake-up for a cancelled timer finds nothing due.
    std::erase_if(_timers, [id](const auto& entry) { return entry.second.id == id; });
}

qint64 Clock::nextDue() const {
    return _timers.empty() ? -1 : _timers.begin()->first;
}

void Clock::runDueTimers() {
    const qint64 now = runTime();
    // A timer that starts another one due at once must not keep the event loop here.
    const TimerId lastKnown = _lastId;
    while (true) {
        // Searched afresh each round, as a call may add or cancel timers. Those with ids above
        // lastKnown wait for the next run.
        auto next = std::find_if(_timers.begin(), _timers.end(), [&](const auto& entry) {
            return entry.first > now || entry.second.id <= lastKnown;
        });
        if (next == _timers.end() || next->first > now) break;

        Timer timer = std::move(next->second);
        const qint64 due = next->first;
        _timers.erase(next);
        if (timer.life.expired()) continue;

        // Copied, because a repeating timer goes back into the map before its call, which can then
        // cancel it. With interval 40, due 100 and now 250, it is next due at 251, not 140.
        const auto call = timer.call;
        // Frames that were missed while the process was busy are not made up for.
        if (timer.interval > 0)
            _timers.emplace(std::max(due + timer.interval, now + 1), std::move(timer));
        deliver(call);
    }
    reschedule();
}

SystemClock::SystemClock() : _timer(std::make_unique<QTimer>()) {
    sinceStart();
    _timer->setSingleShot(true);
    _timer->setTimerType(Qt::PreciseTimer);
    QObject::connect(_timer.get(), &QTimer::timeout, [this] { runDueTimers(); });
}

SystemClock::~SystemClock() = default;

qint64 SystemClock::wallTime() const {
    return QDateTime::currentMSecsSinceEpoch();
}

qint64 SystemClock::runTime() const {
    return sinceStart().elapsed();
}

void SystemClock::reschedule() {
    // An overdue timer gets a delay of 0. A very distant one is capped to fit QTimer; the early
    // wake-up just reschedules.
    const qint64 due = nextDue();
    if (due < 0)
        _timer->stop();
    else
        _timer->start(int(std::clamp<qint64>(due - runTime(), 0, 1'000'000'000)));
}

ManualClock::ManualClock(qint64 wallTime) : _start(wallTime), _previous(installedClock()) {
    installedClock() = this;
}

ManualClock::~ManualClock() {
    installedClock() = _previous;
}

void ManualClock::advance(qint64 ms) {
    const qint64 end = _runTime + ms;
    for (qint64 due = nextDue(); due >= 0 && due <= end; due = nextDue()) {
        // Time stops at each due moment, so a call sees its own time.
        _runTime = std::max(_runTime, due);
        runDueTimers();
    }
    _runTime = end;
}

}  // namespace rt
