/*
 * Draws one key of the keyboard and turns touches on it into "triggered" events. A touch goes
 * through the press tracker, which decides whether the key is down or tapped; the key then tweens
 * its feedback share, and each step of the tween sets a colour filter. The picture is painted once
 * into a texture and kept until the key becomes another one or is disposed.
 */
#include "keyboard/Key.h"

#include "runtime/display/Filter.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"
#include "runtime/display/Tween.h"
#include "runtime/text/NativeText.h"

#include <QPainter>

namespace keyboard {

namespace {

constexpr double cornerRadius = 7.5;
constexpr double labelSize = 30;
constexpr double iconResolution = 4;  // pixels of an icon for each design unit
constexpr quint32 shadowColor = 0xA5A6A9;
constexpr int shadowReach = 2;  // pixels; it fades in the second
constexpr double feedbackTime = 0.1;

struct Look {
    quint32 color;
    double brightness, contrast, strength;  // under a finger
};

Look lookOf(KeyKind kind) {
    return kind == KeyKind::Dark ? Look{0xC2C5CA, 1.5, 1.1, 1} : Look{0xFFFFFF, 0.8, 0.8, 0.6};
}

rt::ColorMatrix feedbackMatrix(const Look& look, double share) {
    const double amount = look.strength * share;
    const double factor = 1 + (look.contrast - 1) * amount;
    const double offset = 128 * (1 - factor) + 100 * (look.brightness - 1) * amount;
    rt::ColorMatrix matrix{};
    for (size_t channel = 0; channel < 3; ++channel) {
        // Rows have five entries, so index 6 * channel is the diagonal and 5 * channel + 4 the
        // constant added. Entry 18 below keeps alpha.
        matrix[channel * 6] = factor;
        matrix[channel * 5 + 4] = offset;
    }
    matrix[18] = 1;
    return matrix;
}

}  // namespace

IKey::IKey(KeyKind kind, QString id, QSize size, double scale, std::optional<QImage> icon)
    : _kind(kind), _kid(std::move(id)), _size(size), _scale(scale), _icon(std::move(icon)) {
    setName("key:" + _kid);
    on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) { onTouch(event); });
}

void IKey::onTouch(const rt::TouchEvent& event) {
    const rt::Press::Change change = _press.follow(event, *this);
    if (change == rt::Press::Change::None) return;
    tweenFeedback(_press.isDown() ? 1 : 0);
    if (change == rt::Press::Change::Tapped) dispatchEventWith(rt::events::TRIGGERED);
}

void IKey::finishPress() {
    // Let go before the event is sent, so that listeners meet a key that is already released.
    _press.drop();
    tweenFeedback(0);
    dispatchEventWith(rt::events::TRIGGERED);
}

// Press and feedback are left alone, which is what keeps the finger on the key. Size and scale are
// not taken over either, so the other key must be equally large; KeyBoardUI::keepPressed() picks
// one with the same bounds.
void IKey::turnInto(const IKey& other) {
    setName(other.name());
    setPosition(other.x(), other.y());
    _kind = other._kind;
    _kid = other._kid;
    _icon = other._icon;
    // The old picture shows the former id or icon; render() paints a new one.
    _texture.reset();
}

void IKey::tweenFeedback(double share) {
    rt::Juggler& juggler = rt::Screen::current().juggler();
    // A tween still running towards the other end would fight the new one over the same property.
    juggler.removeTweens(this);
    const auto tween = std::make_shared<rt::Tween>(rt::shared(this), feedbackTime);
    tween->animate("feedback", share);
    juggler.add(tween);
}

// Lets the tween in tweenFeedback() reach the share by its name; other names go to the base class.
rt::NumberProperty IKey::numberProperty(const QString& name) {
    if (name != "feedback") return DisplayObject::numberProperty(name);
    return {[this] { return _feedback; }, [this](double share) { setFeedback(share); }};
}

void IKey::setFeedback(double share) {
    _feedback = share;
    // A key at rest carries no filter at all.
    if (share <= 0) return setFilter(nullptr);
    setFilter(std::make_shared<rt::ColorMatrixFilter>(feedbackMatrix(lookOf(_kind), share)));
}

// The shadow is left out: the picture is shadowReach pixels higher than these bounds, so it does
// not affect the spacing of rows.
QRectF IKey::transformedBounds(const rt::Matrix& matrix) const {
    return matrix.map(QRectF({0, 0}, _size));
}

void IKey::render(rt::Painter& painter) {
    if (!_texture) _texture = rt::Texture::fromImage(picture());
    painter.drawTexture(*_texture, {0, 0, _texture->width(), _texture->height()});
}

/// Shadow, body and label in one picture: every capital letter makes the grid build two layouts.
QImage IKey::picture() const {
    const QRectF body({0, 0}, _size);
    QImage image = rt::drawnImage(body.width(), body.height() + shadowReach, [&](QPainter& canvas) {
        const auto drawBody = [&](double y, const QColor& color) {
            canvas.setBrush(color);
            canvas.drawRoundedRect(body.translated(0, y), cornerRadius * _scale,
                                   cornerRadius * _scale);
        };
        canvas.setPen(Qt::NoPen);
        // Painted from the back to the front: the faint shadow two pixels down, the solid one a
        // pixel down, then the body over both.
        drawBody(shadowReach, rt::colorOf(shadowColor, 0.5));
        drawBody(1, rt::colorOf(shadowColor));
        drawBody(0, rt::colorOf(lookOf(_kind).color));
        // An icon that is set but null means a blank key, such as the space bar. A missing icon
        // gets the label further down.
        if (!_icon || _icon->isNull()) return;
        // At scale 1 an icon 120 pixels wide is drawn 30 wide.
        const QImage icon = _icon->scaled(_icon->size() * (_scale / iconResolution),
                                          Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        const QSize free = _size - icon.size();
        canvas.drawImage(free.width() / 2, free.height() / 2, icon);
    });
    if (!_icon) drawLabel(image);
    return image;
}

void IKey::drawLabel(QImage& picture) const {
    rt::TextFormat format;
    format.font = "Arial";
    format.size = int(labelSize * _scale);
    format.align = "center";
    rt::NativeText label;
    label.wordWrap = false;
    label.setDefaultFormat(format);
    label.setWidth(_size.width());
    label.setText(_kid);
    label.drawInto(picture, {0, (_size.height() - label.textHeight()) / 2 - label.gutter});
}

void IKey::dispose() {
    _texture.reset();
    DisplayObject::dispose();
}

IKey::Ptr KeyFactory::getKey(const QString& id, QSize size, KeyKind kind, double scale,
                             std::optional<QImage> icon) {
    if (kind == KeyKind::Dark) return std::make_shared<DarkKey>(id, size, scale, std::move(icon));
    return std::make_shared<LightKey>(id, size, scale, std::move(icon));
}

}  // namespace keyboard
