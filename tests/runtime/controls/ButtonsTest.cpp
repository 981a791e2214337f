/*
 * Plays touches on a test screen and watches how buttons, toggles, sliders and page indicators
 * respond. Controls are put on the stage first, then tap() and drag() send the touches, and
 * listeners record what was reported. The clock is moved on where two taps must not count as one
 * double tap.
 */
#include "runtime/base/Error.h"
#include "runtime/controls/Button.h"
#include "runtime/controls/PageIndicator.h"
#include "runtime/controls/Slider.h"
#include "runtime/controls/Toggle.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::ScreenTest;

namespace {

std::shared_ptr<Check> makeCheck(double x = 0) {
    auto check = std::make_shared<Check>();
    // The skin gives the check an area of 50 x 50 that a finger can hit.
    check->setSkin(Check::Skin::Up, std::make_shared<Quad>(50, 50));
    check->setX(x);
    return check;
}

// The thumb is 20 wide in a slider of 220, which leaves a way of 200 for the values 0 to 100: two
// pixels for each unit.
std::shared_ptr<Slider> makeSlider() {
    auto slider = std::make_shared<Slider>();
    slider->setThumb(std::make_shared<Quad>(20, 20));
    slider->setTracks(std::make_shared<Quad>(100, 10), std::make_shared<Quad>(100, 10));
    slider->setWidth(220);
    slider->maximum = 100;
    return slider;
}

}  // namespace

TEST_F(ScreenTest, AFingerMayStrayALittleOffAButton) {
    auto button = std::make_shared<Button>(Texture::fromColor(100, 50, 0));
    button->setPosition(200, 200);
    addToStage(button);
    Lifetime life;
    int taps = 0;
    // Listening on the stage works because the event bubbles up from the button.
    screen.stage()->on(events::TRIGGERED, life, [&] { ++taps; });

    // The button covers y from 200 to 250. Ending at 160 is 40 above it and still a tap; ending at
    // 140 is 60 above and no longer one.
    drag({210, 210}, {210, 160});
    EXPECT_EQ(taps, 1);
    drag({210, 210}, {210, 140});
    EXPECT_EQ(taps, 1);

    // Once lost, a press does not come back.
    screen.touch(0, TouchPhase::Began, {210, 210});
    EXPECT_TRUE(button->isDown());
    screen.touch(0, TouchPhase::Moved, {210, 100});
    screen.touch(0, TouchPhase::Ended, {210, 210});
    EXPECT_EQ(taps, 1);

    button->setEnabled(false);
    tap(*button);
    EXPECT_EQ(taps, 1);
}

TEST_F(ScreenTest, AToggleTurnsOverAfterItReportedTheTap) {
    auto check = makeCheck();
    addToStage(check);
    Lifetime life;
    QStringList events;
    check->on(events::TRIGGERED, life,
              [&] { events += check->isSelected() ? "tap on" : "tap off"; });
    check->on(events::CHANGE, life, [&] { events += "change"; });
    tap(*check);
    tap(*check);  // the second half of a double tap
    // The quick second tap adds nothing to events. After this pause the next tap counts afresh, so
    // two taps of the three are recorded, each with its change.
    clock.advance(300);
    tap(*check);
    EXPECT_EQ(events, QStringList({"tap off", "change", "tap on", "change"}));

    clock.advance(300);
    check->isToggle = false;
    tap(*check);
    EXPECT_FALSE(check->isSelected());
}

TEST_F(ScreenTest, AToggleGroupKeepsOneItemSelected) {
    ToggleGroup group;
    Lifetime life;
    std::vector<int> changes;
    group.on(events::CHANGE, life, [&] { changes.push_back(group.selectedIndex()); });
    for (int i = 0; i < 3; ++i) {
        group.addItem(makeCheck(100 * i));
        addToStage(group.items().back());
    }
    tap(QPointF(110, 10));
    tap(QPointF(110, 10));
    EXPECT_EQ(group.selectedItem(), group.items()[1]);
    EXPECT_TRUE(group.items()[1]->isSelected());
    EXPECT_FALSE(group.items()[0]->isSelected());
    // The 0 comes from adding the first item, which is selected at once because a selection is
    // required. The second tap on item 1 neither clears it nor reports a change.
    EXPECT_THAT(changes, testing::ElementsAre(0, 1));

    group.removeItem(group.items()[1]);
    // The former item 2 has moved up to index 1 and inherits the selection. With two items left,
    // index 2 is out of range.
    EXPECT_TRUE(group.items()[1]->isSelected());
    EXPECT_THROW(group.setSelectedIndex(2), ArgumentError);

    group.isSelectionRequired = false;
    // This item is the selected one, and a tap may now turn it off, leaving -1 for no selection.
    tap(QPointF(210, 10));
    EXPECT_EQ(group.selectedIndex(), -1);
}

TEST_F(ScreenTest, ASliderFollowsTheFingerInSteps) {
    auto slider = makeSlider();
    slider->step = 10;
    addToStage(slider);
    Lifetime life;
    QStringList events;
    for (const char* type : {"beginInteraction", "change", "endInteraction"})
        slider->on(type, life, [&, type] { events += type; });

    // Held at its left edge, the thumb does not jump.
    drag({2, 10}, {3, 10}, 1);
    EXPECT_EQ(events, QStringList({"beginInteraction", "endInteraction"}));
    // The finger moves 86 to the right, which is 43 units and becomes 40 in steps of 10. It also
    // leaves the slider downwards without losing the thumb.
    drag({10, 10}, {96, 90}, 1);
    EXPECT_EQ(slider->value(), 40);
    // A tap on the track brings the middle of the thumb there: (210 - 10) / 2 = 100.
    tap(QPointF(210, 10));
    EXPECT_EQ(slider->value(), 100);
    // With a page set, a tap on the track moves one page towards the finger: 100 - 20 = 80, not
    // the 20 that x = 50 stands for.
    slider->page = 20;
    tap(QPointF(50, 10));
    EXPECT_EQ(slider->value(), 80);
    slider->setValue(-5);
    EXPECT_EQ(slider->value(), 0);
}

TEST_F(ScreenTest, APageIndicatorGoesAPageTowardsTheFinger) {
    auto pages = std::make_shared<PageIndicator>(
        PageIndicator::Style{Texture::fromColor(20, 20, 0), Texture::fromColor(20, 20, 1)});
    pages->setPageCount(5);
    pages->setSelectedIndex(2);
    pages->setPosition(100, 100);
    addToStage(pages);
    // Five symbols of 20 with four gaps of 8 make 132, so the row reaches from x = 100 to 232.
    EXPECT_EQ(pages->width(), 5 * 20 + 4 * 8);
    // The finger is on the last symbol's column, yet the page goes from 2 to 3, not to 4. It is
    // also 10 below the symbols and still counts.
    tap(QPointF(230, 130));
    EXPECT_EQ(pages->selectedIndex(), 3);
    tap(QPointF(105, 110));
    EXPECT_EQ(pages->selectedIndex(), 2);
    pages->setPageCount(2);
    // Page 2 no longer exists, so the selection falls back to the last page.
    EXPECT_EQ(pages->selectedIndex(), 1);
}
