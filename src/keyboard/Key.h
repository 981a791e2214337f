#pragma once

#include "keyboard/KeyBoardTypes.h"
#include "runtime/controls/Press.h"
#include "runtime/display/Texture.h"

namespace keyboard {

/// One key, measured in pixels. It sends "triggered" when it is tapped, and is named "key:" and its
/// id.
class IKey : public rt::DisplayObject {
public:
    using Ptr = std::shared_ptr<IKey>;

    const QString& kid() const { return _kid; }
    bool isPressed() const { return _press.isDown(); }
    /// Counts as tapped, wherever the finger on it goes.
    void finishPress();
    /// Becomes the other key, and keeps the finger that is on it.
    void turnInto(const IKey& other);
    /// How far its colour has changed under a finger, from 0 to 1.
    double feedback() const { return _feedback; }

    QRectF transformedBounds(const rt::Matrix& matrix) const override;
    void render(rt::Painter& painter) override;
    rt::NumberProperty numberProperty(const QString& name) override;
    void dispose() override;

protected:
    /// Without an icon it shows its id.
    IKey(KeyKind kind, QString id, QSize size, double scale, std::optional<QImage> icon);

private:
    void onTouch(const rt::TouchEvent& event);
    void tweenFeedback(double share);
    void setFeedback(double share);
    QImage picture() const;
    void drawLabel(QImage& picture) const;

    KeyKind _kind;
    QString _kid;
    QSize _size;
    double _scale;
    std::optional<QImage> _icon;
    rt::Texture::Ptr _texture;
    rt::Press _press;
    double _feedback = 0;
};

/// Lights up under a finger.
class DarkKey : public IKey {
public:
    explicit DarkKey(QString id, QSize size = {60, 60}, double scale = 1,
                     std::optional<QImage> icon = {})
        : IKey(KeyKind::Dark, std::move(id), size, scale, std::move(icon)) {}
};

/// Dims under a finger.
class LightKey : public IKey {
public:
    explicit LightKey(QString id, QSize size = {50, 60}, double scale = 1,
                      std::optional<QImage> icon = {})
        : IKey(KeyKind::Light, std::move(id), size, scale, std::move(icon)) {}
};

namespace KeyFactory {

IKey::Ptr getKey(const QString& id, QSize size, KeyKind kind = KeyKind::Light, double scale = 1,
                 std::optional<QImage> icon = {});

}  // namespace KeyFactory

}  // namespace keyboard
