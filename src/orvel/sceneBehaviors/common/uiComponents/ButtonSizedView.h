#pragma once

#include "plumo/SUContainer.h"
#include "runtime/controls/Button.h"

namespace orvel {

/// A view around one button. Setting its width or height scales it until the button has that size.
class ButtonSizedView : public plumo::SUContainer {
public:
    void setWidth(double width) override {
        setScaleX(width / _button->width());
        SUContainer::setWidth(rt::Sprite::width());
    }
    void setHeight(double height) override {
        setScaleY(height / _button->height());
        SUContainer::setHeight(rt::Sprite::height());
    }

protected:
    rt::Button::Ptr _button;
};

}  // namespace orvel
