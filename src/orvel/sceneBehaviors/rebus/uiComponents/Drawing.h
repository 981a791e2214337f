#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/Brush.h"
#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"

#include <deque>

namespace orvel::rebus {

/// The pupil's picture with its last steps. It is kept in memory, so a lost graphics context loses
/// none of it, and shown in tiles, so that a stroke sends only what it has touched.
class Drawing : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<Drawing>;

    /// It is clear at first, and has `sharpness` pixels for each unit.
    Drawing(QSizeF size, double sharpness);

    void draw(const Brush& brush);
    /// What it shows at its place, as if it were a child.
    void draw(const rt::DisplayObject::Ptr& object);

    /// Ends a step. Three can be undone.
    void commit();
    bool canUndo() const { return _history.size() > 1; }
    bool canRedo() const { return !_redoStack.empty(); }
    void undo();
    void redo();
    void clearRedo() { _redoStack.clear(); }

    const QImage& picture() const { return _picture; }
    void render(rt::Painter& painter) override;
    void dispose() override;

private:
    struct Tile {
        QRect pixels;
        rt::Texture::Ptr texture;
        bool isStale = false;
    };

    void takeSpare();
    void addTile(const QRect& pixels);
    void changed(const QRect& pixels);

    double _sharpness;
    QImage _picture;
    /// The newest is the picture after the last step.
    std::deque<QImage> _history;
    std::vector<QImage> _redoStack;
    std::vector<QImage> _spares;
    std::vector<Tile> _tiles;
};

}  // namespace orvel::rebus
