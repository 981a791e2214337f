/*
 * Gives controls a size of their own and puts layout off until it is needed. Changes mark the
 * control and the controls that hold it; validate() then runs layout() once when a size, a hit
 * test or drawing asks for it. An explicit size goes before the measured one, and both are kept
 * unscaled.
 */
#include "runtime/controls/Control.h"

#include <QScopedValueRollback>

namespace rt {

double Control::ownWidth() const {
    validate();
    return hasExplicitWidth() ? _explicitWidth : _measuredWidth;
}

double Control::ownHeight() const {
    validate();
    return hasExplicitHeight() ? _explicitHeight : _measuredHeight;
}

double Control::width() const {
    return ownWidth() * std::abs(scaleX());
}

double Control::height() const {
    return ownHeight() * std::abs(scaleY());
}

void Control::setWidth(double width) {
    // At scale 0.5, a width of 100 is stored as 200, so width() returns 100 again. A scale of 0
    // would divide by zero, so the value is taken as it is. Negative results become 0, since below
    // 0 means not set.
    const double own = std::max(0.0, scaleX() == 0 ? width : width / std::abs(scaleX()));
    if (own == _explicitWidth) return;
    _explicitWidth = own;
    requireLayout();
}

void Control::setHeight(double height) {
    const double own = std::max(0.0, scaleY() == 0 ? height : height / std::abs(scaleY()));
    if (own == _explicitHeight) return;
    _explicitHeight = own;
    requireLayout();
}

void Control::setMeasuredSize(double width, double height) {
    _measuredWidth = width;
    _measuredHeight = height;
}

void Control::exchangePart(DisplayObject::Ptr& part, DisplayObject::Ptr next, bool isInFront) {
    // The part is the caller's own field, replaced through the reference. Null as the next one
    // just removes the former.
    if (part == next) return;
    if (part) part->removeFromParent();
    part = std::move(next);
    if (part) addChildAt(part, isInFront ? numChildren() : 0);
    requireLayout();
}

void Control::setEnabled(bool isEnabled) {
    if (isEnabled == _isEnabled) return;
    _isEnabled = isEnabled;
    requireLayout();
}

void Control::requireLayout() {
    // What layout() changes on its own control must not ask for another layout.
    if (_isLayingOut) return;
    _needsLayout = true;
    invalidate();
    // Whatever holds this control may have been laid out around its former size.
    for (Sprite* holder = parent(); holder; holder = holder->parent()) {
        auto* control = dynamic_cast<Control*>(holder);
        if (!control) continue;
        // This holder is placing its parts and caused the change itself; marking it would leave it
        // waiting again after each layout.
        if (control->_isLayingOut) return;
        control->_needsLayout = true;
    }
}

void Control::validate() const {
    if (!_needsLayout || _isLayingOut || isDisposed()) return;
    auto* self = const_cast<Control*>(this);
    // While this is set, ownWidth() and ownHeight() return without starting layout() again. It is
    // reset even when layout() throws.
    const QScopedValueRollback<bool> layingOut(self->_isLayingOut, true);
    self->_needsLayout = false;
    self->layout();
}

QRectF Control::transformedBounds(const Matrix& matrix) const {
    if (clipRect()) return matrix.map(*clipRect());
    return matrix.map(QRectF(0, 0, ownWidth(), ownHeight()));
}

DisplayObject::Ptr Control::hitTest(QPointF point, bool forTouch) {
    if (forTouch && !_isEnabled) return nullptr;
    validate();
    if (DisplayObject::Ptr hit = Sprite::hitTest(point, forTouch)) return hit;
    // Sprite may have found nothing because the control is hidden or untouchable, which the test
    // of the area would miss.
    if (forTouch && (!visible() || !touchable())) return nullptr;
    const double margin = forTouch ? _touchMargin : 0;
    // With a margin of 10, a 20x20 control takes touches from -10 to 30 on both axes.
    const QRectF area = transformedBounds({}).adjusted(-margin, -margin, margin, margin);
    return area.contains(point) ? shared(this) : nullptr;
}

void Control::render(Painter& painter) {
    validate();
    Sprite::render(painter);
}

}  // namespace rt
