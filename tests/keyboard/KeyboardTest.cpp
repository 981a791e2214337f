/*
 * Types on the on-screen keyboard by sending touches at the pixels where its keys lie, and
 * compares the characters it reports, its layout, place and colours. The keyboard is a single
 * shared instance that outlives each test, so the layout one test leaves can carry over.
 * setTarget() opens it with a slide, and the clock has to be advanced before keys rest in their
 * places.
 */
#include "keyboard/VirtualKeyBoard.h"
#include "runtime/display/Image.h"
#include "runtime/display/Tween.h"
#include "testing/Testing.h"

using namespace keyboard;
using namespace KeyBoardTypes;

namespace {

class Keyboard : public testing_support::DrawingTest {
protected:
    Keyboard() {
        keys.init();
        grid()->on(KeyBoardEvent::UPDATE, life,
                   [this](KeyBoardEvent& key) { sent << key.character; });
        keys.on(VirtualKeyBoard::CLOSE, life, [this] { sent << "closed"; });
    }

    const KeyBoardUI::Ptr& grid() const { return keys.keyboard(); }
    void open(const QString& layout = ALPHABETS_LOWER) {
        keys.setTarget(layout);
        // The slide has to end first, or the keys would move away from their measured places.
        clock.advance(520);
    }
    QRectF areaOf(const QString& id) const {
        return find("key:" + id, *grid())->getBounds(screen.nativeStage().get());
    }
    void hit(const QStringList& ids) {
        for (const QString& id : ids) {
            // Looked up for each key, since the one before may have switched the layout.
            const QPointF pixel = areaOf(id).center();
            screen.touch(0, rt::TouchPhase::Began, pixel);
            screen.touch(0, rt::TouchPhase::Ended, pixel);
            clock.advance(1);
        }
    }

    VirtualKeyBoard& keys = VirtualKeyBoard::getInstance();
    QStringList sent;
    // Last member, first destroyed: the shared keyboard stops calling the listeners before sent is
    // gone.
    rt::Lifetime life;
};

}  // namespace

TEST_F(Keyboard, SendsCharactersAndSwitchesLayoutsItself) {
    const struct {
        QString from, ids, sent, to;
    } cases[] = {
        {ALPHABETS_LOWER, "a {space} {del} return", "a {space} {del} {return}", ALPHABETS_LOWER},
        {ALPHABETS_LOWER, "{shift} A a", "A a", ALPHABETS_LOWER},
        {ALPHABETS_UPPER, "{shiftD}", "", ALPHABETS_LOWER},
        {ALPHABETS_LOWER, "{shift} {shiftD}", "", ALPHABETS_UPPER},  // a double tap
        {ALPHABETS_LOWER, ".?123 ABC", "", NUMERIC},
        {ALPHABETS_UPPER, ".?123 1 '", "1 '", NUMERIC},
        {ALPHABETS_UPPER, "{down}", "closed", ALPHABETS_LOWER},
        {NUMERIC, u"#+= € 123 @ ABC"_qs, u"€ @"_qs, ALPHABETS_LOWER},
        {NUMBER_PAD, "# enter", "# enter", NUMBER_PAD},
    };
    for (const auto& each : cases) {
        // Closes the keyboard left open by the last case, without sending "closed", so that
        // setTarget() takes the new layout.
        keys.destroy();
        open(each.from);
        hit(each.ids.split(u' '));
        EXPECT_EQ(std::exchange(sent, {}).join(u' '), each.sent);
        EXPECT_EQ(grid()->layout(), each.to);
    }
}

TEST_F(Keyboard, TwoHandsTypeWithoutWaitingForEachOther) {
    open();
    std::vector<QPointF> places;
    // The places are measured on one layout before typing, so these keys must lie at the same
    // spots after shift.
    for (const QString& id : QString("{shift} h e y {space} {shift} y o").split(u' '))
        places.push_back(areaOf(id).center());
    const int last = int(places.size()) - 1;
    for (int finger = 0; finger <= last; ++finger) {
        screen.touch(finger, rt::TouchPhase::Began, places[finger]);
        clock.advance(20);
        // Each finger lifts 20 ms after the next one has landed. Shift is thus still down when h
        // arrives, yet gives just one capital; the last finger stays down, so o is missing from
        // the first check.
        if (finger > 0) screen.touch(finger - 1, rt::TouchPhase::Ended, places[finger - 1]);
        clock.advance(20);
    }
    EXPECT_EQ(sent.join(u' '), "H e y {space} Y");
    screen.touch(last, rt::TouchPhase::Ended, places[last]);
    clock.advance(1);
    EXPECT_EQ(sent.last(), "o");
}

TEST_F(Keyboard, SlidesUpAndDownWithoutStoppingOtherTweens) {
    const auto exercise = std::make_shared<rt::Quad>(10, 10);
    const auto slide = std::make_shared<rt::Tween>(exercise, 0.3);
    slide->moveTo(100, 0);
    screen.juggler().add(slide);

    keys.setTarget(ALPHABETS_LOWER);
    EXPECT_EQ(grid()->y(), 768);
    clock.advance(520);
    EXPECT_EQ(grid()->getBounds(), QRectF(0, 768 - 346, 1024, 346));
    // The other tween has finished as well: starting the slide must not clear the juggler they
    // share.
    EXPECT_EQ(exercise->x(), 100);
    // While the keyboard is open, another target does not change its layout.
    keys.setTarget(NUMERIC);
    EXPECT_EQ(grid()->layout(), ALPHABETS_LOWER);

    keys.hide();
    keys.hide();
    EXPECT_EQ(sent, QStringList({"closed", "closed"}));
    clock.advance(520);
    EXPECT_EQ(grid()->y(), 818);
    EXPECT_EQ(grid()->alpha(), 0);
}

TEST_F(Keyboard, KeepsItsLayoutWhenItIsDestroyed) {
    open(NUMBER_PAD);
    EXPECT_EQ(grid()->height(), 430);
    keys.destroy();
    EXPECT_EQ(grid()->parent(), nullptr);
    // An unknown name keeps the last layout, here the number pad, which has the enter key.
    open("no such layout");
    hit({"enter"});
    EXPECT_EQ(sent, QStringList{"enter"});
}

TEST_F(Keyboard, FollowsTheScreenAlsoWhileItSlides) {
    keys.setTarget(ALPHABETS_LOWER);
    clock.advance(100);
    screen.setPixels({2048, 1536});
    screen.setStageSize(1024, 768);
    clock.advance(520);
    EXPECT_EQ(grid()->getBounds(), QRectF(0, 1536 - 672, 2048, 672));
    // The keys span 1005 units, drawn at twice the size: 2010 of 2048 pixels leave 19 on each
    // side.
    EXPECT_EQ(areaOf("{shift}").left(), (2048 - 2 * 1005) / 2);

    screen.setPixels({1280, 960});
    EXPECT_EQ(grid()->y() + grid()->height(), 960);
    EXPECT_EQ(areaOf("q").size(), QSizeF(98, 92));
}

TEST_F(Keyboard, LightKeysDimAndDarkKeysLightUpUnderAFinger) {
    open();
    for (const auto& [id, color, lightsUp] :
         {std::tuple{"q", 0xFFFFFFU, false}, std::tuple{"return", 0xC2C5CAU, true}}) {
        // A point near the corner keeps clear of the label in the middle, so the key's own colour
        // is read.
        const QPoint pixel = areaOf(id).topLeft().toPoint() + QPoint(8, 8);
        screen.touch(0, rt::TouchPhase::Began, pixel);
        clock.advance(120);
        const quint32 pressed = colorAt(pixel.x(), pixel.y());
        EXPECT_TRUE(lightsUp ? pressed > color : pressed < color) << id;
        // Leaving the key before lifting cancels it: its colour returns and nothing is sent.
        screen.touch(0, rt::TouchPhase::Moved, {500, 10});
        screen.touch(0, rt::TouchPhase::Ended, {500, 10});
        clock.advance(120);
        EXPECT_EQ(colorAt(pixel.x(), pixel.y()), color);
    }
    EXPECT_TRUE(sent.isEmpty());
}
