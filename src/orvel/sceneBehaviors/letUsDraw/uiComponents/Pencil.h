#pragma once

#include "orvel/sceneBehaviors/letUsDraw/PencilColor.h"
#include "plumo/SUSkeletonMovie.h"

namespace orvel::letUsDraw {

/// A pencil of the tray. Its x is that of its middle.
class Pencil : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<Pencil>;
    static constexpr double WIDTH = 71.5, HEIGHT = 165;

    Pencil(const plumo::SUSkeletonMovie::Ptr& movie, const PencilColor& color);

    quint32 color() const { return _color.main; }
    /// Gives its tones to the bones "color1" to "color7", as far as the figure has them.
    void tint(const plumo::SUSkeletonMovie& figure) const;

private:
    PencilColor _color;
};

}  // namespace orvel::letUsDraw
