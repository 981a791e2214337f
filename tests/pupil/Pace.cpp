/*
 * Moves the scripted clock forward frame by frame and keeps it in step with work that takes real
 * time. After each step settle() waits until no awaited errand is left, so that scripted time
 * never runs ahead of an answer. goOnWithout() excuses a request from this waiting, which lets
 * time pass while it hangs.
 */
#include "pupil/Pace.h"

#include "runtime/base/Error.h"

#include <QCoreApplication>
#include <QTimer>

#include <limits>

namespace scripted {

using rt::Errand;

namespace {

// Real milliseconds.
constexpr int longestErrand = 120'000;
constexpr int arrivalOfAPart = 300;
constexpr int longestSleep = 10;

/// Qt opens no more to one server; further requests wait for one of them.
constexpr int connectionsToAServer = 6;

void sleepUntilSomethingHappens() {
    QTimer alarm;
    // The timer is itself an event, so the wait ends after about 10 ms even if nothing else
    // happens.
    alarm.start(longestSleep);
    QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

bool isAnythingAlongside() {
    return std::ranges::any_of(Errand::underWay(), [](const Errand::Entry& errand) {
        return errand.kind == Errand::Kind::Alongside;
    });
}

}  // namespace

void Pace::pass(qint64 ms) {
    passUntil([] { return false; }, ms);
}

bool Pace::passUntil(const std::function<bool()>& condition, qint64 longestMs) {
    settle();
    // The condition is tested before the time left, so it is met even if it comes true with the
    // very last step. The last step is cut to what is left; with 0 ms the condition is tested just
    // once.
    for (qint64 left = longestMs; !condition(); left -= FRAME) {
        if (left <= 0) return false;
        step(std::min(left, FRAME));
    }
    return true;
}

void Pace::step(qint64 ms) {
    const QDeadlineTimer realTime(ms);
    // Errands alongside get as much real time as the step is long. Without any, the clock moves on
    // at once.
    while (isAnythingAlongside() && !realTime.hasExpired())
        sleepUntilSomethingHappens();
    _clock.advance(ms);
    settle();
}

void Pace::settle() {
    const QDeadlineTimer patience(longestErrand);
    QCoreApplication::processEvents();
    for (QStringList errands = awaited(); !errands.isEmpty(); errands = awaited()) {
        // Counted in real time, as the scripted clock stands still here; the error names what is
        // still awaited.
        if (patience.hasExpired()) throw rt::Error("this has no end: " + errands.join(", "));
        sleepUntilSomethingHappens();
    }
    // Only a running event loop does this by itself.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

void Pace::goOnWithout(const QString& path, std::optional<qint64> ms, bool isPartlySent) {
    for (const Errand::Entry& errand : Errand::underWay()) {
        const auto known = _excuses.find(errand.id);
        const bool isHeldAlready =
            known != _excuses.end() && known->second.until > _clock.runTime();
        // Skips requests that are already held, so a second call with the same path excuses the
        // next one. Only one is excused per call, and without a match nothing happens.
        if (isHeldAlready || QUrl(errand.what).path() != path) continue;
        _excuses[errand.id] = {ms ? _clock.runTime() + *ms : std::numeric_limits<qint64>::max(),
                               QDeadlineTimer(isPartlySent ? arrivalOfAPart : 0)};
        return;
    }
}

bool Pace::isExcused(const Errand::Entry& errand) const {
    const auto excuse = _excuses.find(errand.id);
    // The end is measured on the scripted clock, the beginning in real time: a partly sent answer
    // is still awaited for 300 ms so that its first part can arrive.
    return excuse != _excuses.end() && excuse->second.until > _clock.runTime() &&
           excuse->second.from.hasExpired();
}

QStringList Pace::awaited() const {
    QStringList errands;
    std::map<QString, int> heldConnections;
    for (const Errand::Entry& errand : Errand::underWay()) {
        if (isExcused(errand))
            ++heldConnections[QUrl(errand.what).authority()];
        else if (errand.kind == Errand::Kind::Awaited)
            errands += errand.what;
    }
    // With six held requests to one server its connections are used up, and others to it cannot
    // start before one is free. Waiting for them would never end, so they are dropped; with five
    // held they are still awaited.
    for (const auto& held : heldConnections)
        if (held.second >= connectionsToAServer)
            errands.removeIf(
                [&](const QString& url) { return QUrl(url).authority() == held.first; });
    return errands;
}

}  // namespace scripted
