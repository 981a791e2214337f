/*
 * Checks in the running app that alerts are shown one at a time, and which alerts a start brings
 * up on different devices. The tests send alerts or describe a device, then look for the button on
 * the screen, by which they know the open alert. Tapping it, or pressing the back key, makes way
 * for the next one.
 */
#include "ane/extension/Extension.h"
#include "runtime/app/Application.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Device.h"
#include "testing/AppTest.h"

using rt::Value;
using Names = NotificationName;

namespace {

class AlertsTest : public testing_support::AppTest {
protected:
    /// The button of the open alert, or nothing.
    QString open() {
        // The first name found is returned; finding none gives a null string, which compares equal
        // to an empty one.
        for (const char* name : {"A", "B", "C", "D", "知道了", "继续使用", "确定下载"})
            if (pupil.sees(name)) return name;
        return {};
    }
    void show(const QString& button, const std::function<void()>& pressed = {}) {
        facade().sendNotification(
            Names::SHOW_ALERT,
            Value::object({{"content", "…"},
                           {"btn1", button},
                           {"btn1Callback", pressed ? Value::callback(pressed) : Value()},
                           {"cancelable", button == "D"}}));
    }
};

}  // namespace

TEST_F(AlertsTest, AlertsWaitForEachOther) {
    ASSERT_TRUE(startToFirstPage());
    show("A", [this] {
        show("C");
        throw rt::Error("a callback that fails holds nobody up");
    });
    show("D");
    show("B");
    EXPECT_EQ(open(), "A");
    EXPECT_THROW(pupil.tap("A"), scripted::Stuck) << "she hears of the error";
    EXPECT_EQ(open(), "C") << "what an answer asks comes before those that wait";
    pupil.tap("C");
    EXPECT_EQ(open(), "D");
    // D is the only alert sent as cancelable, so the back key may close it and let B follow.
    pupil.pressBack();
    EXPECT_EQ(open(), "B") << "the back key closed the one before";
    pupil.tap("B");
    EXPECT_EQ(open(), "");
}

TEST_F(AlertsTest, TheTabletIsCheckedOnceAfterTheStart) {
    // The last two fields are the buttons of the first and second alert after the start, empty for
    // none. 854 x 480 pixels at 240 dpi make a diagonal of about 4.1 inches, 1280 x 800 at 213
    // about 7.1. The small screen brings its alert first, then x86 brings another, except on the
    // last model.
    const struct {
        QSize pixels;
        double dotsPerInch;
        QString cpu;
        QString model;
        QString warning;
        QString next;
    } cases[] = {
        {{1280, 800}, 213, "armeabi-v7a", "Tab", "", ""},
        {{854, 480}, 240, "armeabi-v7a", "Phone", "继续使用", ""},
        {{854, 480}, 240, "x86", "Phone", "继续使用", "确定下载"},
        {{1280, 800}, 213, "x86", "Tab", "确定下载", ""},
        {{1280, 800}, 213, "x86", "MI PAD 2", "", ""},
    };
    for (const auto& [pixels, dotsPerInch, cpu, model, warning, next] : cases) {
        rt::Device& device = rt::device();
        device.screenPixels = pixels;
        device.dotsPerInch = dotsPerInch;
        device.productCpu = cpu;
        device.productModel = model;
        ASSERT_TRUE(startToFirstPage());
        EXPECT_EQ(open(), warning) << model;
        if (!warning.isEmpty()) pupil.tap(warning);
        EXPECT_EQ(open(), next) << model;

        // Asks for the check again within the same run: it must add no alert, so the screen shows
        // what it did before.
        facade().sendNotification(Names::COMMAND_CHECK_SPACE_AVAILABLE);
        EXPECT_EQ(open(), next) << model;
        close();
    }
}
