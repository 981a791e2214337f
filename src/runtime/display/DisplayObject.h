#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/display/Gpu.h"
#include "runtime/display/Matrix.h"

#include <QPointF>
#include <QRectF>
#include <QString>

#include <memory>

namespace rt {

class Filter;
struct FilteredPicture;
class Painter;
class Sprite;
class Stage;

/// Types of the events that display objects send.
namespace events {
inline const QString ADDED = "added";                          // bubbles
inline const QString ADDED_TO_STAGE = "addedToStage";          // to every object of the branch
inline const QString REMOVED = "removed";                      // bubbles
inline const QString REMOVED_FROM_STAGE = "removedFromStage";  // to every object of the branch
inline const QString ENTER_FRAME = "enterFrame";               // on stages; data: seconds passed
inline const QString TOUCH = "touch";                          // bubbles; a TouchEvent
inline const QString TRIGGERED = "triggered";                  // bubbles
inline const QString CHANGE = "change";
inline const QString COMPLETE = "complete";
inline const QString RESIZE = "resize";
inline const QString FLATTEN = "flatten";
inline const QString KEY_DOWN = "keyDown";  // on stages; a KeyEvent
inline const QString KEY_UP = "keyUp";
}  // namespace events

/// Anything that can stand on a stage. Positions and sizes are in the units of the parent.
class DisplayObject : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<DisplayObject>;

    ~DisplayObject() override;

    const QString& name() const { return _name; }
    void setName(const QString& name) { _name = name; }

    double x() const { return _x; }
    double y() const { return _y; }
    void setX(double x);
    void setY(double y);
    void setPosition(double x, double y);
    void setPosition(QPointF point) { setPosition(point.x(), point.y()); }

    /// The point of the object that lies at x, y and that it scales and turns about.
    double pivotX() const { return _pivotX; }
    double pivotY() const { return _pivotY; }
    void setPivotX(double x);
    void setPivotY(double y);

    double scaleX() const { return _scaleX; }
    double scaleY() const { return _scaleY; }
    void setScaleX(double scale);
    void setScaleY(double scale);
    void setScale(double scale);

    /// Radians, clockwise.
    double rotation() const { return _rotation; }
    void setRotation(double radians);
    double skewX() const { return _skewX; }
    double skewY() const { return _skewY; }
    void setSkewX(double radians);
    void setSkewY(double radians);

    /// Size in the parent's space. Setting it scales the object, unless a class says otherwise.
    virtual double width() const;
    virtual double height() const;
    virtual void setWidth(double width);
    virtual void setHeight(double height);

    double alpha() const { return _alpha; }
    void setAlpha(double alpha);
    bool visible() const { return _visible; }
    void setVisible(bool visible);
    /// An untouchable object is no target of touches, nor is anything inside it.
    bool touchable() const { return _touchable && _touchLocks == 0; }
    void setTouchable(bool touchable) { _touchable = touchable; }
    /// Any number of fingers counts on it and all inside it, and elsewhere only the first.
    bool multitouch = false;
    QString blendMode() const { return nameOf(_blendMode); }
    void setBlendMode(const QString& name);
    const std::shared_ptr<Filter>& filter() const { return _filter; }
    void setFilter(std::shared_ptr<Filter> filter);

    Sprite* parent() const { return _parent; }
    /// The topmost object of the tree that this one is in.
    DisplayObject* base() const;
    /// Null while the object is not shown.
    Stage* stage() const;
    /// Whether it is the other one or anywhere below it.
    bool isInside(const DisplayObject& other) const;
    void removeFromParent(bool dispose = false);

    /// Bounds in the space of another object of the same tree; null means the parent's space.
    QRectF getBounds(const DisplayObject* targetSpace = nullptr) const;
    /// Bounds after the transformation, which leads from local coordinates somewhere else.
    virtual QRectF transformedBounds(const Matrix& matrix) const = 0;

    /// From local coordinates to the parent's.
    const Matrix& transformation() const;
    void setTransformation(const Matrix& matrix);
    /// From local coordinates to those of another object of the same tree; null: the parent's.
    Matrix transformationTo(const DisplayObject* targetSpace) const;
    QPointF localToGlobal(QPointF point) const;
    QPointF globalToLocal(QPointF point) const;
    /// Pixels of the screen for each unit of the stage; the native stage's units are pixels.
    double pixelScale() const;

    /// The topmost object at the point (local coordinates), or null. For touches, hidden and
    /// untouchable objects do not count.
    virtual Ptr hitTest(QPointF point, bool forTouch = false);

    /// Draws the object itself; position, alpha, blend mode and filter are already applied.
    virtual void render(Painter& painter) = 0;
    /// Draws it with all of them: what a parent calls for its children.
    void draw(Painter& painter);

    /// Asks for a new frame. Every setter calls it; so must whatever else changes the picture.
    void invalidate();

    void dispose() override;
    bool isDisposed() const { return _isDisposed; }

    NumberProperty numberProperty(const QString& name) override;

protected:
    DisplayObject() = default;

    std::shared_ptr<EventDispatcher> eventParent() const override;
    virtual Stage* asStage() { return nullptr; }
    /// The object came to a stage or left it; the event of that name follows.
    virtual void onStageChanged(bool) {}
    /// What it shows lies elsewhere than in the last frame: asks for a new one.
    void moved();

    /// Keeps callbacks that touch this object from running after its end.
    Lifetime _life;

private:
    friend class Sprite;
    friend class TouchLock;

    void move(double& property, double value);
    double naturalSize(double& scale, double (DisplayObject::*size)() const) const;
    void requestFrame();
    void renderFiltered(Painter& painter);
    void announceStage(const QString& event, bool isOnStage);

    QString _name;
    Sprite* _parent = nullptr;
    std::shared_ptr<Filter> _filter;
    std::shared_ptr<FilteredPicture> _filtered;  // until something in it changes
    double _x = 0, _y = 0, _pivotX = 0, _pivotY = 0, _scaleX = 1, _scaleY = 1;
    double _rotation = 0, _skewX = 0, _skewY = 0, _alpha = 1;
    mutable Matrix _matrix;
    mutable bool _isMatrixStale = false;
    bool _hasMoved = false;  // since the last frame
    bool _hasFailed = false;
    bool _visible = true;
    bool _touchable = true;
    int _touchLocks = 0;
    bool _isDisposed = false;
    BlendMode _blendMode = BlendMode::Inherit;
};

}  // namespace rt
