#pragma once

#include "runtime/controls/Press.h"
#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"
#include "runtime/text/TextField.h"

namespace rt {

class Tween;

/// A picture that can be pressed. Sends "triggered" (bubbling) when the finger is lifted on it or
/// close by.
class Button : public Sprite {
public:
    using Ptr = std::shared_ptr<Button>;

    /// Without a down picture the pressed button is drawn a little smaller.
    explicit Button(Texture::Ptr up, const QString& caption = {}, Texture::Ptr down = nullptr);

    /// For while a mouse lies over it.
    void setOverTexture(Texture::Ptr texture);
    void setDisabledTexture(Texture::Ptr texture);
    const Texture::Ptr& upTexture() const { return _up; }
    /// How large it is drawn while pressed, with a down picture or without; 1: as at rest.
    void setScaleWhenDown(double scale);
    double scaleWhenDown() const;

    bool isEnabled() const { return _isEnabled; }
    /// A disabled button takes no touches. Without a picture for that it is half transparent.
    void setEnabled(bool isEnabled);
    bool isDown() const { return _press.isDown(); }

    const QString& caption() const { return _caption; }
    void setCaption(const QString& caption);
    void setFontName(const QString& font);
    void setFontSize(double size);
    void setFontColor(quint32 color);
    void setFontBold(bool bold);

    DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    void render(Painter& painter) override;
    NumberProperty numberProperty(const QString& name) override;

protected:
    void onStageChanged(bool isOnStage) override;

private:
    void onTouch(const TouchEvent& event);
    void showPress();
    void setHovered(bool isHovered);
    void updateCaption();

    Texture::Ptr _up;
    Texture::Ptr _down;
    Texture::Ptr _over;
    Texture::Ptr _disabled;
    std::optional<double> _scaleWhenDown;
    Image::Ptr _background;
    TextField::Ptr _text;
    QString _caption;
    TextFormat _format;
    Press _press;
    double _shrinkage = 0;             // from 0 at rest to 1 when pressed
    std::weak_ptr<Tween> _springBack;  // it holds the button
    bool _isEnabled = true;
    bool _isHovered = false;
};

}  // namespace rt
