#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"
#include "runtime/text/TextField.h"

namespace rt {

/// A picture that can be pressed. Sends "triggered" (bubbling) when the finger is lifted on it or
/// close by.
class Button : public Sprite {
public:
    using Ptr = std::shared_ptr<Button>;

    /// Without a down picture the pressed button is drawn a little smaller.
    explicit Button(Texture::Ptr up, const QString& caption = {}, Texture::Ptr down = nullptr);

    void setUpTexture(Texture::Ptr texture);
    void setDownTexture(Texture::Ptr texture);
    const Texture::Ptr& upTexture() const { return _up; }

    bool isEnabled() const { return _isEnabled; }
    /// A disabled button is half transparent and takes no touches.
    void setEnabled(bool isEnabled);
    bool isDown() const { return _isDown; }

    const QString& caption() const { return _caption; }
    void setCaption(const QString& caption);
    void setFontName(const QString& font);
    void setFontSize(double size);
    void setFontColor(quint32 color);
    void setFontBold(bool bold);

private:
    void onTouch(const TouchEvent& event);
    void setDown(bool isDown);
    void updateCaption();

    Texture::Ptr _up;
    Texture::Ptr _down;
    Sprite::Ptr _contents;
    Image::Ptr _background;
    TextField::Ptr _text;
    QString _caption;
    TextFormat _format;
    bool _isEnabled = true;
    bool _isDown = false;
};

}  // namespace rt
