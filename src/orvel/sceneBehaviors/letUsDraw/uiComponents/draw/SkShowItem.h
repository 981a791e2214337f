#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"

namespace orvel::letUsDraw {

/// The card of a thing to colour. Its x and y are those of its middle.
class SkShowItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<SkShowItem>;
    static constexpr double SIDE = 130;

    /// They stay the theme's.
    struct Grounds {
        rt::Texture::Ptr normal, selected;
    };

    SkShowItem(rt::Image::Ptr uncoloured, rt::Image::Ptr coloured, const Grounds& grounds);

    void showNormal() { showGrounds(true, false); }
    void showSelected() { showGrounds(false, true); }
    void hideGrounds() { showGrounds(false, false); }
    void setComplete(bool isComplete = true);
    void reset();

private:
    void showGrounds(bool normal, bool selected);

    rt::Image::Ptr _normal, _selected, _uncoloured, _coloured;
};

}  // namespace orvel::letUsDraw
