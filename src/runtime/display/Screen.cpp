/*
 * Connects two stages with time, touch, keys and drawing. A timer runs nextFrame, which advances
 * the juggler, sends ENTER_FRAME to both stages and calls _draw when drawing is needed; render
 * paints the scaled _stage and, above it, _nativeStage in plain pixels. Touches pass through
 * touch, press and sendTouch, with _fingers holding those that are down and _secondTaps those that
 * are held back. Only one screen can exist at a time, and without a Gpu nothing is drawn.
 */
#include "runtime/display/Screen.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Painter.h"

#include <QGuiApplication>
#include <QInputMethod>

#include <cmath>

namespace rt {

namespace {

Screen* theScreen = nullptr;

bool takesManyFingers(const DisplayObject* object) {
    // One object with multitouch among the target and its ancestors is enough. Without an object
    // the answer is no.
    while (object && !object->multitouch)
        object = object->parent();
    return object;
}

/// By anything but the stage, which hears of everything.
bool isHeard(const DisplayObject* object, const QString& event = events::TOUCH) {
    while (object && !object->hasEventListener(event))
        object = object->parent();
    // The search ends at the nearest listener. A stage at the top has no parent, so a listener
    // there does not count.
    return object && object->parent();
}

}  // namespace

// Where no child is hit the stage returns itself, so a touch on empty ground still has a target.
DisplayObject::Ptr Stage::hitTest(QPointF point, bool forTouch) {
    if (forTouch && (!visible() || !touchable())) return nullptr;
    if (DisplayObject::Ptr hit = Sprite::hitTest(point, forTouch)) return hit;
    return shared(this);
}

void Stage::requestFrame() {
    if (_screen) _screen->invalidate();
}

Screen::Screen(QSize pixels)
    : _stage(std::make_shared<Stage>()),
      _nativeStage(std::make_shared<Stage>()),
      _pixels(pixels),
      _stageSize(pixels) {
    // Thrown before theScreen is set, and no destructor runs for a constructor that throws, so the
    // first screen stays registered.
    if (theScreen) throw Error("there is a screen already");
    theScreen = this;
    LastTap::current() = {};
    _stage->_screen = this;
    _nativeStage->_screen = this;
    updateSizes();
    setFrameRate(50);
}

Screen::~Screen() {
    // Ends what is bound to this lifetime, such as the frame timer, before anything is taken
    // apart. theScreen is cleared last, so code that runs while the stages are disposed can still
    // ask for current().
    _life.end();
    _stage->dispose();
    _nativeStage->dispose();
    _juggler.purge();
    _stage->_screen = nullptr;
    _nativeStage->_screen = nullptr;
    theScreen = nullptr;
}

Screen& Screen::current() {
    if (!theScreen) throw Error("there is no screen");
    return *theScreen;
}

bool Screen::exists() {
    return theScreen;
}

void Screen::setPixels(QSize pixels) {
    if (pixels == _pixels) return;
    // The stage follows the pixels only while both are equal; a different size given to
    // setStageSize stays as it is.
    if (_stageSize == QSizeF(_pixels)) _stageSize = pixels;
    _pixels = pixels;
    updateSizes();
}

void Screen::setStageSize(double width, double height) {
    _stageSize = {width, height};
    updateSizes();
}

void Screen::updateSizes() {
    // Both sizes are set before either RESIZE is sent, so a listener sees the new size of both
    // stages.
    _stage->_size = _stageSize;
    _nativeStage->_size = _pixels;
    invalidate();
    deliver([&] { _stage->dispatchEventWith(events::RESIZE); });
    deliver([&] { _nativeStage->dispatchEventWith(events::RESIZE); });
}

// Taken from the width alone; paint and onStage treat the height by itself, as the proportions may
// differ.
double Screen::contentScaleFactor() const {
    return _pixels.width() / _stageSize.width();
}

void Screen::setFrameRate(int framesPerSecond) {
    if (framesPerSecond == _frameRate) return;
    _frameRate = std::max(0, framesPerSecond);
    clock().cancel(_frameTimer);
    _frameTimer = 0;
    // Starts the measurement afresh, so that after a pause at a rate of 0 the first frame does not
    // count the whole pause.
    _lastFrame = clock().runTime();
    // Whole milliseconds: 50 frames per second give 20, and 60 give 16.
    if (_frameRate > 0)
        _frameTimer = clock().every(1000 / _frameRate, _life, [this] { nextFrame(); });
}

void Screen::setRendering(bool isRendering) {
    _isRendering = isRendering;
    if (isRendering) invalidate();
}

void Screen::invalidate() {
    _isInvalid = true;
}

// Uses the measured time, so a late timer does not slow the animations down. Drawing comes last
// and shows what the juggler and the listeners have changed in this frame.
void Screen::nextFrame() {
    const qint64 now = clock().runTime();
    const double seconds = double(now - _lastFrame) / 1000;
    _lastFrame = now;
    _juggler.advanceTime(seconds);
    deliver([&] { _stage->dispatchEventWith(events::ENTER_FRAME, false, seconds); });
    deliver([&] { _nativeStage->dispatchEventWith(events::ENTER_FRAME, false, seconds); });
    if (needsDrawing() && _draw) _draw();
}

void Screen::setGpu(std::shared_ptr<Gpu> gpu) {
    _gpu = std::move(gpu);
    invalidate();
}

// Uses _gpu unchecked, so callers make sure that there is one.
void Screen::paint(Painter& painter) {
    _gpu->clear(_stage->color, 1);
    const double scaleX = contentScaleFactor();
    const double scaleY = _pixels.height() / _stageSize.height();
    painter.push(Matrix::scaling(scaleX, scaleY), 1, BlendMode::Normal);
    _stage->draw(painter);
    painter.pop();
    _nativeStage->draw(painter);
}

void Screen::render(const Matrix& toWindow) {
    // First, so that what changes while drawing asks for the next frame.
    _isInvalid = false;
    if (!_gpu) return;
    Painter painter(_gpu);
    const QRectF whole({}, _pixels);
    painter.begin(0, toWindow.map(whole).size().toSize(), toWindow);
    // Only upright things are fitted to the pixels and clipped, so turn them when they are done.
    if (painter.isUpright())
        paint(painter);
    else if (const auto picture = painter.capture(whole, [&] { paint(painter); }))
        painter.drawTexture(*picture, whole);
    painter.end();
    _drawCalls = painter.drawCalls();
    if (painter.isUnsettled()) invalidate();
}

// Draws into a target that lives only for this call and leaves _isInvalid alone, so a frame that
// is due is still drawn.
QImage Screen::picture(QSize size, const Matrix& toPixels,
                       const std::function<void(Painter&)>& draw) {
    if (!_gpu || size.isEmpty()) return {};
    Picture target;
    target.size = size;
    target.makeTarget(*_gpu);
    Painter painter(_gpu);
    painter.isStill = true;
    painter.begin(target.on(*_gpu), size, toPixels);
    draw(painter);
    return painter.read();
}

QImage Screen::snapshot() {
    return picture(_pixels, {}, [this](Painter& painter) { paint(painter); });
}

QImage Screen::pictureOf(DisplayObject& object, const QRectF& area, double scale) {
    const QSize size(int(std::ceil(area.width() * scale)), int(std::ceil(area.height() * scale)));
    // Moves first and scales after: with an area at (10, 20) and a scale of 2, the point (15, 20)
    // lands on (10, 0).
    const Matrix toPixels =
        Matrix::translation(-area.x(), -area.y()).then(Matrix::scaling(scale, scale));
    return picture(size, toPixels, [&](Painter& painter) { object.render(painter); });
}

QPointF Screen::onStage(QPointF pixel) const {
    return {pixel.x() * _stageSize.width() / _pixels.width(),
            pixel.y() * _stageSize.height() / _pixels.height()};
}

DisplayObject::Ptr Screen::objectAt(QPointF pixel) const {
    // Calls the test of Sprite directly, because Stage's own would return the native stage on
    // empty ground and the other stage would never be reached.
    const DisplayObject::Ptr native = _nativeStage->Sprite::hitTest(pixel, true);
    return native ? native : _stage->hitTest(onStage(pixel), true);
}

/// A list hears of a thumb at its rim too, since that could begin to swipe. A button is meant.
bool Screen::restsAtRim(const Finger& finger) const {
    constexpr double rim = 50;  // in units of the stage
    if (finger.hasTravelled || isHeard(finger.touch.target.get(), events::TRIGGERED)) return false;
    // Measured in pixels from where the finger was put down. At a scale factor of 2 the rim is 100
    // pixels wide.
    const double fromRight = _pixels.width() - finger.start.x();
    return std::min(finger.start.x(), fromRight) < rim * contentScaleFactor();
}

void Screen::press(int id, QPointF pixel, qint64 time) {
    DisplayObject::Ptr target = objectAt(pixel);
    if (!_fingers.empty() && !takesManyFingers(target.get())) {
        // A further finger is kept out by one that is heard, unless the new one is heard as well
        // and the other merely rests at the rim.
        const auto keepsOut = [this, isMeant = isHeard(target.get())](const auto& other) {
            const Finger& finger = other.second;
            return finger.isHeard && !(isMeant && restsAtRim(finger));
        };
        if (std::ranges::any_of(_fingers, keepsOut)) return;
        // A thumb that only holds the tablet gives way, and so may what has followed it.
        cancelTouches();
        // Listeners may have changed the stage while the touches were cancelled, so the target is
        // looked up again.
        target = objectAt(pixel);
    }
    // The finger is held back and no event is sent. touch presses it later if it travels, or
    // forgets it when it is lifted or cancelled.
    if (!LastTap::current().mayPress(pixel)) {
        _secondTaps[id] = {pixel, time};
        return;
    }

    const bool isOnNativeStage = target && target->stage() == _nativeStage.get();
    const QPointF point = isOnNativeStage ? pixel : onStage(pixel);
    const Touch touch{.id = id,
                      .global = point,
                      .previousGlobal = point,
                      .time = time,
                      .tapCount = LastTap::current().count(),
                      .target = target};
    // Stored before sending, because sendTouch collects its list from _fingers.
    _fingers[id] = {touch, isOnNativeStage, isHeard(target.get()), pixel, pixel};
    sendTouch(touch);
}

void Screen::touch(int id, TouchPhase phase, QPointF pixel) {
    const qint64 now = clock().runTime();
    if (phase == TouchPhase::Began) {
        if (!_fingers.contains(id)) press(id, pixel, now);
        return;
    }
    if (const auto found = _secondTaps.find(id); found != _secondTaps.end()) {
        const SecondTap tap = found->second;
        const bool travels = phase != TouchPhase::Cancelled && !LastTap::areNear(pixel, tap.start);
        // Small movements leave the tap waiting. It is erased before press, which may store the
        // same id again.
        if (travels || phase != TouchPhase::Moved) _secondTaps.erase(found);
        if (travels) {
            LastTap::current() = {};
            // Pressed with the place and time of its real beginning. If press accepts it, the code
            // below finds the finger and sends the present movement after it.
            press(id, tap.start, tap.time);
        }
    }
    const auto found = _fingers.find(id);
    if (found == _fingers.end()) return;

    Finger& finger = found->second;
    Touch& touch = finger.touch;
    finger.pixel = pixel;
    // Once set it stays set, even if the finger returns to where it began.
    finger.hasTravelled |= !LastTap::areNear(pixel, finger.start);
    touch.previousGlobal = touch.global;
    touch.global = finger.isOnNativeStage ? pixel : onStage(pixel);
    touch.phase = phase;
    touch.time = now;
    if (phase == TouchPhase::Ended) LastTap::current().end(touch.target, pixel);

    // Whoever waits further down the tree for the finger to be lifted still hears of it.
    const bool isTargetGone = touch.target && !touch.target->stage();
    if (isTargetGone) touch.target = finger.isOnNativeStage ? _nativeStage : _stage;
    sendTouch(touch);
}

void Screen::cancelTouches() {
    _secondTaps.clear();
    // A copy, because every cancelled touch erases its finger from _fingers during the loop.
    const auto fingers = _fingers;
    for (const auto& [id, finger] : fingers)
        touch(id, TouchPhase::Cancelled, finger.pixel);
}

// Takes the touch by value, since erasing the finger below destroys the one that the caller refers
// to. The list is gathered before that, so a lifted finger still appears in its last event, while
// listeners already find it gone from _fingers.
void Screen::sendTouch(Touch changed) {
    std::vector<Touch> touches;
    for (const auto& [id, finger] : _fingers) {
        touches.push_back(finger.touch);
        if (id != changed.id) touches.back().phase = TouchPhase::Stationary;
    }
    const bool isOver =
        changed.phase == TouchPhase::Ended || changed.phase == TouchPhase::Cancelled;
    if (isOver) _fingers.erase(changed.id);
    if (const auto observer = touchObserver) deliver([&] { observer->fingerChanged(changed); });
    if (!changed.target) return;
    deliver([&] {
        TouchEvent event(std::move(touches));
        changed.target->dispatchEvent(event);
    });
}

bool Screen::key(const QString& type, int key, const QString& text, bool shift, bool capsLock) {
    bool isUsed = false;
    deliver([&] {
        KeyEvent event(type, key, text, shift, capsLock);
        // The native stage is asked first, then the keyboard client, for KEY_DOWN only, and last
        // the stage. dispatchEvent returning false counts as used and ends the chain.
        isUsed = !_nativeStage->dispatchEvent(event);
        // This copy keeps the client alive even if its own handling of the key replaces it.
        const auto client = _keyboardClient;
        if (!isUsed && client && type == events::KEY_DOWN) isUsed = client->keyPressed(event);
        if (isUsed) return;
        KeyEvent forStage(type, key, text, shift, capsLock);
        isUsed = !_stage->dispatchEvent(forStage);
    });
    return isUsed;
}

void Screen::setKeyboardClient(std::shared_ptr<KeyboardClient> client) {
    if (client == _keyboardClient) return;
    // While the former client can still take what is half composed; the next one would get it.
    QGuiApplication::inputMethod()->reset();
    const bool hasSoftKeyboard = _hasSoftKeyboard;
    // The former client hears that the soft keyboard closes and the new one that it opens, if it
    // was open. The new client is already in place when focusLost runs.
    setSoftKeyboard(false);
    const auto former = std::exchange(_keyboardClient, std::move(client));
    if (former) former->focusLost();
    setSoftKeyboard(hasSoftKeyboard);
}

void Screen::setSoftKeyboard(bool isOpen) {
    // The new state is stored before the client is told, and repeating the same state tells it
    // nothing.
    const bool isChange = std::exchange(_hasSoftKeyboard, isOpen) != isOpen;
    const auto client = _keyboardClient;
    if (isChange && client) client->softKeyboardChanged(isOpen);
}

}  // namespace rt
