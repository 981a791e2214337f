#pragma once

#include "runtime/display/Juggler.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Touch.h"

#include <QImage>
#include <QSize>

#include <functional>
#include <map>
#include <memory>

namespace rt {

class Screen;

/// The root of a tree that is shown. Its size is that of the screen in its own units.
class Stage : public Sprite {
public:
    double stageWidth() const { return _size.width(); }
    double stageHeight() const { return _size.height(); }
    /// Background; only of the lower stage.
    quint32 color = 0xFFFFFF;

    /// The stage itself where nothing else is hit.
    DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    /// Something on this stage changed.
    void requestFrame();

protected:
    Stage* asStage() override { return this; }

private:
    friend class Screen;
    QSizeF _size;
    Screen* _screen = nullptr;
};

/// Whoever has the keyboard: a text input.
class KeyboardClient {
public:
    virtual ~KeyboardClient() = default;
    /// True when the key was used.
    virtual bool keyPressed(const KeyEvent& key) = 0;
    /// Text that an input method finished, and text that it is still composing.
    virtual void textCommitted(const QString& text) = 0;
    virtual void textComposed(const QString& text) = 0;
    /// Where the caret is, in pixels of the screen, for the input method's own window.
    virtual QRectF caretArea() const = 0;
    /// What is typed, for keyboards that the system shows and for what it remembers of it.
    virtual Qt::InputMethodHints inputHints() const { return Qt::ImhNone; }
    /// The system's own keyboard came up for this client, or went.
    virtual void softKeyboardChanged(bool) {}
    virtual void focusLost() = 0;
};

/// All that the pupil sees and touches: the stage, the native layer above it (launch picture,
/// alerts, keyboard), and the frames that move both. One exists at a time.
class Screen {
public:
    explicit Screen(QSize pixels);
    ~Screen();
    Screen(const Screen&) = delete;

    /// Throws Error while there is none.
    static Screen& current();
    static bool exists();

    const std::shared_ptr<Stage>& stage() const { return _stage; }
    /// Lies above the stage and takes touches first; its units are pixels.
    const std::shared_ptr<Stage>& nativeStage() const { return _nativeStage; }
    Juggler& juggler() { return _juggler; }

    QSize pixels() const { return _pixels; }
    void setPixels(QSize pixels);
    /// The stage's size in design units; at first its pixels.
    void setStageSize(double width, double height);
    /// Device pixels per design unit.
    double contentScaleFactor() const;

    /// Frames a second; at 0 nothing moves, while timers and network go on.
    int frameRate() const { return _frameRate; }
    void setFrameRate(int framesPerSecond);
    /// Whether frames are drawn; the frames themselves go on.
    bool isRendering() const { return _isRendering; }
    void setRendering(bool isRendering);

    /// Something changed, so the next frame is drawn.
    void invalidate();
    bool needsDrawing() const { return _isInvalid && _isRendering; }
    /// Called when a frame is due to be drawn.
    void setDrawHandler(std::function<void()> draw) { _draw = std::move(draw); }
    /// Draws both stages into the window. The matrix leads from the screen's pixels to those of the
    /// window, which may show the picture turned.
    void render(const Matrix& toWindow = {});
    /// How many calls the last frame took.
    int drawCalls() const { return _drawCalls; }

    /// What the screen draws with; null before the window has one. A new one stands for a context
    /// that was lost.
    void setGpu(std::shared_ptr<Gpu> gpu);
    const std::shared_ptr<Gpu>& gpu() const { return _gpu; }

    /// A picture of the whole screen as it would be drawn now; empty without a graphics processor.
    QImage snapshot();
    /// A picture of one object and all inside it, `area` in its own coordinates, one pixel for each
    /// of its units times `scale`.
    QImage pictureOf(DisplayObject& object, const QRectF& area, double scale = 1);

    /// What a finger at that pixel touches; the stage itself where there is nothing else.
    DisplayObject::Ptr objectAt(QPointF pixel) const;
    /// Input from the window, or from a test: a finger at a pixel of the screen.
    void touch(int id, TouchPhase phase, QPointF pixel);
    /// The system took all fingers away, as for a gesture of its own.
    void cancelTouches();
    /// True when somebody used the key or prevented its default.
    bool key(const QString& type, int key, const QString& text, bool shift = false,
             bool capsLock = false);
    std::shared_ptr<TouchObserver> touchObserver;

    const std::shared_ptr<KeyboardClient>& keyboardClient() const { return _keyboardClient; }
    /// The former client is told that it lost the keyboard.
    void setKeyboardClient(std::shared_ptr<KeyboardClient> client);
    /// Whether the system's own keyboard covers a part of the screen; the window tells.
    void setSoftKeyboard(bool isOpen);

private:
    void nextFrame();
    void updateSizes();
    QPointF onStage(QPointF pixel) const;
    void paint(Painter& painter);
    /// A finger came down then, unless it is the second half of a double tap.
    void press(int id, QPointF pixel, qint64 time);
    void sendTouch(Touch changed);
    QImage picture(QSize size, const Matrix& toPixels, const std::function<void(Painter&)>& draw);

    std::shared_ptr<Stage> _stage;
    std::shared_ptr<Stage> _nativeStage;
    Juggler _juggler;
    std::shared_ptr<Gpu> _gpu;
    std::shared_ptr<KeyboardClient> _keyboardClient;
    bool _hasSoftKeyboard = false;
    std::function<void()> _draw;
    QSize _pixels;
    QSizeF _stageSize;
    int _frameRate = 0;
    quint64 _frameTimer = 0;
    qint64 _lastFrame = 0;
    bool _isRendering = true;
    bool _isInvalid = true;
    int _drawCalls = 0;

    struct Finger {
        Touch touch;
        bool isOnNativeStage;
        bool isHeard;
        QPointF start;
        QPointF pixel;
        bool hasTravelled = false;
    };
    bool restsAtRim(const Finger& finger) const;
    std::map<int, Finger> _fingers;
    /// The second half of a double tap. One that travels is a press of its own after all.
    struct SecondTap {
        QPointF start;
        qint64 time;
    };
    std::map<int, SecondTap> _secondTaps;

    Lifetime _life;
};

}  // namespace rt
