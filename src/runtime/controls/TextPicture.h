#pragma once

#include "runtime/display/Texture.h"
#include "runtime/text/NativeText.h"

#include <map>
#include <utility>

namespace rt {

class Painter;

/// Shows a laid-out text as sharp as the screen. It is drawn into tiles when they first come into
/// sight: a long text would be too large for one picture.
class TextPicture {
public:
    static constexpr int tileWidth = 1024;  // pixels

    /// Low tiles suit a text of which a few lines change often.
    explicit TextPicture(int tileHeight = tileWidth) : _tileHeight(tileHeight) {}
    ~TextPicture() { clear(); }

    /// The text changed.
    void clear();
    /// It changed only between these heights.
    void clear(double top, double bottom);
    void draw(Painter& painter, const NativeText& text, QSizeF size, double pixelScale);

private:
    std::map<std::pair<int, int>, Texture::Ptr> _tiles;  // by row and column
    int _tileHeight;
    double _scale = 0;
};

}  // namespace rt
