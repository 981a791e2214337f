#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"

namespace praxo::readAndMath {

/// The lettered slot of a word. It shows an outline while the word is away.
class ChoiceContainer : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ChoiceContainer>;
    static constexpr double WORD_X = 45;

    ChoiceContainer(int id, double size, const rt::TextureAtlas& atlas, bool isTeens);

    void setFill(bool isFilled) { _outline->setVisible(!isFilled); }
    /// From its top to that of the next slot.
    double pitch() const { return _pitch; }

private:
    rt::Sprite::Ptr _outline = std::make_shared<rt::Sprite>();
    double _pitch;
};

}  // namespace praxo::readAndMath
