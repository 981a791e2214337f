/*
 * Sends touches, keys and frames through the screen and records who hears of them. The tests with
 * a table of cases build a scene, replay the touches and compare a list of what the listeners
 * wrote down with the expected text. Time matters here, since a tap soon after another at the same
 * place is treated differently from a later one. For that reason the cases advance the clock
 * before they end, so that the next one starts without a recent tap.
 */
#include "runtime/base/Error.h"
#include "runtime/display/Image.h"
#include "runtime/display/LastTap.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::ScreenTest;

TEST_F(ScreenTest, AHandlerThatThrowsStopsNeitherTheOthersNorTheFrames) {
    Lifetime life;
    int runs = 0;
    // Registered first, so that the counting listener after it runs only if the error is caught
    // for each listener by itself.
    screen.stage()->on(events::ENTER_FRAME, life, [] { throw Error("broken"); });
    screen.stage()->on(events::ENTER_FRAME, life, [&] { ++runs; });
    addToStage(std::make_shared<Quad>(10, 10));
    int drawn = 0;
    screen.setDrawHandler([&] {
        ++drawn;
        screen.render();
    });
    clock.advance(100);
    // 100 ms hold five frames of 20 ms. Each one calls both listeners and collects one error, but
    // nothing visible changes after the first, so only that one is drawn.
    EXPECT_EQ(runs, 5);
    EXPECT_EQ(drawn, 1);
    EXPECT_EQ(testing_support::takeErrors().size(), 5);
}

TEST_F(ScreenTest, TheStageHearsTheEndOfATouchWhoseTargetIsGone) {
    auto quad = std::make_shared<Quad>(100, 100);
    addToStage(quad);
    Lifetime life;
    std::vector<TouchPhase> phases;
    screen.stage()->on(events::TOUCH, life, [&](const TouchEvent& event) {
        const auto touch = event.touch(*screen.stage());
        if (touch) phases.push_back(touch->phase);
        // Takes the target away at the beginning of the touch. The end then has no object on the
        // stage to go to, and still the stage must be told.
        quad->removeFromParent();
    });
    tap(QPointF(10, 10));
    EXPECT_EQ(phases, (std::vector{TouchPhase::Began, TouchPhase::Ended}));
}

TEST_F(ScreenTest, ASecondTapReachesNothingButWhatTheFirstOneMet) {
    // Each case changes the scene in answer to the first tap. The text lists who hears the end of
    // each tap: "front front" when the second is let through, and "front" alone when it is
    // swallowed. "back" must not appear, since it only came under the finger through the change.
    const struct {
        const char* what;
        std::function<void(Sprite&)> onTap;
        QString told;
    } cases[] = {
        {"a drum", [](Sprite&) {}, "front front"},
        {"another face", [](Sprite& front) { front.children()[1]->setVisible(false); },
         "front front"},
        {"gone", [](Sprite& front) { front.removeFromParent(); }, "front"},
        {"moved away", [](Sprite& front) { front.setX(100); }, "front"},
        {"locked", [](Sprite& front) { front.setTouchable(false); }, "front"},
        {"covered", [this](Sprite&) { addToStage(std::make_shared<Quad>(100, 100)); }, "front"},
        {"scrolled", [](Sprite& front) { front.setY(-50); }, "front"},
        {"its part gone", [](Sprite& front) { front.removeChildAt(1); }, "front"},
        {"a new meaning", [](Sprite&) { LastTap::current().changeMeaning(); }, "front"},
    };
    for (const auto& [what, onTap, expected] : cases) {
        SCOPED_TRACE(what);
        Lifetime life;
        QStringList told;
        const auto add = [&](const QString& name, double height) {
            const auto thing = std::make_shared<Sprite>();
            // Two faces of the same size lie on each other, so that hiding the upper one still
            // leaves the same sprite under the finger.
            for (int face = 0; face < 2; ++face)
                thing->addChild(std::make_shared<Quad>(100, height));
            // The listener takes a plain pointer, because a shared one held by the object's own
            // listener would keep the object alive.
            thing->on(events::TOUCH, life, [&told, name, thing = thing.get()](TouchEvent& event) {
                if (event.touch(*thing, TouchPhase::Ended)) told += name;
            });
            addToStage(thing);
            return thing;
        };
        add("back", 200);
        const auto front = add("front", 150);
        // Added after the listener that writes the name, and relying on that order: at the first
        // tap the list already has one entry. At a second tap it has two, so the change is made
        // once.
        front->on(events::TOUCH, life, [&, onTap = onTap](TouchEvent& event) {
            if (event.touch(*front, TouchPhase::Ended) && told.size() == 1) onTap(*front);
        });
        tap(QPointF(50, 50));
        clock.advance(100);
        tap(QPointF(55, 55));
        EXPECT_EQ(told.join(' '), expected);
        // Beside it everything can be touched at once, and after a moment also there.
        tap(QPointF(50, 180));
        // Enough time for a tap at the old place to count as a fresh one.
        clock.advance(300);
        told.clear();
        tap(QPointF(50, 50));
        // One object hears the tap, whichever is on top now. In the covered case that is a quad
        // without a listener, so nobody does.
        EXPECT_EQ(told.size(), what == QString("covered") ? 0 : 1);
        screen.stage()->removeChildren(true);
        clock.advance(300);
    }
}

TEST_F(ScreenTest, ASecondTapReachesNothingWhenTheFirstOneMetWhatWentUnderTheFinger) {
    const Lifetime life;
    int touches = 0;
    const auto behind = std::make_shared<Quad>(100, 100);
    behind->on(events::TOUCH, life, [&] { ++touches; });
    addToStage(behind);
    const auto page = std::make_shared<Sprite>();
    page->on(events::TOUCH, life, [] {});
    const auto button = std::make_shared<Quad>(100, 100);
    page->addChild(button);
    addToStage(page);

    screen.touch(0, TouchPhase::Began, {50, 50});
    // The touch began on the button, which is gone before the finger lifts. The page has nothing
    // else in it, so the next tap would land on the quad behind.
    button->removeFromParent();
    screen.touch(0, TouchPhase::Ended, {50, 50});
    tap(QPointF(50, 50));
    EXPECT_EQ(touches, 0);
    clock.advance(300);
    tap(QPointF(50, 50));
    // The swallowed tap gave nothing; the later one gives two events, its beginning and its end.
    EXPECT_EQ(touches, 2);
}

TEST_F(ScreenTest, WhoeverKeepsTappingOnePlaceIsHeardAgainAfterAMoment) {
    for (const qint64 interval : {130, 180, 230, 280}) {
        SCOPED_TRACE(interval);
        const Lifetime life;
        int taken = 0;
        // More pages than can be taken in the time, as each one goes away when tapped and bares
        // the next.
        for (int i = 0; i < 20; ++i) {
            const auto page = std::make_shared<Quad>(100, 100);
            page->on(events::TOUCH, life, [&taken, page = page.get()](const TouchEvent& event) {
                if (!event.touch(*page, TouchPhase::Ended)) return;
                ++taken;
                page->removeFromParent();
            });
            addToStage(page);
        }
        for (qint64 time = 0; time < 6000; time += interval) {
            tap(QPointF(50, 50));
            clock.advance(interval);
        }
        // At most one page goes every 600 ms, and at the latest one interval after that, when the
        // next tap comes. For an interval of 130 this allows 8 to 10 pages, for 280 it allows 6 to
        // 10.
        EXPECT_LE(taken, 6000 / 600);
        EXPECT_GE(taken, 6000 / (600 + interval));
        screen.stage()->removeChildren(true);
    }
}

TEST_F(ScreenTest, ASecondTapThatTravelsIsADragFromWhereItCameDown) {
    using enum TouchPhase;
    struct Step {
        int finger;
        TouchPhase phase;
        double x;
    };
    // The finger comes down where a tap has just been, so its beginning is held back until it has
    // travelled. 10 units are too few and nothing is told; 30 are enough, and then the beginning
    // is told first, with its own place, 50. Once that has happened, coming back to 51 is an
    // ordinary move. A second finger on the card takes the held one's turn, but one at 500 is
    // beside the 400 wide card and does not.
    const struct {
        const char* what;
        std::vector<Step> steps;
        QString told;
    } cases[] = {
        {"a double tap", {{1, Began, 50}, {1, Moved, 60}, {1, Ended, 60}}, ""},
        {"a line",
         {{1, Began, 50}, {1, Moved, 60}, {1, Moved, 80}, {1, Moved, 51}, {1, Ended, 50}},
         "began 50, moved 80, moved 51, ended 50"},
        {"a flick", {{1, Began, 50}, {1, Ended, 90}}, "began 50, ended 90"},
        {"a finger that is lost", {{1, Began, 50}, {1, Cancelled, 90}, {1, Moved, 90}}, ""},
        {"another finger is first",
         {{1, Began, 50}, {2, Began, 300}, {1, Moved, 90}, {2, Ended, 300}, {1, Moved, 95}},
         "began 300, ended 300"},
        {"a thumb holds the tablet",
         {{1, Began, 50}, {2, Began, 500}, {1, Moved, 90}, {2, Ended, 500}, {1, Ended, 90}},
         "began 50, moved 90, ended 90"},
    };
    const Lifetime life;
    QStringList told;
    const auto card = std::make_shared<Quad>(400, 100);
    card->on(events::TOUCH, life, [&](const TouchEvent& event) {
        // The names stand at the numbers of the phases; the empty one holds the place of
        // Stationary, which is skipped below.
        const QStringList phases{"began", "moved", "", "ended", "cancelled"};
        for (const Touch& touch : event.touchesOn(*card))
            if (touch.phase != Stationary)
                told += phases[int(touch.phase)] + ' ' + QString::number(touch.global.x());
    });
    addToStage(card);
    for (const auto& [what, steps, expected] : cases) {
        SCOPED_TRACE(what);
        tap(QPointF(50, 50));
        // After this the second tap is no longer let through just because it meets the same card.
        LastTap::current().changeMeaning();
        told.clear();
        clock.advance(100);
        for (const Step& step : steps) {
            screen.touch(step.finger, step.phase, {step.x, 50});
            clock.advance(20);
        }
        EXPECT_EQ(told.join(", "), expected);
        // Some cases leave a finger down, which would otherwise reach into the next one.
        screen.cancelTouches();
        clock.advance(1000);
    }
}

TEST_F(ScreenTest, AThumbWhereNothingHearsOfItKeepsNoFingerOut) {
    const Lifetime life;
    int taps = 0;
    const auto button = std::make_shared<Quad>(100, 100);
    button->on(events::TOUCH, life, [&](const TouchEvent& event) {
        taps += event.touch(*button, TouchPhase::Ended).has_value();
    });
    // A large quad without a listener, on which the thumb rests. The stage does listen, but that
    // alone must not make the thumb count as a touch in use.
    addToStage(std::make_shared<Quad>(800, 600));
    addToStage(button);
    screen.stage()->on(events::TOUCH, life, [] {});
    screen.touch(1, TouchPhase::Began, {500, 50});
    tap(QPointF(50, 50));
    // Without this pause the second tap would follow closely on the first.
    clock.advance(1000);
    tap(QPointF(50, 50));
    EXPECT_EQ(taps, 2);

    // One that holds a button does.
    button->on(events::TRIGGERED, life, [] {});
    screen.touch(2, TouchPhase::Began, {20, 20});
    screen.touch(3, TouchPhase::Began, {50, 50});
    screen.touch(3, TouchPhase::Ended, {50, 50});
    // Finger 2 is held on the button, which now has a trigger, so finger 3 is kept out and the
    // count stays as it was.
    EXPECT_EQ(taps, 2);
}

TEST_F(ScreenTest, AThumbThatRestsAtTheRimOfAListGivesWayToTheNextFinger) {
    using enum TouchPhase;
    // The list is 1024 wide and 500 high, and the button lies at 350 to 450 on top of it. A thumb
    // that rests near the left or right rim gives way: the list hears that it is cancelled and the
    // next finger is heard. One that has moved by 40 or began at 100 keeps its touch, so the tap
    // is not told and only the thumb's end is. The same holds when the next finger lands at 550,
    // below the list.
    const struct {
        const char* what;
        double start, farthest;
        QPointF next;
        QString told;
    } cases[] = {
        {"it rests", 30, 45, {400, 50}, "list cancelled, button ended"},
        {"it rests on the right", 1000, 990, {400, 50}, "list cancelled, button ended"},
        {"the other hand swipes", 30, 30, {400, 300}, "list cancelled, list ended"},
        {"it has swiped and come back", 30, 70, {400, 50}, "list ended"},
        {"it means to swipe", 100, 100, {400, 50}, "list ended"},
        {"the other one holds the tablet", 30, 30, {400, 550}, "list ended"},
    };
    for (const auto& [what, start, farthest, next, expected] : cases) {
        SCOPED_TRACE(what);
        const Lifetime life;
        QStringList told;
        const auto add = [&](const QString& name, double width, double height) {
            const auto thing = std::make_shared<Quad>(width, height);
            thing->on(events::TOUCH, life, [&told, name, thing = thing.get()](TouchEvent& event) {
                if (event.touch(*thing, Ended)) told += name + " ended";
                if (event.touch(*thing, Cancelled)) told += name + " cancelled";
            });
            addToStage(thing);
            return thing;
        };
        add("list", 1024, 500);
        add("button", 100, 100)->setX(350);
        screen.touch(1, Began, {start, 300});
        // The thumb goes out and back, so it is at its starting place again when the next finger
        // comes. What counts is how far it has been, not where it is.
        for (const double x : {farthest, start})
            screen.touch(1, Moved, {x, 300});
        tap(next);
        screen.touch(1, Ended, {start, 300});
        EXPECT_EQ(told.join(", "), expected);
        screen.stage()->removeChildren();
        clock.advance(1000);
    }
}

TEST_F(ScreenTest, AThumbThatRestsAtTheRimGivesWayAlsoAfterKeysWereTyped) {
    using enum TouchPhase;
    const struct {
        const char* what;
        QPointF thumb;
        // How many taps on the button are heard while the thumb rests there. Only a thumb on the
        // key, which has a trigger, keeps its hold.
        int taps;
    } cases[] = {{"on the page", {30, 250}, 1},
                 {"on the ground of the keyboard", {30, 550}, 1},
                 {"on a key", {30, 350}, 0}};
    const Lifetime life;
    int taps = 0;
    const auto page = std::make_shared<Quad>(1024, 300);
    page->on(events::TOUCH, life, [] {});
    addToStage(page);
    const auto button = std::make_shared<Quad>(100, 100);
    button->on(events::TOUCH, life,
               [&](const TouchEvent& event) { taps += event.touch(*button, Ended).has_value(); });
    addToStage(button);
    const auto keyboard = std::make_shared<Sprite>();
    keyboard->multitouch = true;
    keyboard->on(events::TOUCH, life, [] {});
    keyboard->setY(300);
    const auto key = std::make_shared<Quad>(500, 100);
    key->on(events::TRIGGERED, life, [] {});
    keyboard->addChild(std::make_shared<Quad>(1024, 300));
    keyboard->addChild(key);
    addToStage(keyboard);
    for (const auto& [what, thumb, expected] : cases) {
        SCOPED_TRACE(what);
        taps = 0;
        screen.touch(1, Began, thumb);
        // Lands on the key, 500 wide and at 300 to 400 from the top. This tap in between must not
        // stop the thumb from giving way to the one on the button.
        tap(QPointF(400, 350));
        tap(QPointF(50, 50));
        EXPECT_EQ(taps, expected);
        screen.touch(1, Ended, thumb);
        clock.advance(1000);
    }
}

TEST_F(ScreenTest, KeysGoToTheNativeStageThenToTheKeyboardsOwnerThenToTheStage) {
    struct Input : KeyboardClient {
        // Takes A and refuses everything else, so that A ends here and B goes on to the stage.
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
    // False, because the stage's listener only notes the key and does not prevent its default.
    EXPECT_FALSE(screen.key(events::KEY_DOWN, Qt::Key_B, "b"));
    EXPECT_EQ(reached, "stage");

    screen.nativeStage()->on(events::KEY_DOWN, life, [&](Event& event) { event.preventDefault(); });
    EXPECT_TRUE(screen.key(events::KEY_DOWN, Qt::Key_B, "b"));
    // Still a single entry: the native stage comes first, and preventing the default there keeps
    // the key from the stage.
    EXPECT_EQ(reached, "stage");
    screen.setKeyboardClient(nullptr);
    EXPECT_TRUE(input->hasLost);
}
