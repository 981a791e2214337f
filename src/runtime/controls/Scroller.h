#pragma once

#include "runtime/controls/Control.h"
#include "runtime/controls/ScrollAxis.h"
#include "runtime/controls/TextRenderer.h"
#include "runtime/display/Touch.h"

#include <functional>
#include <memory>
#include <optional>

namespace rt {

class Tween;

/// A bar that shows, and lets the finger change, how far something is scrolled. Sends "change" when
/// the finger moves it.
class ScrollBar : public Control {
public:
    using Ptr = std::shared_ptr<ScrollBar>;

    explicit ScrollBar(bool isHorizontal);
    void setThumb(DisplayObject::Ptr thumb);
    void setTrack(DisplayObject::Ptr track);
    /// The space around track and thumb.
    void setPadding(double top, double right, double bottom, double left);

    /// The share of the content that is visible and the share that lies before it, from 0 to 1.
    void setRange(double visibleShare, double position);
    double position() const { return _position; }

protected:
    void layout() override;

private:
    double thicknessOf(const DisplayObject::Ptr& part) const;
    double trackLength() const;
    double thumbLength() const;
    void place(const DisplayObject::Ptr& part, double start, double length, double thickness);
    void onTouch(const TouchEvent& event);
    void moveThumbTo(double start);

    bool _isHorizontal;
    double _visibleShare = 1;
    double _position = 0;
    DisplayObject::Ptr _thumb, _track;
    QMarginsF _padding;
    std::optional<int> _finger;
    double _grip = 0;  // where the finger holds the thumb
    bool _isClaimed = false;
};

/// Shows a part of a larger view, which the finger drags and throws. Sends "scroll" at every move,
/// "scrollStart" and "scrollComplete" when it leaves its rest and comes to it again, and
/// "beginInteraction" and "endInteraction" around a drag.
class Scroller : public Control {
public:
    enum class Policy { Auto, On, Off };  // Auto: only where the content is larger
    enum class BarMode { Fixed, Float, None };

    Scroller();

    Policy horizontalPolicy = Policy::Auto;
    Policy verticalPolicy = Policy::Auto;
    /// A drag past the end stretches and springs back.
    bool isElastic = true;
    /// Comes to rest on whole pages; a side of 0 is that of its own size.
    bool snapsToPages = false;
    QSizeF pageSize{0, 0};
    ScrollFeel feel;
    /// Also what moves lies on whole pixels: sharper, but less smooth.
    bool snapsToPixels = false;
    /// How a floating bar fades.
    double barFadeSeconds = 0.3;
    QString barFadeTransition = "linear";

    /// Off: the content is also seen outside the scroller.
    void setClipsContent(bool clipsContent);

    /// Float: the bar lies over the content and fades while nothing moves. Fixed: it has its own
    /// room.
    void setBarMode(BarMode mode);
    /// Called for every bar that is needed; each gets skins of its own.
    void setBarMaker(std::function<ScrollBar::Ptr(bool isHorizontal)> make);
    void setBackground(DisplayObject::Ptr skin);
    void setPadding(double top, double right, double bottom, double left);

    double horizontalPosition() const { return positionOf(_horizontal); }
    double verticalPosition() const { return positionOf(_vertical); }
    double maxHorizontalPosition() const;
    double maxVerticalPosition() const;
    /// Limited to what there is to scroll; with a duration it glides there.
    void scrollTo(double x, double y, double seconds = 0);
    void stopScrolling();
    /// While the finger drags it and until it has come to rest.
    bool isScrolling() const { return _isScrolling; }

    void setEnabled(bool isEnabled) override;
    void render(Painter& painter) override;
    void dispose() override;

protected:
    /// What is scrolled; its size is that of the content.
    const Sprite::Ptr& content() const { return _content; }
    /// May depend on viewArea(), which is asked for again after each change.
    virtual QSizeF contentSize() const = 0;
    /// The room for the content, without padding and fixed bars.
    QRectF viewArea() const { return _viewArea; }
    void layout() override;
    /// The finger on the screen moves the content, so it taps nothing.
    bool isDragging() const { return _finger && _finger->isDragging; }
    /// The content lies elsewhere now.
    virtual void onScrolled() {}
    void onStageChanged(bool isOnStage) override;

private:
    struct Axis {
        bool isHorizontal;
        ScrollAxis motion{};
        ScrollBar::Ptr bar{};
        double contentLength = 0;
        double viewLength = 0;
    };
    struct Finger {
        int id;
        QPointF start;
        qint64 startTime;
        std::weak_ptr<DisplayObject> target;
        bool isDragging = false;
        bool isClaimed = false;
    };
    /// What the last layout was made for.
    struct Measured {
        QSizeF content;
        Policy horizontal;
        Policy vertical;
    };
    class Ticker;

    Policy policyOf(const Axis& axis) const;
    double positionOf(const Axis& axis) const;
    bool canScroll(const Axis& axis) const;
    /// Lays out anew when the content changed without a word.
    void refresh() const;
    void fitView(const QSizeF& bars);
    void fitAxis(Axis& axis, double contentLength, double viewLength);
    double roomForBar(Axis& axis);
    void makeBar(Axis& axis);
    void placeBar(Axis& axis);
    void placeContent();

    void onTouch(const TouchEvent& event);
    void touchBegan(const Touch& touch);
    void touchMoved(const Touch& touch);
    bool isDrag(const Touch& touch) const;
    void startDrag(const Touch& touch);
    void letGo(const Touch& touch);
    void endDrag();
    bool isFingerLost() const;

    void startMotion();
    void advance(double seconds);
    void showPosition();
    void rest();

    Sprite::Ptr _skinLayer, _viewport, _content, _barLayer;
    DisplayObject::Ptr _background;
    std::function<ScrollBar::Ptr(bool)> _makeBar;
    BarMode _barMode = BarMode::Float;
    QMarginsF _padding;
    QRectF _viewArea;
    Measured _laidOut{{}, Policy::Auto, Policy::Auto};
    Axis _horizontal{true};
    Axis _vertical{false};
    std::optional<Finger> _finger;
    std::shared_ptr<Ticker> _ticker;
    std::shared_ptr<Tween> _fade;
    bool _isScrolling = false;
    bool _clipsContent = true;
};

/// Scrolls whatever is added to it: its children are those of the content.
class ScrollContainer : public Scroller {
public:
    ScrollContainer();
    int numItems() const { return numChildren(); }
    DisplayObject::Ptr getItemAt(int index) const { return getChildAt(index); }
    void removeItems(bool dispose = false) { removeChildren(dispose); }

protected:
    QSizeF contentSize() const override;
};

/// Scrolls a long text.
class ScrollText : public Scroller {
public:
    ScrollText();
    void setText(const QString& text);
    const QString& text() const { return _text; }
    void setFormat(const TextFormat& format);
    void setHtml(bool isHtml);

protected:
    QSizeF contentSize() const override;

private:
    QString _text;
    TextRenderer::Ptr _renderer;
};

}  // namespace rt
