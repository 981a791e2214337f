#pragma once

#include "runtime/controls/Control.h"
#include "runtime/controls/TextRenderer.h"

#include <functional>
#include <memory>

namespace rt {

/// A bar that shows, and lets the finger change, how far something is scrolled.
class ScrollBar : public Control {
public:
    using Ptr = std::shared_ptr<ScrollBar>;

    explicit ScrollBar(bool isHorizontal);
    void setThumb(DisplayObject::Ptr thumb);
    void setTrack(DisplayObject::Ptr track);

    /// The share of the content that is visible and the share that lies before it, from 0 to 1.
    void setRange(double visibleShare, double position);

protected:
    void layout() override;

private:
    bool _isHorizontal;
    double _visibleShare = 1;
    double _position = 0;
    DisplayObject::Ptr _thumb, _track;
};

/// Shows a part of a larger view, which the finger drags and throws. Sends "scroll" at every move,
/// "beginInteraction" when a drag starts and "scrollComplete" when all has come to rest.
class Scroller : public Control {
public:
    enum class Policy { Auto, On, Off };  // Auto: only where the content is larger
    enum class BarMode { Fixed, Float, None };

    Scroller();

    Policy horizontalPolicy = Policy::Auto;
    Policy verticalPolicy = Policy::Auto;
    /// A drag past the end stretches and springs back.
    bool isElastic = true;
    /// Comes to rest on whole pages of its own size.
    bool snapsToPages = false;

    /// Float: the bar lies over the content and fades while nothing moves. Fixed: it has its own room.
    void setBarMode(BarMode mode);
    /// Called for every bar that is needed; each gets skins of its own.
    void setBarMaker(std::function<ScrollBar::Ptr(bool isHorizontal)> make);
    void setBackground(DisplayObject::Ptr skin);
    void setPadding(double top, double right, double bottom, double left);

    double horizontalPosition() const { return _position.x(); }
    double verticalPosition() const { return _position.y(); }
    double maxHorizontalPosition() const;
    double maxVerticalPosition() const;
    /// Limited to what there is to scroll; with a duration it glides there.
    void scrollTo(double x, double y, double seconds = 0);
    void stopScrolling();
    bool isScrolling() const;

    void dispose() override;

protected:
    /// What is scrolled; its size is that of the content.
    const Sprite::Ptr& content() const { return _content; }
    virtual QSizeF contentSize() const = 0;
    /// The room for the content, without padding and fixed bars.
    QRectF viewArea() const { return _viewArea; }
    void layout() override;

private:
    struct Motion;

    Sprite::Ptr _viewport;
    Sprite::Ptr _content;
    DisplayObject::Ptr _background;
    std::function<ScrollBar::Ptr(bool)> _makeBar;
    ScrollBar::Ptr _horizontalBar, _verticalBar;
    BarMode _barMode = BarMode::Float;
    QMarginsF _padding;
    QRectF _viewArea;
    QPointF _position;
    std::shared_ptr<Motion> _motion;
};

/// Scrolls whatever is added to it.
class ScrollContainer : public Scroller {
public:
    ScrollContainer();
    /// Children go into the content.
    void addChildAt(const DisplayObject::Ptr& child, int index) override;
    void removeChildAt(int index, bool dispose = false) override;
    int numItems() const;
    DisplayObject::Ptr getItemAt(int index) const;
    void removeItems(bool dispose = false);

protected:
    QSizeF contentSize() const override;

private:
    bool _isBuilt = false;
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
    void layout() override;
    QSizeF contentSize() const override;

private:
    QString _text;
    TextRenderer::Ptr _renderer;
};

}  // namespace rt
