/*
 * Checks UIHelper's static helpers and the group cancelling of TimeoutManager. Time passes through
 * clock.advance, so tweens and timeouts run as far as a test takes them. The helpers mostly change
 * the view they are given, and the tests read the result back from it.
 */
#include "clientlib/shellui/KitTest.h"
#include "clientlib/shellui/TimeoutManager.h"
#include "runtime/display/Tween.h"

using namespace shellui;

TEST_F(KitTest, ATweenReadsItsSettingsFromATable) {
    const auto view = std::make_shared<rt::Quad>(10, 10);
    int ends = 0;
    testing_support::LogCapture log;
    UIHelper::createTween(
        view, 1,
        rt::Value::object({{"x", 100},
                           {"transition", "easeOut"},
                           {"color", 3},
                           {"onComplete", rt::Value::callback([&] { ++ends; })}}));
    // The unknown key is logged and skipped, while the other settings of the same table still take
    // effect.
    EXPECT_THAT(log.lines, testing::ElementsAre("error: Invalid tween property: color"));
    clock.advance(500);
    // Halfway through the second a linear tween would stand at 50; more than 60 shows that easeOut
    // was applied.
    EXPECT_GT(view->x(), 60);
    clock.advance(600);
    EXPECT_EQ(view->x(), 100);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(UIHelper::createTween(nullptr, 1), nullptr);
}

TEST_F(KitTest, ALongTextIsShortened) {
    rt::TextField field(400, 40, "a rather long name", "Arial", 20);
    UIHelper::resetVisiableWidth(field, 100);
    EXPECT_TRUE(field.text().startsWith("a rat") && field.text().endsWith("...")) << field.text();
    EXPECT_LE(field.textBounds().width(), 100);
    UIHelper::resetVisiableWidth(field, 1);
    EXPECT_EQ(field.text(), "...");
    // The helper overwrites the text, so it is set afresh for each width. 𠮷 and 🎉 take two UTF-16
    // units each, and a cut between them would leave invalid text.
    for (double width = 200; width > 0; width -= 10) {
        field.setText("三年级𠮷a🎉b班");
        UIHelper::resetVisiableWidth(field, width);
        EXPECT_TRUE(field.text().isValidUtf16()) << "half a character is left";
    }
}

TEST_F(KitTest, FitsAHeightFirst) {
    // The widest that may be, and the limits that are tried.
    struct {
        QSizeF size;
        QPointF scale;
    } const cases[] = {{{100, 100}, {1.2, 1.2}},  // as high as may be
                       {{50, 50}, {1.3, 1.3}},    // at most 1.3
                       {{400, 100}, {0.75, 1}}};  // squeezed when it is too wide even then
    for (const auto& [size, scale] : cases) {
        rt::Quad view(size.width(), size.height());
        // A height of 120 would make the 400 x 100 view 480 wide, over the 300 allowed; it gets
        // 300/400 = 0.75 across and 100/100 = 1 down.
        UIHelper::scaleHeightFirst(view, 300, 120, 280, 100);
        EXPECT_EQ(QPointF(view.scaleX(), view.scaleY()), scale);
    }
}

TEST_F(KitTest, DrawsTheTreeOfAView) {
    const auto view = build<SUContainer>(
        "<item name='page'><item name='panel'>"
        "<item type='STLButton' name='ok' x='7' texture_args='a:t1'/>"
        "</item></item>");
    // A property that the view lacks is printed as null instead of being left out.
    EXPECT_EQ(UIHelper::getDisplayListStructStr(view.get(), {"x", "hue"}),
              "displayList struct:\npage\n"
              "    └─SUContainer:panel ,x:0 ,hue: null\n"
              "        └─SUSButton:ok ,x:7 ,hue: null\n"
              "            └─Image: ,x:0 ,hue: null\n");
}

TEST_F(KitTest, PendingCallsAreCancelledTogether) {
    TimeoutManager timeouts;
    int calls = 0;
    timeouts.createTimeout([&] { ++calls; }, 10);
    clock.advance(20);
    timeouts.createTimeout([&] { ++calls; }, 10);
    timeouts.createTimeout([&] { ++calls; }, 10);
    // An empty callback has to be accepted too. Only the very first call came due before clearAll,
    // hence the count of 1.
    timeouts.createTimeout({}, 10);
    timeouts.clearAll();
    clock.advance(20);
    EXPECT_EQ(calls, 1);
}
