#pragma once

#include "objutil/ThrownError.h"
#include "runtime/base/Lifetime.h"
#include "runtime/base/Value.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

namespace objutil {

struct Deferred;

/// A result that comes later. Copies are the same promise.
///
///     host->callAsync(SHARE_WORKS, query)
///         .then(_life, [this](const rt::Value& reply) { show(reply["qrcode"].text()); })
///         .caught(_life, [this] { apologize(); });
///
/// Handlers never run inside the call that attaches them or settles the promise, but on a timer of
/// 0 ms, in the order of attaching. One whose lifetime has ended does not run, and its chain ends
/// there. What a handler throws rejects its chain with a ThrownError; if nobody takes that, it goes
/// to rt::deliver. Other rejections that nobody takes are dropped.
class Promise final {
public:
    enum State { PENDING_STATE, FULFILLED_STATE, REJECTED_STATE };
    static constexpr const char* VERSION = "0.1.0";

    /// Only the first call of the two of a promise counts.
    using Settle = std::function<void(const rt::Value&)>;

    /// A function that takes the value or nothing. It answers nothing, which passes the value on;
    /// or another value; or a promise, which the chain then waits for.
    class Handler {
    public:
        Handler() = default;
        template <class F>
        requires std::is_invocable_v<F&> || std::is_invocable_v<F&, const rt::Value&> Handler(
            F function);

    private:
        friend class Promise;
        std::function<rt::Value(const rt::Value&)> _call;
    };

    /// Calls the resolver at once; what it throws rejects the promise.
    explicit Promise(
        const std::function<void(const Settle& resolve, const Settle& reject)>& resolver);
    static Deferred deferred();
    /// For a value that holds a promise: that promise.
    static Promise resolve(const rt::Value& value = {});
    static Promise reject(const rt::Value& reason = {});
    static Promise delay(int ms);

    /// The list of all results, or the first rejection.
    static Promise all(const std::vector<Promise>& promises);
    /// The same, but it waits for one after the other.
    static Promise queue(std::vector<Promise> promises);
    /// Whichever settles first.
    static Promise race(const std::vector<Promise>& promises);

    Promise then(const rt::Lifetime& life, Handler onFulfilled, Handler onRejected = {}) const;
    /// Unless the handler throws or answers a rejected promise, the chain goes on as fulfilled.
    Promise caught(const rt::Lifetime& life, Handler onRejected) const;
    /// For either outcome; it takes a rejection just as caught() does.
    Promise final(const rt::Lifetime& life, const Handler& onCompleted) const;

    State state() const;
    operator rt::Value() const;
    bool operator==(const Promise&) const = default;

private:
    class Core;
    explicit Promise(std::shared_ptr<Core> core) : _core(std::move(core)) {}
    /// Passes on or handles what a promise was settled with.
    static void runHandler(const Handler& handler, State state, const rt::Value& value,
                           const Deferred& next);
    static void waitInTurn(std::vector<Promise> promises, rt::Value results, const Deferred& all);
    void forward(Settle onFulfilled, Settle onRejected) const;

    std::shared_ptr<Core> _core;
};

/// A promise with its two ends, for code that settles it somewhere else.
struct Deferred {
    Promise promise;
    Promise::Settle resolve;
    Promise::Settle reject;
};

template <class F>
requires std::is_invocable_v<F&> || std::is_invocable_v<F&, const rt::Value&>
Promise::Handler::Handler(F function)
    : _call([function = std::move(function)](const rt::Value& value) mutable -> rt::Value {
          const auto call = [&] {
              if constexpr (std::is_invocable_v<F&, const rt::Value&>)
                  return function(value);
              else
                  return function();
          };
          if constexpr (std::is_void_v<decltype(call())>) {
              call();
              return {};
          } else {
              return call();
          }
      }) {}

}  // namespace objutil
