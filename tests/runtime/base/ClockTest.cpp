/*
 * Pins down when callbacks run and when they no longer may, without waiting in real time. Tests
 * move a ManualClock on with advance() and bind their timers, listeners and functions to a
 * Lifetime, whose end silences them.
 */
#include "runtime/base/Clock.h"
#include "runtime/base/EventDispatcher.h"
#include "testing/Testing.h"

using namespace rt;

TEST(ManualClock, RunsTimersAtTheirOwnMomentsAlsoThoseThatTimersStart) {
    ManualClock clock;
    Lifetime life;
    std::vector<qint64> moments;
    clock.every(100, life, [&] { moments.push_back(clock.runTime()); });
    clock.after(150, life,
                [&] { clock.after(20, life, [&] { moments.push_back(clock.runTime()); }); });
    // One call spans all the timers. The timer at 150 starts another while the clock stands at
    // 150, not yet at 300, so the inner one is due at 150 + 20 = 170, between the ticks at 100 and
    // 200.
    clock.advance(300);
    EXPECT_THAT(moments, testing::ElementsAre(100, 170, 200, 300));
}

TEST(Lifetime, NothingBoundRunsAfterTheEnd) {
    ManualClock clock;
    int calls = 0;
    auto life = std::make_unique<Lifetime>();
    const auto answer = life->bind([&] { return ++calls; });
    EventDispatcher dispatcher;
    dispatcher.on("change", *life, [&] { ++calls; });
    clock.after(10, *life, [&] { ++calls; });
    life.reset();

    // The bound function can still be called after its life has ended: it gives a default int, 0,
    // and leaves calls untouched.
    EXPECT_EQ(answer(), 0);
    dispatcher.dispatchEventWith("change");
    clock.advance(20);
    EXPECT_EQ(calls, 0);
}

TEST(EventDispatcher, AListenerRemovedByAnEarlierOneDoesNotRun) {
    auto dispatcher = std::make_shared<EventDispatcher>();
    Lifetime life;
    QStringList calls;
    const Listener second(life, [&] { calls += "second"; });
    dispatcher->on("change", life, [&] {
        calls += "first";
        dispatcher->removeEventListener("change", second);
    });
    dispatcher->addEventListener("change", second);
    dispatcher->addEventListener("change", second);
    dispatcher->dispatchEventWith("change");
    EXPECT_EQ(calls, QStringList{"first"});
}
