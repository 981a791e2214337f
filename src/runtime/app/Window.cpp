/*
 * Joins a Qt window to the screen: it draws the screen's frames with OpenGL and turns window
 * events into touches, keys and text. A frame runs from paint() through the screen's render() to
 * present(), which decides how much reaches the display by where the last frame still is. Events
 * run through event() to handle() and then handleInput(). Positions pass through toWindow() or its
 * inverse, since the picture is turned in an upright window. The surface has to be opened before
 * it can paint, because only then is there a graphics context.
 */
#include "runtime/app/Window.h"

#include "runtime/app/Application.h"
#include "runtime/app/BackBuffer.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Device.h"
#include "runtime/base/Error.h"
#include "runtime/base/Heap.h"
#include "runtime/base/Logger.h"
#include "runtime/display/CutoutGpu.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Hover.h"
#include "runtime/display/SparingGpu.h"

#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>
#include <QOpenGLContext>
#include <QScreen>
#include <QTouchEvent>
#include <QWindow>

namespace rt {

namespace {

const Logger log("window");

// A finger that rests has no phase, so touches() passes over it.
std::optional<TouchPhase> phaseOf(QEventPoint::State state) {
    switch (state) {
        case QEventPoint::Pressed:
            return TouchPhase::Began;
        case QEventPoint::Updated:
            return TouchPhase::Moved;
        case QEventPoint::Released:
            return TouchPhase::Ended;
        default:
            return std::nullopt;
    }
}

/// The system does not tell, but a capital letter without the shift key does.
bool hasCapsLock(const QKeyEvent& event) {
    const QString text = event.text();
    const bool isLetter = text.size() == 1 && text[0].toLower() != text[0].toUpper();
    // "A" without shift and "a" with shift both mean caps lock; "A" with shift does not. Digits
    // and signs have no case and answer false.
    return isLetter && text[0].isUpper() != event.modifiers().testFlag(Qt::ShiftModifier);
}

}  // namespace

class Window::Surface : public QWindow {
public:
    Surface(Screen& screen, const QString& title);
    ~Surface() override;

    void open();

protected:
    bool event(QEvent* event) override;

private:
    void connectToGpu();
    void paint();
    void present();
    void restSoon();
    bool handle(QEvent& event);
    bool handleInput(QEvent& event);
    void mouse(TouchPhase phase, const QMouseEvent& event);
    void hoverAt(QPointF pixel);
    void touches(const QTouchEvent& event);
    void key(const QString& type, const QKeyEvent& event);
    void answer(QInputMethodQueryEvent& question) const;
    void followCaret();
    /// From the screen's pixels to those of the window.
    Matrix toWindow() const;
    QSize screenPixels() const;
    QPointF pixelAt(QPointF position) const {
        // Qt gives positions in logical units, so they are scaled to the window's pixels first and
        // then turned back to the screen's. At a ratio of 2, (100, 50) becomes (200, 100) before
        // the turn.
        return toWindow().inverted().map(position * devicePixelRatio());
    }

    Screen& _screen;
    std::unique_ptr<QOpenGLContext> _context;
    // Weak, as connectToGpu() hands the owning pointer to the screen, which can then let go of it
    // while the context still exists.
    std::weak_ptr<SparingGpu> _gpu;
    bool _showsParts = false;
    /// Where the last frame still is.
    enum class LastFrame { Lost, Shown, ShownAndKept } _lastFrame = LastFrame::Lost;
    Clock::TimerId _rest = 0;
    // The client and caret that the input method last heard of; followCaret() compares each frame
    // with them.
    std::shared_ptr<KeyboardClient> _client;
    QRectF _caret;
    Hover _hover;
    Lifetime _life;
};

Window::Surface::Surface(Screen& screen, const QString& title) : _screen(screen) {
    setSurfaceType(QSurface::OpenGLSurface);
    QSurfaceFormat format;
    format.setRedBufferSize(8);
    format.setGreenBufferSize(8);
    format.setBlueBufferSize(8);
    format.setDepthBufferSize(0);
    format.setStencilBufferSize(0);
    setFormat(format);
    setTitle(title);
    const QInputMethod* input = QGuiApplication::inputMethod();
    QObject::connect(input, &QInputMethod::visibleChanged, this,
                     [this, input] { _screen.setSoftKeyboard(input->isVisible()); });
    application().on(Application::INVOKE, _life, [this] {
        raise();
        requestActivate();
    });
}

Window::Surface::~Surface() {
    // The order matters: callbacks bound to the lifetime end first, then the screen lets go of its
    // drawing objects. Members are destroyed after this body, so the context is still there for
    // that.
    _life.end();
    _screen.setDrawHandler(nullptr);
    _screen.setGpu(nullptr);
}

void Window::Surface::open() {
    // Sizes of the screen are in real pixels, those of a QWindow in logical units. At a ratio of
    // 2, a screen of 1024 x 768 gets a window of 512 x 384.
    const QSize desktop = QWindow::screen()->size() * devicePixelRatio();
    const QSize wanted = _screen.pixels().isEmpty() ? desktop : _screen.pixels();
    const bool fillsDesktop = wanted == desktop;
    const QSize size = wanted / devicePixelRatio();
    // Equal minimum and maximum sizes keep the user from resizing the window.
    if (!fillsDesktop) {
        setMinimumSize(size);
        setMaximumSize(size);
    }
    resize(size);
    _screen.setPixels(screenPixels());
    device().screenPixels = _screen.pixels();
    device().dotsPerInch = QWindow::screen()->physicalDotsPerInch() * devicePixelRatio();

    // The context can be made current only on a native window, so this comes before
    // connectToGpu(); the draw handler follows when both are ready.
    create();
    connectToGpu();
    _screen.setDrawHandler([this] { paint(); });
    if (fillsDesktop)
        showFullScreen();
    else
        show();
    requestActivate();
}

void Window::Surface::connectToGpu() {
    _context = std::make_unique<QOpenGLContext>();
    _context->setFormat(requestedFormat());
    if (!_context->create() || !_context->makeCurrent(this))
        throw Error("this machine has no OpenGL to draw with");
    // Also fires when a later call replaces a lost context: the screen drops the old GPU before it
    // gets the new one below.
    QObject::connect(_context.get(), &QOpenGLContext::aboutToBeDestroyed,
                     _life.bind([this] { _screen.setGpu(nullptr); }));
    const auto gpu = std::make_shared<SparingGpu>(CutoutGpu::ifSoftware(createOpenGlGpu()));
    _gpu = gpu;
    // A graphics card draws a whole frame with ease, and swaps it in step with the display.
    _showsParts = gpu->driver().contains("software") && backBuffer::canShowParts();
    _lastFrame = LastFrame::Lost;
    _screen.setGpu(gpu);
}

Matrix Window::Surface::toWindow() const {
    const bool isUpright = height() > width();
    // Maps (x, y) to (window width - y, x), a quarter turn clockwise. In a window of 768 x 1024
    // the screen's top left corner lands at (768, 0), the top right of the window.
    return isUpright ? Matrix{0, 1, -1, 0, width() * devicePixelRatio(), 0} : Matrix();
}

QSize Window::Surface::screenPixels() const {
    const QRectF window({}, size() * devicePixelRatio());
    // The inverse swaps the sides of an upright window: 768 x 1024 gives a screen of 1024 x 768.
    return toWindow().inverted().map(window).size().toSize();
}

void Window::Surface::paint() {
    if (!isExposed()) return;
    // A context that cannot be made current and a screen without a GPU are treated alike: both are
    // built anew before drawing.
    const bool isLost = !_context->makeCurrent(this) || !_screen.gpu();
    if (isLost) {
        log.warn("the graphics context was lost");
        connectToGpu();
    }
    // After parts, a software driver learns only at a swap that the window has another size.
    if (_showsParts && _lastFrame == LastFrame::Lost) _context->swapBuffers(this);
    // The caret is looked up after the frame is drawn, so that the input method follows what the
    // pupil sees now.
    _screen.render(toWindow());
    present();
    followCaret();
}

void Window::Surface::restSoon() {
    constexpr qint64 stillMs = 1500;
    // Each frame that changed something puts the rest off again, so it comes 1500 ms after the
    // last one. The timer runs outside paint(), hence the context is made current first.
    clock().cancel(_rest);
    _rest = clock().after(stillMs, _life, [this] {
        if (_context->makeCurrent(this) && _screen.gpu()) _screen.gpu()->rest();
        trimHeap();
    });
}

void Window::Surface::present() {
    using enum SparingGpu::Redraw;
    const bool isLost = _lastFrame == LastFrame::Lost;
    const bool isKept = _lastFrame == LastFrame::ShownAndKept;
    // A lost frame is drawn whole in any case. After a swap the back buffer's content is not to be
    // relied on, so any change means drawing it whole; only a kept buffer can take the changes
    // alone.
    const std::vector<QRect> areas =
        _gpu.lock()->finishFrame(isLost ? Whole : (isKept ? Changes : WholeIfChanged));
    // Nothing changed, so the display keeps its picture and the timer for the rest goes on.
    if (areas.empty()) return;
    restSoon();
    // A window manager that has changed the window waits for a swap.
    if (isLost || !_showsParts) {
        _context->swapBuffers(this);
        _lastFrame = LastFrame::Shown;
        return;
    }
    for (const QRect& area : areas)
        backBuffer::show(area, qRound(height() * devicePixelRatio()));
    // Showing areas leaves the back buffer as it is, unlike a swap, so the next frame may draw
    // just its changes.
    _lastFrame = LastFrame::ShownAndKept;
}

bool Window::Surface::event(QEvent* event) {
    // Qt's event loop cannot bear exceptions.
    bool isHandled = false;
    // Input is tried only when handle() has not claimed the event. An exception leaves isHandled
    // false, and the event then goes to QWindow like an unknown one.
    deliver([&] { isHandled = handle(*event) || handleInput(*event); });
    return isHandled || QWindow::event(event);
}

bool Window::Surface::handle(QEvent& event) {
    switch (event.type()) {
        case QEvent::Expose:
            _lastFrame = LastFrame::Lost;
            // Also while the app draws no frames of its own.
            if (_context) paint();
            return true;
        case QEvent::Resize:
            _lastFrame = LastFrame::Lost;
            _screen.setPixels(screenPixels());
            // False although work was done: QWindow should see the event too. The same holds for
            // the focus events.
            return false;
        case QEvent::FocusIn:
            application().activate();
            return false;
        case QEvent::FocusOut:
            application().deactivate();
            return false;
        case QEvent::Close:
            // The window stays open here; leaving is up to the application.
            event.ignore();
            application().exit();
            return true;
        default:
            return false;
    }
}

bool Window::Surface::handleInput(QEvent& event) {
    switch (event.type()) {
        case QEvent::MouseButtonPress:
            mouse(TouchPhase::Began, static_cast<QMouseEvent&>(event));
            return true;
        case QEvent::MouseMove:
            mouse(TouchPhase::Moved, static_cast<QMouseEvent&>(event));
            return true;
        case QEvent::MouseButtonRelease:
            mouse(TouchPhase::Ended, static_cast<QMouseEvent&>(event));
            return true;
        case QEvent::Leave:
            _hover.moveTo(nullptr);
            return false;
        case QEvent::TouchBegin:
        case QEvent::TouchUpdate:
        case QEvent::TouchEnd:
        case QEvent::TouchCancel:
            touches(static_cast<QTouchEvent&>(event));
            // Qt makes mouse events out of touches that nobody accepts, and the finger would then
            // arrive a second time as the mouse.
            event.accept();
            return true;
        case QEvent::KeyPress:
            key(events::KEY_DOWN, static_cast<QKeyEvent&>(event));
            return true;
        case QEvent::KeyRelease:
            key(events::KEY_UP, static_cast<QKeyEvent&>(event));
            return true;
        case QEvent::InputMethodQuery:
            answer(static_cast<QInputMethodQueryEvent&>(event));
            return true;
        case QEvent::InputMethod:
            if (const auto client = _screen.keyboardClient()) {
                const auto& input = static_cast<QInputMethodEvent&>(event);
                // One event can both commit text and begin a new composition, so the commit goes
                // first. An empty preedit string is passed on as well, as it ends the composition.
                if (!input.commitString().isEmpty()) client->textCommitted(input.commitString());
                client->textComposed(input.preeditString());
            }
            return true;
        default:
            return false;
    }
}

void Window::Surface::mouse(TouchPhase phase, const QMouseEvent& event) {
    // A move names no button of its own, so the held ones are asked; a press or release names the
    // one that changed. A drag with the right button therefore only hovers.
    const bool isFinger = phase == TouchPhase::Moved ? event.buttons().testFlag(Qt::LeftButton)
                                                     : event.button() == Qt::LeftButton;
    if (isFinger) _screen.touch(0, phase, pixelAt(event.position()));
    if (phase == TouchPhase::Moved && !isFinger) hoverAt(pixelAt(event.position()));
}

void Window::Surface::hoverAt(QPointF pixel) {
    const DisplayObject::Ptr found = _screen.objectAt(pixel);
    _hover.moveTo(found);
    // Over empty space nothing is found, which ends the hover and brings the arrow back.
    setCursor(found && showsHandCursor(*found) ? Qt::PointingHandCursor : Qt::ArrowCursor);
}

void Window::Surface::touches(const QTouchEvent& event) {
    // This event names no points.
    if (event.type() == QEvent::TouchCancel) return _screen.cancelTouches();
    for (const QEventPoint& point : event.points()) {
        const auto phase = phaseOf(point.state());
        // 0 is the mouse.
        if (phase) _screen.touch(point.id() + 1, *phase, pixelAt(point.position()));
    }
}

void Window::Surface::key(const QString& type, const QKeyEvent& event) {
    const int key = event.key() == Qt::Key_Escape ? int(Qt::Key_Back) : event.key();
    const bool shift = event.modifiers().testFlag(Qt::ShiftModifier);
    // The screen is asked first; the app hears only of presses it left unused, without releases or
    // the repeats of a held key.
    const bool isUsed = _screen.key(type, key, event.text(), shift, hasCapsLock(event));
    const bool isForApp = !isUsed && type == events::KEY_DOWN && !event.isAutoRepeat();
    if (isForApp) application().pressKey(key, event.text(), shift, hasCapsLock(event));
}

void Window::Surface::answer(QInputMethodQueryEvent& question) const {
    const auto client = _screen.keyboardClient();
    question.setValue(Qt::ImEnabled, bool(client));
    // Without a text field, "not enabled" is the whole answer.
    if (!client) return;
    const QRectF caret = toWindow().map(client->caretArea());
    // Qt wants logical units: at a ratio of 2, a caret 4 x 40 pixels large at (200, 100) is
    // reported as 2 x 20 at (100, 50).
    const double ratio = devicePixelRatio();
    question.setValue(Qt::ImCursorRectangle, QRectF(caret.topLeft() / ratio, caret.size() / ratio));
    question.setValue(Qt::ImHints, int(client->inputHints()));
}

/// The input method shows its candidates beside the caret, and its keyboard while there is one.
void Window::Surface::followCaret() {
    const auto client = _screen.keyboardClient();
    const QRectF caret = client ? client->caretArea() : QRectF();
    // Runs after every painted frame, so the input method is bothered only when something differs.
    if (client == _client && caret == _caret) return;
    const bool isOther = std::exchange(_client, client) != client;
    _caret = caret;
    QInputMethod* input = QGuiApplication::inputMethod();
    input->update(Qt::ImEnabled | Qt::ImCursorRectangle | Qt::ImHints);
    // Only a change of client shows or hides the keyboard; a caret that moves does not bring back
    // one the user has closed.
    if (isOther) input->setVisible(bool(client));
}

Window::Window(Screen& screen, const QString& title)
    : _surface(std::make_unique<Surface>(screen, title)) {}

Window::~Window() = default;

void Window::show() {
    _surface->open();
}

}  // namespace rt
