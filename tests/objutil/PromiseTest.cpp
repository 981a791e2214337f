/*
 * Checks promises against a clock that is moved by hand: attaching a handler runs nothing, and due
 * handlers run when the clock advances. The fixture gathers errors that reach the uncaught-error
 * handler, while outcomeOf turns the state of a promise into text. Since outcomeOf advances the
 * clock itself, calling it also runs other work that is due, so its place among the steps of a
 * test matters.
 */
#include "objutil/Promise.h"
#include "runtime/base/Error.h"
#include "testing/Testing.h"

using objutil::Deferred;
using objutil::Promise;
using rt::Value;

namespace {

class PromiseTest : public testing::Test {
protected:
    PromiseTest() {
        rt::setUncaughtErrorHandler([this](const std::exception& e) { uncaught << e.what(); });
    }
    // The handler points into this fixture, so it has to be removed before the fixture is gone.
    ~PromiseTest() override { rt::setUncaughtErrorHandler({}); }

    /// "pending", "fulfilled …" or "rejected …", once all that is due has run.
    QString outcomeOf(const Promise& promise) {
        QString outcome = "pending";
        // This lifetime ends on return, which keeps a promise that settles later from writing to
        // the local outcome.
        const rt::Lifetime watching;
        promise.then(
            watching,
            [&](const Value& value) { outcome = "fulfilled " + objutil::messageOf(value); },
            [&](const Value& reason) { outcome = "rejected " + objutil::messageOf(reason); });
        // Advancing by zero runs what is due without letting time pass: a delay of 0 settles here,
        // one of 10 stays pending.
        clock.advance(0);
        return outcome;
    }
    auto note(const QString& text) {
        return [this, text] { heard << text; };
    }
    static void fail() { throw rt::Error("broken"); }

    rt::ManualClock clock;
    rt::Lifetime life;
    QStringList heard, uncaught;
};

}  // namespace

TEST_F(PromiseTest, HandlersRunTogetherInTheirTurnAmongTheTimers) {
    const Promise promise = Promise::resolve(1);
    clock.after(0, life, note("timer before"));
    promise.then(life, note("first")).then(life, note("chained"));
    clock.after(0, life, note("timer after"));
    // Handlers of one promise share the turn claimed by the first of them, so "second" runs ahead
    // of "timer after" although it was attached later. A handler added during that turn has to
    // wait for a later one, as does the chained one.
    promise.then(life, [&] {
        heard << "second";
        promise.then(life, note("late"));
    });
    EXPECT_TRUE(heard.isEmpty());

    clock.advance(0);
    EXPECT_EQ(heard.join(','), "timer before,first,second,timer after,chained,late");
}

TEST_F(PromiseTest, AChainPassesOnRecoversAndWaits) {
    const Promise yes = Promise::resolve("yes");
    const Promise no = Promise::reject("no");
    const auto expect = [&](const Promise& chain, const QString& outcome) {
        EXPECT_EQ(outcomeOf(chain), outcome);
    };
    // A handler that returns nothing passes the old value on, whereas a returned null replaces it.
    expect(yes.then(life, [] {}), "fulfilled yes");
    expect(yes.then(life, [] { return nullptr; }), "fulfilled null");
    // The size of a text value is 0 here, so the sum is 7.
    expect(yes.then(life, [](const Value& value) { return value.size() + 7; }), "fulfilled 7");
    expect(yes.caught(life, [] { return 1; }), "fulfilled yes");
    expect(no.then(life, [] { return 1; }), "rejected no");
    expect(no.caught(life, [] { return 1; }), "fulfilled 1");
    // final turns a rejection into a fulfilment that carries the reason.
    expect(no.final(life, [] {}), "fulfilled no");
    expect(yes.then(life, [&] { return no; }), "rejected no");
    // A returned promise is awaited, and when it settles without a value of its own the chain
    // keeps the earlier one, "yes".
    expect(yes.then(life, [] { return Promise::reject(); }), "rejected yes");
    expect(yes.then(life, [] { return Promise::delay(0); }), "fulfilled yes");
    expect(yes.then(life, [] { return Promise::delay(10); }), "pending");
    expect(yes.then(life, fail), "rejected broken");
    expect(Promise([](auto&, auto&) { fail(); }), "rejected broken");
    EXPECT_TRUE(uncaught.isEmpty());
}

TEST_F(PromiseTest, TheFirstSettlementCountsAndAdoptsNoPromise) {
    const Promise inner = Promise::reject("no");
    const Deferred outer = Promise::deferred();
    // Unlike a promise returned from a handler, one passed to resolve is not awaited: outer is
    // fulfilled with inner as its value, although inner is rejected. The later reject has no
    // effect.
    outer.resolve(inner);
    outer.reject("late");
    outer.promise.then(life, [&](const Value& value) {
        // Resolving with a value that already holds a promise gives back that same promise.
        EXPECT_EQ(Promise::resolve(value), inner);
        heard << "fulfilled";
    });
    clock.advance(0);
    EXPECT_EQ(heard.join(','), "fulfilled");
}

TEST_F(PromiseTest, AChainEndsWithItsLifetime) {
    rt::Lifetime brief;
    const Promise chain = Promise::resolve().then(brief, note("ran"));
    // The handler belongs to the ended lifetime, so it never runs and the chain built on it never
    // settles.
    brief.end();
    EXPECT_EQ(outcomeOf(chain), "pending");
    EXPECT_TRUE(heard.isEmpty());
}

TEST_F(PromiseTest, AThrownErrorThatNobodyTakesIsReportedOnce) {
    // A rejection with a plain value is not reported, and neither is a thrown error that a later
    // link of the chain catches.
    Promise::reject("plain").then(life, [] {});
    Promise::resolve().then(life, fail).then(life, [] {}).caught(life, [] {});
    clock.advance(0);
    EXPECT_TRUE(uncaught.isEmpty());

    const Promise broken = Promise::resolve().then(life, fail);
    // Two followers depend on the same failure and neither handles it, yet it is reported once.
    broken.then(life, [] {});
    Promise::all({broken});
    clock.advance(0);
    EXPECT_EQ(uncaught, QStringList{"broken"});

    rt::Lifetime brief;
    Promise::resolve().then(life, fail).caught(brief, [] {});
    // The only catcher ends before it can run, so the error counts as untaken and becomes the
    // second report.
    brief.end();
    clock.advance(0);
    EXPECT_EQ(uncaught.size(), 2);
    testing_support::takeErrors();
}

TEST_F(PromiseTest, SeveralAreAwaitedTogetherInTurnOrInARace) {
    const Deferred slow = Promise::deferred();
    const std::vector<Promise> good = {slow.promise, Promise::resolve("b")};
    const std::vector<Promise> bad = {slow.promise, Promise::reject("no")};
    const Promise all = Promise::all(good), queue = Promise::queue(good);
    // A queue looks at its promises in turn, so the rejection behind the slow one stays hidden
    // until slow settles, while all rejects at once.
    const Promise badQueue = Promise::queue(bad);
    EXPECT_EQ(outcomeOf(all), "pending");
    EXPECT_EQ(outcomeOf(Promise::all(bad)), "rejected no");
    EXPECT_EQ(outcomeOf(badQueue), "pending");
    EXPECT_EQ(outcomeOf(Promise::race(good)), "fulfilled b");

    slow.resolve("a");
    EXPECT_EQ(outcomeOf(all), "fulfilled a,b");
    EXPECT_EQ(outcomeOf(queue), "fulfilled a,b");
    EXPECT_EQ(outcomeOf(badQueue), "rejected no");
    // With nothing to wait for, all is fulfilled with an empty list, but a race has no winner and
    // stays pending.
    EXPECT_EQ(outcomeOf(Promise::all({})), "fulfilled ");
    EXPECT_EQ(outcomeOf(Promise::race({})), "pending");
}
