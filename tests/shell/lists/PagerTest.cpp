/*
 * Drags and turns pages on a test screen with a clock moved by hand, so each movement can be
 * stopped midway or run to its rest. The three views are plain quads that the pager fills by
 * naming them after their page; seen() reads that name in the middle of the screen and litDot()
 * finds the lit dot. show() must come before a pull, and release() and settle() after it.
 */
#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Device.h"
#include "shell/lists/Pager.h"
#include "testing/Testing.h"

#include <QScopedValueRollback>

namespace {

constexpr double width = 1024;

class PagerTest : public testing_support::ScreenTest {
protected:
    PagerTest() {
        shellui::UIHelper::screenWidth = width;
        addToStage(area);
        area->addChild(std::make_shared<rt::Quad>(width, 768));
        // The views start at -1024, 0 and 1024: the page before, the one shown and the one after.
        for (int slot = -1; slot <= 1; ++slot) {
            area->addChild(views.emplace_back(std::make_shared<rt::Quad>(width, 500)));
            views.back()->setX(slot * width);
        }
    }

    void show(int pageCount, int page, Pager::Options options = {}) {
        options.hasSound = false;
        pager.emplace(pan, views, dots, options);
        pager->fill = [](const Pager::View& view, int page) {
            view->setName(QString::number(page));
        };
        pager->show(pageCount, page);
    }

    /// Holds the pages so far from their rest.
    void pull(double distance) {
        // The finger first goes to one unit short of the slop and then takes one step per unit. A
        // pull of -102 thus starts at 1000 and makes 102 steps to the left, at 20 ms for every
        // ten.
        const double from = distance > 0 ? 20 : 1000;
        const double step = std::copysign(1, distance);
        const double begin = from + step * Pager::defaultSlop();
        screen.touch(0, rt::TouchPhase::Began, {from, 300});
        screen.touch(0, rt::TouchPhase::Moved, {begin - step, 300});
        for (int gone = 1; gone <= std::abs(distance); ++gone) {
            finger = {begin + step * (gone - 1), 300};
            screen.touch(0, rt::TouchPhase::Moved, finger);
            if (gone % 10 == 0) clock.advance(20);
        }
        clock.advance(20);
    }
    void release(rt::TouchPhase phase = rt::TouchPhase::Ended) { screen.touch(0, phase, finger); }
    void settle() { clock.advance(2000); }

    /// The page in the middle of the screen.
    QString seen() const { return screen.objectAt({width / 2, 100})->name(); }
    int litDot() const {
        // Dots stand 32 apart, so x / 32 is the index: a lit dot at 64 is number 2. Without a lit
        // one the result is -1.
        for (const auto& dot : dots->icons())
            if (dot->currentFrame() == 1) return int(dot->x() / 32);
        return -1;
    }

    QScopedValueRollback<double> density{rt::device().dotsPerInch, 132};
    rt::Sprite::Ptr area = std::make_shared<rt::Sprite>();
    Pager::Pan pan = Pager::makePan(area);
    Pager::Views views;
    rt::Texture::Ptr dot = rt::Texture::fromColor(32, 32, 0);
    Pager::Dots dots = std::make_shared<shellui::SUPageIndexBar>(std::vector{dot, dot}, 1, 32);
    std::optional<Pager> pager;
    QPointF finger;
};

TEST_F(PagerTest, TurnsAtAHundredUnitsAndSpringsBackAtTheEnds) {
    const struct {
        // A pull of 102 turns the page and one of 97 doesn't. Even 700 units turn only one page,
        // and none past either end. Reversed, a pull to the right leads to the next page and the
        // dots run from right to left.
        bool isReversed;
        int from;
        double distance;
        int to;
    } cases[] = {{false, 1, -102, 2}, {false, 1, -97, 1},  {false, 1, 102, 0}, {false, 0, 700, 0},
                 {false, 2, -700, 2}, {false, 0, -700, 1}, {true, 1, 102, 2},  {true, 1, -102, 0},
                 {true, 0, -300, 0},  {true, 2, 300, 2}};
    for (const auto& [isReversed, from, distance, to] : cases) {
        SCOPED_TRACE(testing::Message() << isReversed << " " << from << " " << distance);
        // Earlier turns have changed the views' places, while a new pager takes them as left,
        // middle and right, so they are put in order of x first.
        std::ranges::sort(views, {}, &rt::DisplayObject::x);
        show(3, from, {.isReversed = isReversed});
        pull(distance);
        release();
        settle();
        EXPECT_EQ(pager->page(), to);
        EXPECT_EQ(seen(), QString::number(to));
        EXPECT_EQ(litDot(), isReversed ? 2 - to : to);
    }
}

TEST_F(PagerTest, LeavesALongDragBehindAndTakesACancelledOneForARelease) {
    show(3, 0);
    pull(-950);
    // After 950 units the page has moved only about 800.
    EXPECT_NEAR(views[1]->x(), -800, 10);
    release(rt::TouchPhase::Cancelled);
    settle();
    EXPECT_EQ(pager->page(), 1);
}

TEST_F(PagerTest, ASinglePageStandsStillUnlessItIsToGiveWay) {
    for (const bool moves : {false, true}) {
        show(1, 0, {.movesSinglePage = moves});
        pull(200);
        // A single page has dots and yields to the finger only if it is told to move, and even
        // then it returns to 0.
        EXPECT_EQ(dots->visible(), moves);
        EXPECT_EQ(views[1]->x() > 0, moves);
        release();
        settle();
        EXPECT_EQ(views[1]->x(), 0);
    }
}

TEST_F(PagerTest, OtherPagesThatComeDuringATurnStayWhereTheyAreShown) {
    show(5, 2);
    pager->turn(1);
    clock.advance(100);
    // The turn was on its way from page 2 to 3. The new pages must end on page 1 as shown, not
    // where the turn was heading.
    pager->show(2, 1);
    settle();
    EXPECT_EQ(pager->page(), 1);
    EXPECT_EQ(seen(), "1");

    // Page 1 is the last of two, so this turn starts no movement.
    pager->turn(1);
    EXPECT_FALSE(pager->isMoving());
    pager->turn(-1);
    settle();
    EXPECT_EQ(seen(), "0");
}

TEST_F(PagerTest, ManyDotsShrinkToTheScreen) {
    show(40, 0);
    // Forty dots of 32 would take 1280 units, so they are shrunk to 1024. Four take 128 and stand
    // in the middle, at (1024 - 128) / 2 = 448.
    EXPECT_DOUBLE_EQ(dots->width(), width);
    pager->show(4, 0);
    EXPECT_EQ(dots->getBounds(), QRectF(448, 0, 128, 32));
}

}  // namespace
