#include "runtime/base/Error.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::LogCapture;
using testing_support::ScreenTest;

TEST_F(ScreenTest, AHandlerThatThrowsStopsNeitherTheOthersNorTheFrames) {
    Lifetime life;
    int runs = 0;
    screen.stage()->on(events::ENTER_FRAME, life, [] { throw Error("broken"); });
    screen.stage()->on(events::ENTER_FRAME, life, [&] { ++runs; });
    addToStage(std::make_shared<Quad>(10, 10));
    int drawn = 0;
    screen.setDrawHandler([&] {
        ++drawn;
        screen.render();
    });
    LogCapture log(LogLevel::Error);
    clock.advance(100);
    EXPECT_EQ(runs, 5);
    EXPECT_EQ(drawn, 1);
    EXPECT_EQ(log.lines.size(), 5);
}

TEST_F(ScreenTest, TheStageHearsTheEndOfATouchWhoseTargetIsGone) {
    auto quad = std::make_shared<Quad>(100, 100);
    addToStage(quad);
    Lifetime life;
    std::vector<TouchPhase> phases;
    screen.stage()->on(events::TOUCH, life, [&](const TouchEvent& event) {
        const auto touch = event.touch(*screen.stage());
        if (touch) phases.push_back(touch->phase);
        quad->removeFromParent();
    });
    tap(QPointF(10, 10));
    EXPECT_EQ(phases, (std::vector{TouchPhase::Began, TouchPhase::Ended}));
}

TEST_F(ScreenTest, KeysGoToTheNativeStageThenToTheKeyboardsOwnerThenToTheStage) {
    struct Input : KeyboardClient {
        bool keyPressed(const KeyEvent& key) override { return key.key == Qt::Key_A; }
        void textCommitted(const QString&) override {}
        void textComposed(const QString&) override {}
        QRectF caretArea() const override { return {}; }
        void focusLost() override { hasLost = true; }
        bool hasLost = false;
    };
    Lifetime life;
    QString reached;
    screen.stage()->on(events::KEY_DOWN, life, [&] { reached += "stage"; });
    auto input = std::make_shared<Input>();
    screen.setKeyboardClient(input);
    EXPECT_TRUE(screen.key(events::KEY_DOWN, Qt::Key_A, "a"));
    EXPECT_FALSE(screen.key(events::KEY_DOWN, Qt::Key_B, "b"));
    EXPECT_EQ(reached, "stage");

    screen.nativeStage()->on(events::KEY_DOWN, life, [&](Event& event) { event.preventDefault(); });
    EXPECT_TRUE(screen.key(events::KEY_DOWN, Qt::Key_B, "b"));
    EXPECT_EQ(reached, "stage");
    screen.setKeyboardClient(nullptr);
    EXPECT_TRUE(input->hasLost);
}
