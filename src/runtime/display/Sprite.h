#pragma once

#include "runtime/display/DisplayObject.h"

#include <functional>
#include <optional>
#include <vector>

namespace rt {

struct Recording;

/// A display object that holds others. Later children lie in front. It has no size of its own: its
/// bounds are those of its children.
class Sprite : public DisplayObject {
public:
    using Ptr = std::shared_ptr<Sprite>;

    ~Sprite() override;

    /// Takes the child from its former parent.
    virtual void addChildAt(const DisplayObject::Ptr& child, int index);
    void addChild(const DisplayObject::Ptr& child) { addChildAt(child, numChildren()); }
    void removeChild(const DisplayObject* child, bool dispose = false);
    void removeChild(const DisplayObject::Ptr& child, bool dispose = false) {
        removeChild(child.get(), dispose);
    }
    virtual void removeChildAt(int index, bool dispose = false);
    void removeChildren(bool dispose = false);

    int numChildren() const { return int(children().size()); }
    const std::vector<DisplayObject::Ptr>& children() const {
        return _inner ? _inner->children() : _children;
    }
    /// Null outside 0 to numChildren() - 1.
    DisplayObject::Ptr getChildAt(int index) const;
    /// The first child of that name, or null.
    DisplayObject::Ptr getChildByName(const QString& name) const;
    /// -1 when it is no child.
    int getChildIndex(const DisplayObject* child) const;
    void setChildIndex(const DisplayObject::Ptr& child, int index);
    void swapChildren(const DisplayObject::Ptr& first, const DisplayObject::Ptr& second);
    void sortChildren(
        const std::function<bool(const DisplayObject&, const DisplayObject&)>& isBelow);
    /// Whether the object is this one or anywhere below it.
    bool contains(const DisplayObject* object) const;

    /// Nothing outside the rectangle (local coordinates) is shown or touched.
    const std::optional<QRectF>& clipRect() const { return _clipRect; }
    void setClipRect(const std::optional<QRectF>& rect);

    /// From now on the sprite is drawn as it is at its next drawing, whatever changes inside it,
    /// until flatten() is called again or unflatten(). Clips, filters and masks inside cannot be
    /// kept; a sprite that holds some stays as it was.
    void flatten();
    void unflatten();

    QRectF transformedBounds(const Matrix& matrix) const override;
    DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    void render(Painter& painter) override;
    /// Disposes the children too.
    void dispose() override;

protected:
    /// From now on the functions for children speak of those of a sprite inside this one: a scroll
    /// container has its items there, and its bars beside them.
    void keepChildrenIn(Sprite* inner) { _inner = inner; }

    /// Makes this sprite the parent of something that it shows but that is no child of it, as a
    /// mask: its changes ask for a new frame.
    void adopt(DisplayObject* object);
    void release(DisplayObject* object);

    /// Whether the child counts in this sprite's bounds.
    virtual bool isMeasured(const DisplayObject&) const { return true; }

private:
    friend class DisplayObject;
    void renderChildren(Painter& painter);

    std::vector<DisplayObject::Ptr> _children;
    Sprite* _inner = nullptr;
    std::optional<QRectF> _clipRect;
    std::shared_ptr<const Recording> _recording;
    bool _isFlattened = false;
};

}  // namespace rt
