/*
 * Keeps a picture in memory, paints brush samples and display objects into it, and shows it
 * through a grid of textures. Painting only marks the touched tiles as stale, and render uploads
 * them before it draws. commit puts the picture into a short history that undo and redo move
 * through. Picture, history and redo stack share their pixels until one of them is painted on.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/Drawing.h"

#include "runtime/display/Screen.h"

#include <QPainter>

namespace orvel::rebus {
namespace {

// The current state takes one of the four places, which leaves three to go back to.
constexpr size_t SNAPSHOTS = 4;
constexpr int TILE_PIXELS = 192;

}  // namespace

Drawing::Drawing(QSizeF size, double sharpness)
    : _sharpness(sharpness),
      _picture((size * sharpness).toSize(), QImage::Format_ARGB32_Premultiplied) {
    _picture.fill(Qt::transparent);
    // The clear picture is the first snapshot, so the first step can be undone.
    commit();
    for (size_t i = 0; i < SNAPSHOTS; ++i)
        _spares.push_back(_picture.copy());
    for (int y = 0; y < _picture.height(); y += TILE_PIXELS)
        for (int x = 0; x < _picture.width(); x += TILE_PIXELS)
            addTile(QRect(x, y, TILE_PIXELS, TILE_PIXELS) & _picture.rect());
    setTouchable(false);
}

void Drawing::addTile(const QRect& pixels) {
    const auto texture = rt::Texture::fromImage(_picture.copy(pixels), {.scale = _sharpness});
    const auto image = std::make_shared<rt::Image>(texture);
    image->setPosition(pixels.x() / _sharpness, pixels.y() / _sharpness);
    addChild(image);
    _tiles.push_back({pixels, texture});
}

/// A stroke begins with a copy of the picture, which the history shares. Into memory that was never
/// touched that takes a whole frame's time; later strokes get what the history lets go.
void Drawing::takeSpare() {
    // A picture that shares its pixels with nobody can be painted on directly. Without a spare,
    // QImage makes the copy itself when the painter opens.
    if (_picture.isDetached() || _spares.empty()) return;
    std::copy_n(_picture.constBits(), _picture.sizeInBytes(), _spares.back().bits());
    _picture = std::move(_spares.back());
    _spares.pop_back();
}

void Drawing::draw(const Brush& brush) {
    takeSpare();
    QPainter painter(&_picture);
    painter.scale(_sharpness, _sharpness);
    // Brush units become pixels, rounded outwards so that no touched edge is left stale on the
    // screen.
    changed(painter.transform().mapRect(brush.draw(painter)).toAlignedRect());
}

void Drawing::draw(const rt::DisplayObject::Ptr& object) {
    const auto sheet = std::make_shared<rt::Sprite>();
    sheet->addChild(object);
    const QRectF area({0, 0}, QSizeF(_picture.size()) / _sharpness);
    QPainter(&_picture).drawImage(0, 0, rt::Screen::current().pictureOf(*sheet, area, _sharpness));
    // The sheet was just a frame for the snapshot and must not keep the object.
    object->removeFromParent();
    changed(_picture.rect());
}

void Drawing::changed(const QRect& pixels) {
    for (Tile& tile : _tiles)
        tile.isStale |= tile.pixels.intersects(pixels);
    invalidate();
}

void Drawing::render(rt::Painter& painter) {
    for (Tile& tile : _tiles)
        if (std::exchange(tile.isStale, false)) tile.texture->setImage(_picture.copy(tile.pixels));
    rt::Sprite::render(painter);
}

void Drawing::commit() {
    if (_history.size() == SNAPSHOTS) {
        // With A, B, C, D in the history, committing E drops A, and three undos lead back to B.
        // The memory of A becomes the next spare unless something still shares it.
        if (_spares.empty() && _history.front().isDetached())
            _spares.push_back(std::move(_history.front()));
        _history.pop_front();
    }
    _history.push_back(_picture);
    clearRedo();
}

void Drawing::undo() {
    if (!canUndo()) return;
    // The newest snapshot equals the current picture, so the one before it becomes the picture.
    // Paint added since the last commit is lost.
    _redoStack.push_back(_history.back());
    _history.pop_back();
    _picture = _history.back();
    changed(_picture.rect());
}

void Drawing::redo() {
    if (!canRedo()) return;
    _picture = _history.emplace_back(_redoStack.back());
    _redoStack.pop_back();
    changed(_picture.rect());
}

void Drawing::dispose() {
    _tiles.clear();
    _history.clear();
    _spares.clear();
    clearRedo();
    _picture = {};
    rt::Sprite::dispose();
}

}  // namespace orvel::rebus
