/*
 * Tests alerts, the waiting dialog and toasts, which lie on the native stage above the app. The
 * fixture covers the app's stage with a quad that counts touches and has the stage count keys, so
 * the two counters show whether a dialog kept the input to itself. Time passes only where a test
 * advances the clock.
 */
#include "runtime/app/Dialogs.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::ScreenTest;

namespace {

class DialogsTest : public ScreenTest {
protected:
    DialogsTest() {
        auto app = std::make_shared<Quad>(1024, 768);
        addToStage(app);
        app->on(events::TOUCH, life, [this] { ++touches; });
        screen.stage()->on(events::KEY_DOWN, life, [this] { ++keys; });
    }

    int touches = 0;
    int keys = 0;
    Lifetime life;
};

}  // namespace

TEST_F(DialogsTest, AnAlertTakesEverythingUntilAButtonIsPressed) {
    int pressed = -1;
    dialogs::showAlert("提示", "确认退出么？", {"取消", "确认"}, [&](int button) {
        // The alert has closed before its answer arrives, so the callback is free to open another.
        EXPECT_FALSE(dialogs::isAlertOpen());
        pressed = button;
    });
    EXPECT_TRUE(dialogs::isAlertOpen());
    tap(QPointF(5, 5));
    // The key counts as handled although the app's listener does not hear it.
    EXPECT_TRUE(screen.key(events::KEY_DOWN, Qt::Key_Back, ""));
    press("确认");
    EXPECT_EQ(pressed, 1);
    EXPECT_EQ(touches + keys, 0);

    tap(QPointF(5, 5));
    screen.key(events::KEY_DOWN, Qt::Key_Back, "");
    // One tap reaches the quad as two touch events.
    EXPECT_EQ(touches, 2);
    EXPECT_EQ(keys, 1);
}

TEST_F(DialogsTest, ANewAlertReplacesTheOpenOneAlsoFromItsOwnButton) {
    QStringList pressed;
    dialogs::showAlert("", "first", {"A"}, [&](int) { pressed += "first"; });
    dialogs::showAlert("", "second", {"B"}, [&](int) {
        pressed += "second";
        // Opened while the answer to B is still running. C is pressed once before the clock has
        // moved, which must do nothing, and again after 300 ms, which counts.
        dialogs::showAlert("", "third", {"C"}, [&](int) { pressed += "third"; });
    });
    EXPECT_FALSE(find("A", *screen.nativeStage()));
    press("B");
    press("C");
    EXPECT_EQ(pressed, QStringList{"second"}) << "a double tap on B answers B";
    clock.advance(300);
    press("C");
    EXPECT_EQ(pressed.join(' '), "second third");
    EXPECT_FALSE(dialogs::isAlertOpen());
}

TEST_F(DialogsTest, StaysInFrontAndInsideAScreenOfAnySize) {
    // 200 times 16 characters, 3200 in all, so that the alert has to limit its own size.
    QString text;
    for (int i = 0; i < 200; ++i)
        text += "网络连接不可用，请检查网络设置。";
    dialogs::showAlert("提示", text, {"以后再说", "不再提醒我这个版本", "立即更新"}, {});
    for (const QSize size : {QSize(1920, 1200), QSize(800, 480), QSize(768, 1024)}) {
        screen.setPixels(size);
        const QRectF alert = screen.nativeStage()->getBounds();
        EXPECT_TRUE(QRectF({0, 0}, size).contains(alert)) << size.width();
    }
    // Bigger than the screen and added after the alert: it would cover the button if the alert did
    // not keep itself in front.
    screen.nativeStage()->addChild(std::make_shared<Quad>(2000, 2000));
    press("立即更新");
    EXPECT_FALSE(dialogs::isAlertOpen());
}

TEST_F(DialogsTest, TheWaitingDialogBlocksUntilItIsClosed) {
    // Without an open dialog, closing and updating must simply pass.
    dialogs::closeWaiting();
    dialogs::updateWaiting("nothing is open");
    dialogs::showWaiting("", "正在下载更新...");
    dialogs::updateWaiting("正在下载更新...35%");
    clock.advance(5000);
    tap(QPointF(5, 5));
    EXPECT_EQ(touches, 0);
    dialogs::closeWaiting();
    tap(QPointF(5, 5));
    EXPECT_EQ(touches, 2);
}

TEST_F(DialogsTest, AToastGoesByItselfAndTakesNoTouches) {
    dialogs::showToast("开始下载更新");
    ASSERT_EQ(screen.nativeStage()->numChildren(), 1);
    tap(screen.nativeStage()->getBounds().center());
    EXPECT_EQ(touches, 2);
    clock.advance(1000);
    dialogs::showToast("再来一次", true, dialogs::ToastPlace::Center);
    // The bounds span what lies on the native stage, so a middle near 384, half of 768, also shows
    // that the earlier toast is no longer elsewhere on it.
    EXPECT_LT(std::abs(screen.nativeStage()->getBounds().center().y() - 384), 2);
    // The second toast is still there after 3000 ms and gone after 4000.
    clock.advance(3000);
    EXPECT_EQ(screen.nativeStage()->numChildren(), 1);
    clock.advance(1000);
    EXPECT_EQ(screen.nativeStage()->numChildren(), 0);
}
