/*
 * Tests a real window of the window system in both directions. For what goes out, pixels are
 * grabbed from the desktop and compared with the screen; for what comes in, events are sent to the
 * window and watched at the stage, the application and the keyboard client. SetUp has to find the
 * surface and see it exposed before a test can use it. What the window system does in its own time
 * is awaited with waitUntil.
 */
#include "runtime/app/Application.h"
#include "runtime/app/Window.h"
#include "runtime/controls/TextInput.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QOpenGLContext>
#include <QPixmap>
#include <QPointingDevice>
#include <QScreen>
#include <QWindow>

#include <xcb/xcb.h>

using namespace rt;
using testing_support::ScreenTest;
using testing_support::waitUntil;

namespace {

class WindowTest : public ScreenTest {
protected:
    void SetUp() override {
        window.show();
        // Takes the first top-level window for this one, so no other may stand before it in the
        // list.
        surface = QGuiApplication::topLevelWindows().constFirst();
        // A fatal failure in SetUp keeps the test body from running on a window that never
        // appeared.
        ASSERT_TRUE(waitUntil([&] { return surface->isExposed(); }));
    }

    // The event is handled before sendEvent returns, so a test can check the effect in its next
    // line, and a temporary lives long enough.
    void send(QEvent&& event) { QCoreApplication::sendEvent(surface, &event); }
    void mouse(QEvent::Type type, QPointF at, Qt::MouseButton button = Qt::LeftButton) {
        // Qt keeps the button that caused an event apart from those held down. A move has no cause
        // but may have a held button, and a release has a cause but leaves nothing held. A move
        // with NoButton is thus mere hovering.
        const bool isHeld = type != QEvent::MouseButtonRelease;
        send(QMouseEvent(type, at, at, type == QEvent::MouseMove ? Qt::NoButton : button,
                         isHeld ? button : Qt::NoButton, Qt::NoModifier));
    }
    QColor colorInWindow(int x, int y) {
        // Asks the desktop and not the screen object, so it sees what really arrived in the
        // window.
        const QPixmap seen = surface->screen()->grabWindow(surface->winId());
        return seen.toImage().pixelColor(x, y);
    }

    Window window{screen, "Kidora"};
    QWindow* surface = nullptr;
    Lifetime life;
};

// Notes in one string how text came in: from keys bare, committed in square brackets, composed in
// round ones.
struct Input : KeyboardClient {
    bool keyPressed(const KeyEvent& key) override {
        typed += key.text;
        return true;
    }
    void textCommitted(const QString& text) override { typed += "[" + text + "]"; }
    void textComposed(const QString& text) override { typed += "(" + text + ")"; }
    QRectF caretArea() const override { return {10, 20, 2, 30}; }
    Qt::InputMethodHints inputHints() const override { return Qt::ImhHiddenText; }
    void focusLost() override {}
    QString typed;
};

}  // namespace

TEST_F(WindowTest, ShowsTheScreenAlsoAfterItsContextWasLost) {
    auto quad = std::make_shared<Quad>(1024, 768, 0xFF0000);
    addToStage(quad);
    clock.advance(20);
    EXPECT_TRUE(waitUntil([&] { return colorInWindow(500, 300) == QColor(255, 0, 0); }));

    const auto before = screen.gpu();
    QOpenGLContext::currentContext()->create();  // ends the old one with all its textures
    // The new colour makes a frame necessary and tells it from the old one: green can only have
    // been drawn after the loss.
    quad->setColor(0x00FF00);
    clock.advance(20);
    EXPECT_TRUE(waitUntil([&] { return colorInWindow(500, 300) == QColor(0, 255, 0); }));
    EXPECT_NE(screen.gpu(), before);
}

TEST_F(WindowTest, ShowsWhatChangesAndKeepsTheRest) {
    addToStage(std::make_shared<Quad>(1024, 300, 0x00FF00));
    const auto ball = std::make_shared<Image>(Texture::fromColor(500, 270, 0xFF0000));
    addToStage(ball);
    const auto showsScreen = [&] {
        const QImage seen = surface->screen()->grabWindow(surface->winId()).toImage();
        // Images of different formats do not compare as equal, so the snapshot takes on that of
        // the grab.
        return seen == screen.snapshot().convertToFormat(seen.format());
    };
    // The ball, 500 by 270, first lies inside, then leaves the right and lower edges (1000 + 500
    // is past 1024), then the left and lower ones (500 + 270 is past 768). From one place to the
    // next, what it covered must come back, green or background.
    for (const QPointF place : {QPointF(5, 7), {333, 290}, {1000, 760}, {-9, 500}, {2, 503}}) {
        ball->setPosition(place);
        clock.advance(2000);  // so that the graphics processor rests in between
        EXPECT_TRUE(waitUntil(showsScreen)) << place.x();
    }

    // Nothing changes while the window is hidden, so the picture has to return without a change on
    // the stage to call for it.
    surface->hide();
    ASSERT_TRUE(waitUntil([&] { return !surface->isExposed(); }));
    surface->show();
    EXPECT_TRUE(waitUntil(showsScreen));
}

TEST_F(WindowTest, AMouseIsOneFinger) {
    QStringList seen;
    screen.stage()->on(events::TOUCH, life, [&](Event& event) {
        const Touch& touch = dynamic_cast<TouchEvent&>(event).touches.front();
        seen += QString("%1:%2").arg(int(touch.phase)).arg(touch.global.x());
    });
    mouse(QEvent::MouseMove, {5, 5}, Qt::NoButton);
    mouse(QEvent::MouseButtonPress, {10, 10});
    mouse(QEvent::MouseMove, {20, 10});
    mouse(QEvent::MouseButtonPress, {20, 10}, Qt::RightButton);
    mouse(QEvent::MouseButtonRelease, {30, 10});
    // Three of the five events come through, as phase and x. Hovering without a button is no
    // touch, and the right button neither starts a second finger nor disturbs the first.
    EXPECT_EQ(seen.join(' '), "0:10 1:20 3:30");
}

TEST_F(WindowTest, TouchesCountAgainAfterTheSystemTookAFinger) {
    QStringList seen;
    screen.stage()->on(events::TOUCH, life, [&](Event& event) {
        const Touch& touch = dynamic_cast<TouchEvent&>(event).touches.front();
        seen += QString("%1:%2").arg(touch.id).arg(int(touch.phase));
    });
    const auto* device = QPointingDevice::primaryPointingDevice();
    const auto press = [&](int id) {
        const QEventPoint point(id, QEventPoint::Pressed, {50, 50}, {50, 50});
        send(QTouchEvent(QEvent::TouchBegin, device, Qt::NoModifier, {point}));
    };
    press(1);
    send(QTouchEvent(QEvent::TouchCancel, device));
    press(2);
    // Each entry is the touch's id, here one above that of the system's point, and its phase. The
    // cancel ends the first finger with phase 4; without that it would still count as down when
    // the next begins with phase 0.
    EXPECT_EQ(seen.join(' '), "2:0 2:4 3:0");
}

TEST_F(WindowTest, TheMouseBecomesAHandOverWhatCanBeTapped) {
    const auto button = std::make_shared<Quad>(50, 50);
    addToStage(button);
    button->on(events::TRIGGERED, life, [] {});
    const auto isHandAt = [&](double x) {
        // The cursor follows from the move, so the mouse is moved again before each question, even
        // to the same place.
        mouse(QEvent::MouseMove, QPointF(x, 20), Qt::NoButton);
        return surface->cursor().shape() == Qt::PointingHandCursor;
    };
    EXPECT_TRUE(isHandAt(20));
    EXPECT_FALSE(isHandAt(100));

    const auto card = std::make_shared<Sprite>();
    card->addChild(std::make_shared<Quad>(50, 50));
    card->setX(80);
    addToStage(card);
    bool hasSound = false;
    Lifetime taps;
    // The card lies from x = 80 to 130. The condition is asked anew as the mouse moves, so the
    // hand follows hasSound without another call.
    useHandCursor(*card, taps, [&] { return hasSound; });
    EXPECT_FALSE(isHandAt(100));
    hasSound = true;
    EXPECT_TRUE(isHandAt(100));
    // Restarting ends what was tied to the lifetime, so the hand goes although hasSound is still
    // true.
    taps.restart();
    EXPECT_FALSE(isHandAt(100));
}

TEST_F(WindowTest, ATabletHeldUprightShowsThePictureTurned) {
    const auto quad = std::make_shared<Quad>(100, 50, 0x0000FF);
    addToStage(quad);
    clock.advance(20);
    quad->setColor(0xFF0000);  // so that it is turned after a frame that showed a part
    clock.advance(20);
    int touches = 0;
    quad->on(events::TOUCH, life, [&] { ++touches; });
    // Both limits are set to the new size, so that none set earlier can hold the window back.
    surface->setMinimumSize({600, 800});
    surface->setMaximumSize({600, 800});
    surface->resize(600, 800);
    // The window is 600 by 800 but the screen stays wide, 800 by 600, and is shown turned.
    ASSERT_TRUE(waitUntil([&] { return screen.pixels() == QSize(800, 600); }));
    EXPECT_EQ(screen.stage()->stageWidth(), 800);

    clock.advance(20);
    // A point (x, y) of the screen appears at (600 - y, x) in the window. The quad, 100 by 50,
    // thus fills x from 550 to 600 and y from 0 to 100: (595, 95) is its point (95, 5), whereas
    // (545, 95) and (595, 105) lie just outside.
    EXPECT_TRUE(waitUntil([&] { return colorInWindow(595, 95) == QColor(255, 0, 0); }));
    EXPECT_EQ(colorInWindow(545, 95), QColor(255, 255, 255));
    EXPECT_EQ(colorInWindow(595, 105), QColor(255, 255, 255));
    // Touches take the way back: (555, 95) in the window is (95, 45) on the screen, inside the
    // quad.
    mouse(QEvent::MouseButtonPress, {555, 95});
    EXPECT_EQ(touches, 1);
}

TEST_F(WindowTest, KeysAndComposedTextReachWhoHasTheKeyboard) {
    auto input = std::make_shared<Input>();
    screen.setKeyboardClient(input);
    send(QKeyEvent(QEvent::KeyPress, Qt::Key_A, Qt::NoModifier, "a"));
    send(QInputMethodEvent("ni", {}));
    QInputMethodEvent finished("", {});
    finished.setCommitString("你");
    QCoreApplication::sendEvent(surface, &finished);
    // The last event commits the character and carries an empty composition, hence the "()" at the
    // end, which clears the half-written "ni".
    EXPECT_EQ(input->typed, "a(ni)[你]()");

    // One query can carry several questions; the window answers them from the keyboard client, as
    // the values of Input show.
    QInputMethodQueryEvent question(Qt::ImEnabled | Qt::ImCursorRectangle | Qt::ImHints);
    QCoreApplication::sendEvent(surface, &question);
    EXPECT_TRUE(question.value(Qt::ImEnabled).toBool());
    EXPECT_EQ(question.value(Qt::ImCursorRectangle).toRectF(), QRectF(10, 20, 2, 30));
    EXPECT_EQ(question.value(Qt::ImHints).toInt(), Qt::ImhHiddenText);
}

TEST_F(WindowTest, WhatIsHalfComposedStaysOutOfTheNextField) {
    const auto first = std::make_shared<TextInput>();
    const auto second = std::make_shared<TextInput>();
    addToStage(first);
    addToStage(second);
    ASSERT_TRUE(waitUntil([&] { return QGuiApplication::focusObject() == surface; }));

    // Keys of the system's own: only those pass the input method.
    auto* system = qGuiApp->nativeInterface<QNativeInterface::QX11Application>()->connection();
    // Two key codes get a symbol each. The dead accent types nothing by itself but joins the next
    // letter, so accent and "e" give "é".
    constexpr xcb_keycode_t accent = 200, letter = 201;
    const xcb_keysym_t symbols[] = {0xFE51, 'e'};  // dead_acute
    xcb_change_keyboard_mapping(system, 2, accent, 1, symbols);
    int released = 0;
    screen.stage()->on(events::KEY_UP, life, [&] { ++released; });
    const auto press = [&](xcb_keycode_t key) {
        const int before = released;
        xcb_key_press_event_t event{};
        event.detail = key;
        event.event = xcb_window_t(surface->winId());
        event.same_screen = true;
        for (const uint8_t type : {XCB_KEY_PRESS, XCB_KEY_RELEASE}) {
            event.response_type = type;
            // With no event mask, the X server delivers the event to the client that created the
            // window.
            xcb_send_event(system, false, event.event, XCB_EVENT_MASK_NO_EVENT,
                           reinterpret_cast<const char*>(&event));
        }
        xcb_flush(system);
        // The stage hears the release last, so a key is through before the next one is sent or the
        // focus moves.
        ASSERT_TRUE(waitUntil([&] { return released > before; }));
    };
    const auto enter = [&](TextInput& field) {
        field.setFocus();
        clock.advance(40);
    };
    enter(*first);
    press(accent);
    press(letter);
    EXPECT_EQ(first->text(), "é");
    // The accent is left waiting when the focus moves. If it were carried along, the second field
    // would get "é" instead of "e".
    press(accent);
    enter(*second);
    press(letter);
    EXPECT_EQ(second->text(), "e");
}

TEST_F(WindowTest, TellsTheAppOfItsFocusTheBackKeyAndTheCloseButton) {
    QStringList heard;
    for (const QString& type : {Application::ACTIVATE, Application::DEACTIVATE})
        application().on(type, life, [&, type] { heard += type; });
    application().on(events::KEY_DOWN, life, [&](Event& event) {
        heard += QString::number(dynamic_cast<KeyEvent&>(event).key == Qt::Key_Back);
        // Without this the Back key would itself bring an "exiting", and the one from the close
        // button could not be told apart.
        event.preventDefault();
    });
    application().on(Application::EXITING, life, [&](Event& event) {
        heard += "exiting";
        event.preventDefault();
    });
    send(QFocusEvent(QEvent::FocusOut));
    send(QFocusEvent(QEvent::FocusIn));
    // Escape stands for the tablet's Back key, so the listener notes a 1.
    send(QKeyEvent(QEvent::KeyPress, Qt::Key_Escape, Qt::NoModifier));
    send(QEvent(QEvent::Close));
    EXPECT_EQ(heard.join(' '), "deactivate activate 1 exiting");
    // The close was prevented as well, so the window has to stay.
    EXPECT_TRUE(surface->isVisible());
}
