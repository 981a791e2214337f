#pragma once

#include "runtime/display/Sprite.h"

namespace orvel::segmentTheWord {

/// Shows one of two buttons, whose taps bubble up to it.
class ToggleButton : public rt::Sprite {
public:
    ToggleButton(const rt::DisplayObject::Ptr& normal, const rt::DisplayObject::Ptr& toggle)
        : _normal(normal), _toggle(toggle) {
        addChild(normal);
        addChild(toggle);
        setVocabulary(false);
    }

    bool isVocabulary() const { return _toggle->visible(); }
    void setVocabulary(bool isOn) {
        _normal->setVisible(!isOn);
        _toggle->setVisible(isOn);
    }

private:
    const rt::DisplayObject::Ptr _normal, _toggle;
};

}  // namespace orvel::segmentTheWord
