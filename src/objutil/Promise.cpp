/*
 * Settles promises through a shared core and runs what waits for them later, from a timer. then()
 * and forward() both attach an entry to the core; settling a core with entries, or attaching to a
 * settled one, schedules a turn that runs them. runHandler() makes the answer of a handler the
 * outcome of the next promise, which moves a chain on. all(), queue() and race() link promises by
 * forward(), which has no lifetime and does not mark an error as taken.
 */
#include "objutil/Promise.h"

#include "objutil/NextTurn.h"
#include "runtime/base/Error.h"

#include <optional>

namespace objutil {

// What the copies of a promise share. It leaves PENDING_STATE once, and state and value stay fixed
// from then on.
class Promise::Core : public rt::SharedObject {
public:
    struct Entry {
        std::optional<rt::Lifetime::Token> life;
        std::function<void(State, const rt::Value&)> run;
    };

    State state() const { return _state; }

    void attach(Entry entry) {
        _queue.push_back(std::move(entry));
        if (_state != PENDING_STATE) schedule();
    }

    void settle(State state, const rt::Value& value) {
        if (_state != PENDING_STATE) return;
        _state = state;
        _value = value;
        // A thrown error needs a turn even with an empty queue, because process() is what reports
        // it. A handler attached before that turn still hears it.
        if (!_queue.empty() || thrownError()) schedule();
    }

private:
    std::shared_ptr<ThrownError> thrownError() const {
        return _state == REJECTED_STATE ? _value.as<ThrownError>() : nullptr;
    }

    void schedule() {
        // One timer serves all waiting entries. Its callback holds the core, so the turn comes
        // even when the last Promise is gone.
        if (std::exchange(_isScheduled, true)) return;
        onNextTurn([self = rt::shared(this)] { self->process(); });
    }

    void process() {
        // Flag and queue are reset before an entry runs. One that attaches to this same core then
        // starts a new turn and leaves the list being walked alone.
        _isScheduled = false;
        bool isHeard = false;
        for (const Entry& entry : std::exchange(_queue, {})) {
            // Does not count as heard, so an error whose handlers have all expired is still
            // reported.
            if (entry.life && entry.life->expired()) continue;
            isHeard = true;
            entry.run(_state, _value);
        }
        if (!isHeard) reportThrownError();
    }

    void reportThrownError() const {
        const auto error = thrownError();
        // The flag sits on the error, which several promises may share, so that it is delivered at
        // most once.
        if (error && !std::exchange(error->isTaken, true)) rt::deliver([&] { error->rethrow(); });
    }

    State _state = PENDING_STATE;
    rt::Value _value;
    std::vector<Entry> _queue;
    bool _isScheduled = false;
};

Promise::Promise(const std::function<void(const Settle&, const Settle&)>& resolver) {
    const Deferred ends = deferred();
    _core = ends.promise._core;
    try {
        resolver(ends.resolve, ends.reject);
    } catch (const std::exception& error) {
        // Without effect if the resolver had settled the promise before it threw. ThrownError
        // takes the current exception, so it must be made inside the catch block.
        ends.reject(std::make_shared<ThrownError>(error));
    }
}

Deferred Promise::deferred() {
    const auto core = std::make_shared<Core>();
    return {Promise(core), [core](const rt::Value& value) { core->settle(FULFILLED_STATE, value); },
            [core](const rt::Value& reason) { core->settle(REJECTED_STATE, reason); }};
}

Promise Promise::resolve(const rt::Value& value) {
    if (auto core = value.as<Core>()) return Promise(std::move(core));
    return Promise([&](const Settle& fulfil, const Settle&) { fulfil(value); });
}

Promise Promise::reject(const rt::Value& reason) {
    return Promise([&](const Settle&, const Settle& refuse) { refuse(reason); });
}

Promise Promise::delay(int ms) {
    const Deferred later = deferred();
    surelyAfter(ms, [later] { later.resolve({}); });
    return later.promise;
}

Promise Promise::all(const std::vector<Promise>& promises) {
    const rt::Value results = rt::Value::list(std::vector<rt::Value>(promises.size()));
    // Without promises the countdown below would never run and the result would stay pending.
    if (promises.empty()) return resolve(results);

    const Deferred whole = deferred();
    const auto open = std::make_shared<size_t>(promises.size());
    for (size_t i = 0; i < promises.size(); ++i) {
        const auto keep = [=](const rt::Value& value) {
            // Stored by index, so the results keep the order of the promises. If the second of two
            // is fulfilled first, item 1 is filled and the count goes from 2 to 1; item 0 then
            // brings it to 0.
            rt::Value(results).setAt(int(i), value);
            if (--*open == 0) whole.resolve(results);
        };
        promises[i].forward(keep, whole.reject);
    }
    return whole.promise;
}

Promise Promise::queue(std::vector<Promise> promises) {
    const Deferred whole = deferred();
    waitInTurn(std::move(promises), rt::Value::list(), whole);
    return whole.promise;
}

void Promise::waitInTurn(std::vector<Promise> promises, rt::Value results, const Deferred& all) {
    // Ends the recursion. Each step attaches to the front promise and hands on the rest once that
    // is fulfilled, so a rejection further back shows only when its turn comes.
    if (promises.empty()) return all.resolve(results);
    const Promise first = promises.front();
    promises.erase(promises.begin());
    const auto goOn = [=](const rt::Value& value) mutable {
        results.append(value);
        waitInTurn(promises, results, all);
    };
    first.forward(goOn, all.reject);
}

Promise Promise::race(const std::vector<Promise>& promises) {
    const Deferred first = deferred();
    for (const Promise& promise : promises)
        promise.forward(first.resolve, first.reject);
    return first.promise;
}

Promise Promise::then(const rt::Lifetime& life, Handler onFulfilled, Handler onRejected) const {
    const Deferred next = deferred();
    const auto run = [=](State state, const rt::Value& value) {
        runHandler(state == FULFILLED_STATE ? onFulfilled : onRejected, state, value, next);
    };
    _core->attach({life.token(), run});
    return next.promise;
}

Promise Promise::caught(const rt::Lifetime& life, Handler onRejected) const {
    return then(life, {}, std::move(onRejected));
}

Promise Promise::final(const rt::Lifetime& life, const Handler& onCompleted) const {
    return then(life, onCompleted, onCompleted);
}

void Promise::runHandler(const Handler& handler, State state, const rt::Value& value,
                         const Deferred& next) {
    // A reason passes through without being marked as taken, so an error travels down the chain
    // until a handler gets it.
    if (!handler._call) return (state == FULFILLED_STATE ? next.resolve : next.reject)(value);

    // The inner function holds copies, as an awaited promise may settle after this call has
    // returned. With a value of 5, an answer of nothing settles with 5 and an answer of 7 with 7.
    const auto orValue = [&](const Settle& settle) {
        return [=](const rt::Value& result) { settle(result.isUndefined() ? value : result); };
    };
    const auto thrown = value.as<ThrownError>();
    // If the handler throws the error again, it is wrapped in a new ThrownError whose flag is
    // unset, and so can be reported anew.
    if (thrown) thrown->isTaken = true;
    try {
        const rt::Value result = handler._call(value);
        if (const auto awaited = result.as<Core>())
            Promise(awaited).forward(orValue(next.resolve), orValue(next.reject));
        else
            orValue(next.resolve)(result);
    } catch (const std::exception& error) {
        next.reject(std::make_shared<ThrownError>(error));
    }
}

void Promise::forward(Settle onFulfilled, Settle onRejected) const {
    const auto run = [=](State state, const rt::Value& value) {
        (state == FULFILLED_STATE ? onFulfilled : onRejected)(value);
    };
    _core->attach({std::nullopt, run});
}

Promise::State Promise::state() const {
    return _core->state();
}

Promise::operator rt::Value() const {
    return _core;
}

}  // namespace objutil
