/*
 * Tests what the application tells its listeners, which addresses it gives to the browser and how
 * a second start meets a running one. The fixture gathers the types of the life-cycle and key
 * events in one list, so that a test can compare a whole sequence as text. The tests of two starts
 * put SingleInstance objects on two threads, which meet in a temporary directory.
 */
#include "runtime/app/Application.h"
#include "runtime/app/SingleInstance.h"
#include "runtime/base/Directories.h"
#include "runtime/display/Touch.h"
#include "testing/Testing.h"

#include <QEventLoop>
#include <QTemporaryDir>

#include <atomic>
#include <barrier>
#include <chrono>
#include <thread>

using namespace rt;
using testing_support::ScreenTest;

namespace {

class ApplicationTest : public ScreenTest {
protected:
    ApplicationTest() {
        for (const QString& type : {Application::ACTIVATE, Application::DEACTIVATE,
                                    Application::EXITING, events::KEY_DOWN})
            application().on(type, life, [this, type] { heard += type; });
    }
    // The browser callback of a test refers to a list local to that test, so it must not stay
    // behind.
    ~ApplicationTest() override { application().browser = nullptr; }

    QStringList heard;
    Lifetime life;
};

}  // namespace

TEST_F(ApplicationTest, TellsOnceThatItLeavesTheFrontAndComesBack) {
    // The app counts as active already, so this call is silent, as is the second deactivate: four
    // calls give two events.
    application().activate();
    application().deactivate();
    application().deactivate();
    application().activate();
    EXPECT_EQ(heard.join(' '), "deactivate activate");
}

TEST_F(ApplicationTest, TheBackKeyEndsTheAppUnlessSomebodyPreventsIt) {
    application().pressKey(Qt::Key_A, "a");
    application().pressKey(Qt::Key_Back);
    EXPECT_EQ(heard.join(' '), "keyDown keyDown exiting");
    heard.clear();
    // The fixture's own listener still hears the key; what the prevention holds back is the
    // "exiting" that followed above.
    application().on(events::KEY_DOWN, life, [](Event& event) { event.preventDefault(); });
    application().pressKey(Qt::Key_Back);
    EXPECT_EQ(heard.join(' '), "keyDown");
}

TEST_F(ApplicationTest, TheLinkThatStartedTheAppWaitsForItsListener) {
    application().invoke({"kidora://from=reset"});
    // The link must outlast a full second without a listener. The clock moves once more after
    // on(), so delivery need not happen inside that call, while the later link is expected at
    // once.
    clock.advance(1000);
    Value received;
    application().on(Application::INVOKE, life, [&](Event& event) { received = event.data; });
    clock.advance(1);
    EXPECT_EQ(received.toText(), "kidora://from=reset");
    application().invoke({"kidora://later"});
    EXPECT_EQ(received.toText(), "kidora://later");
}

TEST_F(ApplicationTest, OpensOnlyPagesAndStoresInTheBrowser) {
    QStringList opened;
    application().browser = [&](const QString& url) { opened += url; };
    EXPECT_TRUE(application().openInBrowser("https://example.org/a?b=1"));
    EXPECT_TRUE(application().openInBrowser("market://details?id=kidora"));
    // The space and the braces are not allowed in a strict address, yet they must not keep the
    // page from opening.
    EXPECT_TRUE(application().openInBrowser("http://example.org/Kidora 2.apk?from={app}"));
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "example.org", ""})
        EXPECT_FALSE(application().openInBrowser(url)) << url;
    EXPECT_EQ(opened.size(), 3);
}

TEST_F(ApplicationTest, ASecondStartHandsItsLinkToTheFirst) {
    QTemporaryDir folder;
    setDirectories(folder.path(), folder.path());
    Value received;
    application().on(Application::INVOKE, life, [&](Event& event) { received = event.data; });

    SingleInstance first;
    // False means that nobody was there to take the link, so this instance is the one that runs.
    ASSERT_FALSE(first.handOver({}));
    bool isHandedOver = false;
    std::thread second([&] { isHandedOver = SingleInstance().handOver({"kidora://from=reset"}); });
    EXPECT_TRUE(testing_support::waitUntil([&] { return received.size() == 1; }));
    // The other thread writes isHandedOver without a lock, so it may be read only after the join.
    second.join();
    EXPECT_TRUE(isHandedOver);
    EXPECT_EQ(received.toText(), "kidora://from=reset");
}

TEST_F(ApplicationTest, ASecondStartGoesOnWhenTheFirstEndsWithoutHearingIt) {
    QTemporaryDir folder;
    setDirectories(folder.path(), folder.path());
    auto first = std::make_unique<SingleInstance>();
    ASSERT_FALSE(first->handOver({}));
    // Starts as true, so the expected false has to come from the second thread.
    bool isHandedOver = true;
    std::thread second([&] { isHandedOver = SingleInstance().handOver({}); });
    // Leaves the second time to ask. This thread runs no events while it sleeps, and then the
    // first is gone.
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    first.reset();
    second.join();
    EXPECT_FALSE(isHandedOver);
}

TEST_F(ApplicationTest, OfTwoStartsAtOnceOneRuns) {
    QTemporaryDir folder;
    setDirectories(folder.path(), folder.path());
    application().on(Application::INVOKE, life, [] {});
    for (int round = 0; round < 10; ++round) {
        std::atomic<int> running = 0;
        std::atomic<int> ended = 0;
        // Both threads have built their instance before either asks, so that they really compete.
        std::barrier together(2);
        const auto start = [&] {
            QEventLoop events;
            SingleInstance app;
            together.arrive_and_wait();
            if (app.handOver({})) {
                ++ended;
                return;
            }
            ++running;
            // The winner keeps handling events until the other has its answer. If both won,
            // running would be 2 and the loops would still end, so the assertion fails instead of
            // the test hanging.
            while (running + ended < 2)
                events.processEvents();
        };
        std::thread other(start);
        start();
        other.join();
        ASSERT_EQ(running, 1);
    }
}
