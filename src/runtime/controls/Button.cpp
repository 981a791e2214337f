/*
 * Shows one of up to four textures with an optional caption above it, and reacts to touch and
 * mouse. Touches go through _press, after which showPress() works out the picture and the
 * shrinkage from the current state; changes of hover, enabling and most textures end there too.
 * Shrinkage is a factor for drawing only, which a tween leads back to 0 after release. Caption and
 * font setters meet in updateCaption().
 */
#include "runtime/controls/Button.h"

#include "runtime/display/Hover.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace rt {

namespace {

constexpr double pressedScale = 0.92;
constexpr double disabledAlpha = 0.5;

}  // namespace

// The image is made from _up because the parameter has already been moved from. This relies on _up
// being declared before _background.
Button::Button(Texture::Ptr up, const QString& caption, Texture::Ptr down)
    : _up(std::move(up)), _down(std::move(down)), _background(std::make_shared<Image>(_up)) {
    _format.font = "Verdana";
    _format.size = 12;
    _format.color = 0;
    addChild(_background);
    setCaption(caption);
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
    on(events::MOUSE_OVER, _life, [this] { setHovered(true); });
    on(events::MOUSE_OUT, _life, [this] { setHovered(false); });
}

void Button::setOverTexture(Texture::Ptr texture) {
    _over = std::move(texture);
    showPress();
}

void Button::setHovered(bool isHovered) {
    _isHovered = isHovered;
    // Without an over texture the look stays the same, and showPress() would start a running
    // spring-back anew.
    if (_over) showPress();
}

void Button::setDisabledTexture(Texture::Ptr texture) {
    _disabled = std::move(texture);
    showPress();
}

void Button::setScaleWhenDown(double scale) {
    _scaleWhenDown = scale;
    showPress();
}

double Button::scaleWhenDown() const {
    // A set scale wins. Otherwise a button with a down texture stays at 1 and one without shrinks
    // to 0.92.
    return _scaleWhenDown.value_or(_down ? 1 : pressedScale);
}

void Button::setEnabled(bool isEnabled) {
    if (isEnabled == _isEnabled) return;
    _isEnabled = isEnabled;
    // Must come before showPress(), which asks isDown().
    _press.drop();
    showPress();
    invalidate();
}

void Button::setCaption(const QString& caption) {
    _caption = caption;
    updateCaption();
}

void Button::setFontName(const QString& font) {
    _format.font = font;
    updateCaption();
}

void Button::setFontSize(double size) {
    _format.size = size;
    updateCaption();
}

void Button::setFontColor(quint32 color) {
    _format.color = color;
    updateCaption();
}

void Button::setFontBold(bool bold) {
    _format.bold = bold;
    updateCaption();
}

void Button::updateCaption() {
    if (_caption.isEmpty()) {
        // The field is given up entirely; the next caption builds a new one, and the font settings
        // survive in _format.
        if (_text) _text->removeFromParent(true);
        _text.reset();
        return;
    }
    const QRectF picture = _background->getBounds();
    // A picture 200 wide leaves 10 on either side and a text box of 180.
    const double margin = picture.width() * 0.05;
    const QRectF box = picture.adjusted(margin, 0, -margin, 0);
    if (!_text) {
        _text = std::make_shared<TextField>(box.width(), box.height(), _caption);
        _text->setAutoScale(true);
        _text->setTouchable(false);
        addChild(_text);
    }
    _text->setX(box.x());
    _text->setWidth(box.width());
    _text->setHeight(box.height());
    _text->setFormat(_format);
    _text->setText(_caption);
}

void Button::onTouch(const TouchEvent& event) {
    const Press::Change change = _press.follow(event, *this);
    if (change == Press::Change::None) return;
    showPress();
    // Sent last, so listeners find the button already showing its new state.
    if (change == Press::Change::Tapped) dispatchEventWith(events::TRIGGERED, true);
}

void Button::showPress() {
    // Disabled goes before pressed, and pressed before hovered. A missing texture falls back to
    // _up, not to the next state: pressed without a down texture shows _up even under the mouse.
    const Texture::Ptr& look = !_isEnabled  ? _disabled
                               : isDown()   ? _down
                               : _isHovered ? _over
                                            : _up;
    _background->setTexture(look ? look : _up);
    // Must be read before the reset below, as it tells a release from a mere refresh.
    const bool wasSmaller = _shrinkage > 0;
    // A tween left running would go on writing the shrinkage.
    if (const auto running = _springBack.lock()) running->stop();
    _shrinkage = isDown() && scaleWhenDown() != 1 ? 1 : 0;
    invalidate();
    // Only a button that was shrunk, no longer is and stands on the stage springs back. Any other
    // takes its state at once.
    if (!wasSmaller || _shrinkage > 0 || !stage()) return;

    // Back to the pressed value, from which the tween leads to 0.
    _shrinkage = 1;
    const auto springBack = std::make_shared<Tween>(shared_from_this(), 0.25, "easeOutBack");
    springBack->animate("shrinkage", 0);
    Screen::current().juggler().add(springBack);
    _springBack = springBack;
}

void Button::onStageChanged(bool isOnStage) {
    if (isOnStage) return;
    // Without this reset, a button removed while pressed or hovered could come back looking so.
    _press.drop();
    _isHovered = false;
    showPress();
}

DisplayObject::Ptr Button::hitTest(QPointF point, bool forTouch) {
    // Only touches are refused; other hit tests still find a disabled button.
    if (forTouch && !_isEnabled) return nullptr;
    return Sprite::hitTest(point, forTouch);
}

void Button::render(Painter& painter) {
    // Only the drawing shrinks: the button's size and touch area stay.
    const QPointF middle = _background->getBounds().center();
    // At 0.92, a shrinkage of 1 gives 0.92, 0.5 gives 0.96 and 0 gives 1. The easing overshoots
    // below 0, which draws the button slightly larger for a moment.
    const double scale = 1 - (1 - scaleWhenDown()) * _shrinkage;
    // Moving the middle to the origin and back makes it shrink around its centre. Half
    // transparency applies only when disabled without a texture for it.
    painter.push(Matrix::translation(-middle.x(), -middle.y())
                     .then(Matrix::scaling(scale, scale))
                     .then(Matrix::translation(middle.x(), middle.y())),
                 _isEnabled || _disabled ? 1 : disabledAlpha, BlendMode::Inherit);
    Sprite::render(painter);
    painter.pop();
}

NumberProperty Button::numberProperty(const QString& name) {
    // The tween in showPress() finds the shrinkage under this name, so both must match.
    if (name != "shrinkage") return Sprite::numberProperty(name);
    return {[this] { return _shrinkage; },
            [this](double value) {
                _shrinkage = value;
                invalidate();
            }};
}

}  // namespace rt
