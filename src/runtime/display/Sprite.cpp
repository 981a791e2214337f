/*
 * Keeps an ordered list of children and walks it for bounds, hits and drawing. The list owns the
 * children through shared pointers, while each child points back with a plain pointer that has to
 * be kept in step with the list. Listeners run in the middle of adding and removing and may change
 * the list themselves, so the code checks it again afterwards. When an inner sprite is set, the
 * functions for children pass on to it, while bounds, hits and drawing still use this sprite's own
 * list.
 */
#include "runtime/display/Sprite.h"

#include "runtime/base/Error.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Screen.h"

#include <algorithm>

namespace rt {

Sprite::~Sprite() {
    // Children may outlive the sprite when others hold them, and would keep a dangling pointer to
    // it.
    for (const DisplayObject::Ptr& child : _children)
        child->_parent = nullptr;
}

void Sprite::addChildAt(const DisplayObject::Ptr& child, int index) {
    if (_inner) return _inner->addChildAt(child, index);
    if (!child) throw ArgumentError("there is no child to add");
    if (child->_parent == this) {
        // Adding a child again only moves it. One past the end is a valid place for a new child,
        // but here it becomes the last place, as the count does not grow.
        setChildIndex(child, std::min(index, numChildren() - 1));
        return;
    }
    if (index < 0 || index > numChildren())
        throw ArgumentError("child index " + QString::number(index) + " is out of range");
    // Such a cycle would make every walk down the tree endless, and the shared pointers would
    // never be freed.
    if (auto* sprite = dynamic_cast<Sprite*>(child.get()); sprite && sprite->contains(this))
        throw ArgumentError("an object cannot be added to itself or to something inside it");

    child->removeFromParent();
    // Whoever heard of that may have taken others off.
    _children.insert(_children.begin() + std::min(index, numChildren()), child);
    child->_parent = this;
    child->invalidate();
    child->dispatchEventWith(events::ADDED, true);
    // A listener to the first event may have removed the child or put it elsewhere; then the
    // second event is not for this sprite to send.
    if (child->_parent == this && stage()) child->announceStage(events::ADDED_TO_STAGE, true);
}

void Sprite::removeChild(const DisplayObject* child, bool dispose) {
    const int index = getChildIndex(child);
    if (index >= 0) removeChildAt(index, dispose);
}

void Sprite::removeChildAt(int index, bool dispose) {
    if (_inner) return _inner->removeChildAt(index, dispose);
    // This copy keeps the child alive while the listeners run and after it leaves the list.
    const DisplayObject::Ptr child = getChildAt(index);
    if (!child) return;
    // The frame is asked for and the events are sent while the child still has its parent, since
    // both concern its place in the tree.
    child->invalidate();
    child->dispatchEventWith(events::REMOVED, true);
    if (stage()) child->announceStage(events::REMOVED_FROM_STAGE, false);
    // The listeners may have changed the order, or removed it themselves.
    const auto present = std::find(_children.begin(), _children.end(), child);
    // When the child is gone from the list, a listener has moved or removed it, and its parent
    // pointer may already name another sprite, so it is left alone.
    if (present != _children.end()) {
        _children.erase(present);
        child->_parent = nullptr;
    }
    if (dispose) child->dispose();
}

void Sprite::removeChildren(bool dispose) {
    // The count is read anew in each round, because listeners may take off further children.
    while (numChildren() > 0)
        removeChildAt(numChildren() - 1, dispose);
}

DisplayObject::Ptr Sprite::getChildAt(int index) const {
    return index >= 0 && index < numChildren() ? children()[size_t(index)] : nullptr;
}

DisplayObject::Ptr Sprite::getChildByName(const QString& name) const {
    for (const DisplayObject::Ptr& child : children())
        if (child->name() == name) return child;
    return nullptr;
}

int Sprite::getChildIndex(const DisplayObject* child) const {
    for (int i = 0; i < numChildren(); ++i)
        if (children()[size_t(i)].get() == child) return i;
    return -1;
}

void Sprite::setChildIndex(const DisplayObject::Ptr& child, int index) {
    if (_inner) return _inner->setChildIndex(child, index);
    const int from = getChildIndex(child.get());
    if (from < 0) throw ArgumentError("not a child of this sprite");
    const auto moved = _children.begin() + from;
    const auto target = _children.begin() + std::clamp(index, 0, numChildren() - 1);
    // Only the children between both places shift by one. In A B C D, moving A to 2 gives B C A D;
    // moving D to 1 gives A D B C.
    if (moved < target)
        std::rotate(moved, moved + 1, target + 1);
    else
        std::rotate(target, moved, moved + 1);
    invalidate();
}

void Sprite::swapChildren(const DisplayObject::Ptr& first, const DisplayObject::Ptr& second) {
    if (_inner) return _inner->swapChildren(first, second);
    const int a = getChildIndex(first.get());
    const int b = getChildIndex(second.get());
    if (a < 0 || b < 0) throw ArgumentError("not a child of this sprite");
    std::swap(_children[size_t(a)], _children[size_t(b)]);
    invalidate();
}

void Sprite::sortChildren(
    const std::function<bool(const DisplayObject&, const DisplayObject&)>& isBelow) {
    if (_inner) return _inner->sortChildren(isBelow);
    // Being stable, the sort keeps children that rank equal in their former order, so they do not
    // swap places in front of each other. The comparison must be a strict ordering, false for
    // equals.
    std::stable_sort(
        _children.begin(), _children.end(),
        [&](const DisplayObject::Ptr& a, const DisplayObject::Ptr& b) { return isBelow(*a, *b); });
    invalidate();
}

bool Sprite::contains(const DisplayObject* object) const {
    return object && object->isInside(*this);
}

void Sprite::setClipRect(const std::optional<QRectF>& rect) {
    _clipRect = rect;
    invalidate();
}

void Sprite::flatten() {
    dispatchEventWith(events::FLATTEN);
    _isFlattened = true;
    // Dropping the recording makes the next render take a new one, also when the sprite was
    // flattened already.
    _recording.reset();
    invalidate();
}

void Sprite::unflatten() {
    _isFlattened = false;
    _recording.reset();
    invalidate();
}

void Sprite::adopt(DisplayObject* object) {
    if (object) object->_parent = this;
}

void Sprite::release(DisplayObject* object) {
    // Another sprite may have adopted the object since; its pointer must then stay.
    if (object && object->_parent == this) object->_parent = nullptr;
}

QRectF Sprite::transformedBounds(const Matrix& matrix) const {
    // The clip rectangle stands for the bounds even where the children fill less of it.
    if (_clipRect) return matrix.map(*_clipRect);
    std::optional<QRectF> bounds;
    for (const DisplayObject::Ptr& child : _children) {
        if (!isMeasured(*child)) continue;
        const QRectF next = child->transformedBounds(child->transformation().then(matrix));
        // Unlike QRectF::united this keeps children without a size.
        bounds = bounds ? QRectF(QPointF(std::min(bounds->left(), next.left()),
                                         std::min(bounds->top(), next.top())),
                                 QPointF(std::max(bounds->right(), next.right()),
                                         std::max(bounds->bottom(), next.bottom())))
                        : next;
    }
    // Without a measured child the bounds are an empty rectangle at the place where the matrix
    // puts this sprite's origin.
    return bounds.value_or(QRectF(matrix.tx, matrix.ty, 0, 0));
}

DisplayObject::Ptr Sprite::hitTest(QPointF point, bool forTouch) {
    if (forTouch && (!visible() || !touchable())) return nullptr;
    if (_clipRect && !_clipRect->contains(point)) return nullptr;
    // Goes backwards, because the last child is drawn on top and must be hit first.
    for (auto it = _children.rbegin(); it != _children.rend(); ++it) {
        const DisplayObject::Ptr child = *it;
        // A scale of 0 leaves no inverse to carry the point into the child.
        const bool isFlat = child->scaleX() == 0 || child->scaleY() == 0;
        if (isFlat) continue;
        const QPointF inChild = child->transformation().inverted().map(point);
        if (DisplayObject::Ptr hit = child->hitTest(inChild, forTouch)) return hit;
    }
    return nullptr;
}

void Sprite::render(Painter& painter) {
    if (_isFlattened && !_recording) {
        _recording = painter.record([&] { renderChildren(painter); });
        // When no recording can be made, the flag is cleared, so the sprite is drawn directly and
        // does not try again in each frame.
        if (!_recording) _isFlattened = false;
    }
    if (_recording)
        painter.replay(*_recording);
    else
        renderChildren(painter);
}

void Sprite::renderChildren(Painter& painter) {
    // A turned clip is not pushed: the visible part is captured as a picture and drawn as a
    // texture. This relies on the painter being upright inside capture, or the call would return
    // here without end.
    if (_clipRect && !painter.isUpright()) {
        const QRectF area = painter.visiblePart(*_clipRect);
        if (const auto picture = painter.capture(area, [&] { renderChildren(painter); }))
            painter.drawTexture(*picture, area);
        return;
    }
    if (_clipRect) painter.pushClip(*_clipRect);
    for (const DisplayObject::Ptr& child : _children)
        child->draw(painter);
    if (_clipRect) painter.popClip();
}

void Sprite::dispose() {
    if (isDisposed()) return;
    // From here on the child functions mean this sprite's own list, so that removeChildren also
    // takes off the inner sprite and what lies beside it.
    _inner = nullptr;
    // Disposing a child may change the list, so the loop runs over a copy.
    const auto children = _children;
    for (auto it = children.rbegin(); it != children.rend(); ++it)
        (*it)->dispose();
    removeChildren();
    DisplayObject::dispose();
}

}  // namespace rt
