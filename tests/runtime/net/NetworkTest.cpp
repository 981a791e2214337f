/*
 * Checks a monitor that keeps asking a local server whether it can be reached, and a host lookup
 * that answers through a callback. The monitor's event carries no state here, so the listener
 * reads isAvailable() at the moment of each change.
 */
#include "runtime/net/Network.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

using namespace rt;
using namespace testing_support;

TEST(ReachabilityMonitor, TellsEveryChangeOnce) {
    LocalServer server;
    const auto monitor = std::make_shared<ReachabilityMonitor>(server.url("/"));
    Lifetime life;
    std::vector<bool> answers;
    monitor->on("status", life, [&] { answers.push_back(monitor->isAvailable()); });

    monitor->start(10);
    // Three requests without a usable answer must lead to one event, as the state changed only
    // once.
    ASSERT_TRUE(waitUntil([&] { return server.requests.size() == 3; }));
    EXPECT_THAT(answers, testing::ElementsAre(false));
    server.on("/", {"up"});
    ASSERT_TRUE(waitUntil([&] { return answers.size() == 2; }));
    server.on("/", {"", 200, {}, LocalAnswer::Fault::HungUp});
    ASSERT_TRUE(waitUntil([&] { return answers.size() == 3; }));
    EXPECT_THAT(answers, testing::ElementsAre(false, true, false));

    monitor->dispose();
    const size_t asked = server.requests.size();
    // Waits for a request that must not come, so this takes its full 100 ms.
    EXPECT_FALSE(waitUntil([&] { return server.requests.size() > asked; }, 100));
}

TEST(Network, LooksUpHostsWithoutWaiting) {
    for (const auto& [host, addresses] : {std::pair("localhost", QStringList{"127.0.0.1"}),
                                          std::pair("no-such-host.invalid", QStringList())}) {
        std::optional<QStringList> answer;
        lookUpHost(host, [&](const QStringList& found) { answer = found; });
        EXPECT_FALSE(answer);
        EXPECT_TRUE(waitUntil([&] { return answer.has_value(); }));
        EXPECT_EQ(answer, addresses);
    }
}
