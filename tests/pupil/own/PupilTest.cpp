/*
 * Tests the scripted pupil on a small stage with real controls. Buttons note their names in a
 * shared list when they are triggered, and the tests compare that list with what she should have
 * reached. Covers laid over the page, changed properties and timed movements make the buttons
 * harder to see or to touch. The last test checks the message that she gives when she cannot go
 * on.
 */
#include "pupil/Pupil.h"
#include "runtime/app/Dialogs.h"
#include "runtime/controls/Button.h"
#include "runtime/controls/Scroller.h"
#include "runtime/controls/TextInput.h"
#include "testing/Testing.h"

using scripted::Thing;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

/// On a screen with two pixels for each unit.
class PupilTest : public testing_support::ScreenTest {
protected:
    PupilTest() {
        screen.setStageSize(512, 384);
        addToStage(page);
        page->setName("page");
        // Gives the page an area of its own over the whole stage, so that the page itself can be
        // tapped.
        page->addChild(std::make_shared<rt::Quad>(512, 384));
    }

    rt::Button::Ptr addButton(const QString& name, rt::Sprite& parent, QPointF place = {}) {
        const auto button =
            std::make_shared<rt::Button>(rt::Texture::fromColor(100, 50, 0), "Press " + name);
        button->setName(name);
        button->setPosition(place);
        button->on(rt::events::TRIGGERED, life, [this, name] { pressed += name; });
        parent.addChild(button);
        return button;
    }

    // Lies at the left edge over the full height. Buttons are 100 wide, so at x = 0 a cover of 70
    // leaves 30 units free and one of 100 leaves none.
    rt::DisplayObject::Ptr addCover(double width) {
        const auto cover = std::make_shared<rt::Quad>(width, 384);
        cover->setName("cover");
        addToStage(cover);
        return cover;
    }

    scripted::Pupil pupil{clock};
    rt::Sprite::Ptr page = std::make_shared<rt::Sprite>();
    QStringList pressed;
    // Declared last and so destroyed first, before the list that the handlers write to.
    rt::Lifetime life;
};

}  // namespace

TEST_F(PupilTest, SheSeesAndTouchesOnlyWhatAChildCan) {
    using Button = rt::Button;
    // Seen and touched are separate: a button that is covered, disabled or locked is still seen.
    // Moved to x = -70, it has 30 of its 100 units on the screen, which is enough for both.
    const struct {
        const char* what;
        std::function<void(Button&)> change;
        bool isSeen;
        bool isTouched;
    } cases[] = {
        {"plain", [](Button&) {}, true, true},
        {"half off the screen", [](Button& button) { button.setX(-70); }, true, true},
        {"half covered", [this](Button&) { addCover(70); }, true, true},
        {"covered", [this](Button&) { addCover(100); }, true, false},
        {"disabled", [](Button& button) { button.setEnabled(false); }, true, false},
        {"locked", [this](Button&) { page->setTouchable(false); }, true, false},
        {"hidden", [](Button& button) { button.setVisible(false); }, false, false},
        {"transparent", [](Button& button) { button.setAlpha(0); }, false, false},
        {"off the screen", [](Button& button) { button.setX(512); }, false, false},
        {"clipped", [this](Button&) { page->setClipRect(QRectF(100, 0, 9, 9)); }, false, false},
    };
    for (const auto& [what, change, isSeen, isTouched] : cases) {
        const auto button = addButton("go", *page);
        change(*button);
        for (const Thing& thing :
             {Thing("page/g*"), Thing::text("Press go"), Thing::of<Button>()}) {
            EXPECT_EQ(pupil.sees(thing), isSeen) << what << ": " << thing.description();
            EXPECT_EQ(pupil.canTouch(thing), isTouched) << what << ": " << thing.description();
            if (isTouched) pupil.tap(thing);
        }
        // The same button is found by path, by text and by type, and tapped each time, hence three
        // presses. The exchange empties the list for the next case.
        EXPECT_EQ(std::exchange(pressed, {}).size(), isTouched ? 3 : 0) << what;
        button->removeFromParent();
        screen.stage()->removeChild(pupil.find("cover"));
        // The lock is undone for the next case, but the clip rectangle is not, so the clipped case
        // has to stay the last.
        page->setTouchable(true);
    }
}

TEST_F(PupilTest, SheWaitsUntilAThingIsFreeAndAtRest) {
    const auto button = addButton("go", *page);
    const auto cover = addCover(512);
    clock.after(3000, life, [&] { cover->removeFromParent(); });
    // Once the cover is gone, the button moves 80 units every 20 ms until it reaches 400, which
    // takes five steps. A tap aimed too early would miss it.
    clock.every(20, life, [&] {
        if (!cover->parent() && button->x() < 400) button->setX(button->x() + 80);
    });
    pupil.tap("go");
    EXPECT_THAT(pressed, ElementsAre("go"));
}

TEST_F(PupilTest, OfTwoWithOneNameSheTapsTheOneThatSheCanReach) {
    addButton("go", *page, {200, 0});
    // This one stands at x = 0, wholly under the cover, while the first at x = 200 is free.
    addButton("go", *page)->setCaption("<the other>");
    addCover(100);
    pupil.tap("go");
    EXPECT_THAT(pressed, ElementsAre("go"));
    EXPECT_FALSE(pupil.canTouch(Thing("go").showing("<the other>")));
}

TEST_F(PupilTest, OnlyADoubleTapCountsAsOne) {
    QList<int> counts;
    page->on(rt::events::TOUCH, life, [&](const rt::TouchEvent& event) {
        if (const auto touch = event.touch(*page, rt::TouchPhase::Began)) counts += touch->tapCount;
    });
    pupil.tap("page");
    pupil.tap("page");
    pupil.doubleTap("page");
    // Two single taps in a row stay separate and count 1 each; the double tap adds a 1 and a 2.
    EXPECT_THAT(counts, ElementsAre(1, 1, 1, 2));
}

TEST_F(PupilTest, SheScrollsBothWaysTypesAndAnswersAlerts) {
    const auto list = std::make_shared<rt::ScrollContainer>();
    list->setWidth(200);
    list->setHeight(200);
    page->addChild(list);
    for (int row = 0; row < 20; ++row)
        addButton("row" + QString::number(row), *list, {0, row * 60.0});
    // Row 18 lies at 1080 in a list 200 high, so she must scroll down. From there row 1, at 60, is
    // out of sight again and makes her scroll up.
    for (const char* row : {"row18", "row1"}) {
        EXPECT_FALSE(pupil.sees(row));
        pupil.scrollTo(row, list);
        pupil.tap(row);
    }
    // The rows end with row19, so the search has to give up instead of scrolling on for ever.
    EXPECT_THROW(pupil.scrollTo("row20", list), scripted::Stuck);

    const auto input = std::make_shared<rt::TextInput>();
    input->setPosition(250, 0);
    input->setWidth(200);
    input->setHeight(40);
    input->setText("a text that is longer than its field");
    page->addChild(input);
    // The old text must be replaced, not added to, and the new one has characters outside the
    // Latin alphabet.
    pupil.fill(input, "Hi 小雨");
    EXPECT_EQ(pupil.read(input), "Hi 小雨");

    rt::dialogs::showAlert("", "Sure?", {"no", "yes"}, [this](int) { pressed += "answer"; });
    // The open alert keeps her from the input behind it until it is answered.
    EXPECT_FALSE(pupil.canTouch(input));
    pupil.tap("yes");
    EXPECT_THAT(pressed, ElementsAre("row18", "row1", "answer"));
}

TEST_F(PupilTest, WhenSheIsStuckSheTellsWhy) {
    const auto button = addButton("go", *page);
    const auto cover = addCover(512);
    // The message has to name what lies under her finger and to list what is on the stage, with
    // captions and nesting.
    EXPECT_THAT([&] { pupil.tap("go"); },
                ThrowsMessage<scripted::Stuck>(AllOf(HasSubstr("her finger meets 'cover'"),
                                                     HasSubstr("page(go(\"Press go\")) cover"))));
    cover->removeFromParent();
    // With the way free, the tap succeeds but the handler throws; that error must surface in her
    // own message.
    button->on(rt::events::TRIGGERED, life, [] { throw rt::Error("the moon fell down"); });
    EXPECT_THAT([&] { pupil.tap("go"); }, ThrowsMessage<scripted::Stuck>(HasSubstr("the moon")));
}
