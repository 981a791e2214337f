#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"

namespace orvel {

/// A container with a size of its own, which scales nothing, and a colour or a picture below its
/// children. The background is no child and takes no touches. Without a size nothing is drawn.
class BackgroundSprite : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<BackgroundSprite>;
    static inline const QString BG_TEXT_NONE_FILL = "none";
    static inline const QString BG_TEXT_STRETCH_FILL = "stretch";
    /// Covers all of it, centred and undistorted.
    static inline const QString BG_TEXT_MAX_EQUAL_RATIO_FILL = "maxEqualRatio";

    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { setSize(width, height()); }
    void setHeight(double height) override { setSize(width(), height); }
    void setSize(double width, double height) { change(_size, {width, height}); }

    bool backgroundVisible() const { return _isBackgroundVisible; }
    void setBackgroundVisible(bool isVisible) { change(_isBackgroundVisible, isVisible); }
    /// It tints the texture.
    quint32 backgroundColor() const { return _color; }
    void setBackgroundColor(quint32 rgb) { change(_color, rgb); }
    /// It stays its bundle's.
    const rt::Texture::Ptr& backgroundTexture() const { return _texture; }
    void setBackgroundTexture(const rt::Texture::Ptr& texture) { change(_texture, texture); }
    const QString& backgroundTextureFillType() const { return _fillType; }
    /// Throws ArgumentError for any but the three.
    void setBackgroundTextureFillType(const QString& fillType);
    /// Where the background lies; it is not cut to the size.
    QRectF backgroundRect() const;

    void render(rt::Painter& painter) override;
    void dispose() override;

private:
    template <class T>
    void change(T& setting, const T& value) {
        if (setting == value) return;
        setting = value;
        _quad.reset();
        invalidate();
    }
    rt::DisplayObject::Ptr makeQuad() const;

    QSizeF _size{0, 0};
    bool _isBackgroundVisible = false;
    quint32 _color = 0xFFFFFF;
    rt::Texture::Ptr _texture;
    QString _fillType = BG_TEXT_NONE_FILL;
    rt::DisplayObject::Ptr _quad;  // from a drawing until the next change
};

}  // namespace orvel
