#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Tween.h"

#include <functional>
#include <vector>

/// Lets the tiles of a page spring up together.
///
///     _popIn.start({.tiles = tiles, .fading = {title}}, [this] { … });
class PopIn {
public:
    struct Tile {
        rt::DisplayObject::Ptr view;
        /// The point of the view that it grows from.
        QPointF centre;
    };
    struct Parts {
        std::vector<Tile> tiles;
        double tileAlpha = 0;
        /// These only fade in.
        std::vector<rt::DisplayObject::Ptr> fading = {};
    };

    /// Tiles end on the places that they have now. The call comes once, when all have arrived.
    void start(const Parts& parts, std::function<void()> onEnd);
    /// Puts all that is under way at its end, without the call.
    void finish();

private:
    void grow(const Tile& tile, double alpha);
    rt::Tween& fadeIn(const rt::DisplayObject::Ptr& view, double alpha);

    std::vector<std::shared_ptr<rt::Tween>> _tweens;
    rt::Lifetime _life;
};
