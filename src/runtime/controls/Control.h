#pragma once

#include "runtime/display/Sprite.h"

namespace rt {

/// The base of the UI controls: a sprite with a size of its own, which it is laid out in instead of
/// being scaled to. Changes are gathered and applied once, before the control is measured or drawn.
class Control : public Sprite {
public:
    double width() const override;
    double height() const override;
    void setWidth(double width) override;
    void setHeight(double height) override;

    bool isEnabled() const { return _isEnabled; }
    /// A disabled control takes no touches.
    virtual void setEnabled(bool isEnabled);

    /// Applies waiting changes now.
    void validate() const;

    QRectF transformedBounds(const Matrix& matrix) const override;
    /// The whole area takes touches, also between the children.
    DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    void render(Painter& painter) override;

protected:
    Control() = default;

    /// How far around a small control a finger still finds it.
    double _touchMargin = 0;

    /// Something that layout() depends on changed.
    void requireLayout();
    /// Places the parts. A side without an explicit size gets what setMeasuredSize() says.
    virtual void layout() = 0;
    bool hasExplicitWidth() const { return _explicitWidth >= 0; }
    bool hasExplicitHeight() const { return _explicitHeight >= 0; }
    double explicitWidth() const { return _explicitWidth; }
    double explicitHeight() const { return _explicitHeight; }
    void setMeasuredSize(double width, double height);
    /// The size in the control's own units: what was set, else what was measured.
    double ownWidth() const;
    double ownHeight() const;
    /// Shows a skin, thumb or track in place of the former one, behind all other children or in
    /// front.
    void exchangePart(DisplayObject::Ptr& part, DisplayObject::Ptr next, bool isInFront = false);

private:
    double _explicitWidth = -1;
    double _explicitHeight = -1;
    double _measuredWidth = 0;
    double _measuredHeight = 0;
    bool _needsLayout = true;
    bool _isLayingOut = false;
    bool _isEnabled = true;
};

}  // namespace rt
