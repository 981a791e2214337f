/*
 * Draws a rectangle from four corners, each with its own position, texture coordinates, colour and
 * alpha. The setters change the corners and call invalidate(), and render() hands them to the
 * painter, with the texture in the case of an image. An image starts without size and takes that
 * of its texture.
 */
#include "runtime/display/Image.h"

namespace rt {

Quad::Quad(double width, double height, quint32 rgb) {
    setRect({0, 0, width, height});
    const QPointF uv[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    for (size_t i = 0; i < 4; ++i)
        _corners[i].uv = uv[i];
    setColor(rgb);
}

void Quad::setRect(const QRectF& rect) {
    _corners[0].position = rect.topLeft();
    _corners[1].position = {rect.right(), rect.top()};
    _corners[2].position = {rect.left(), rect.bottom()};
    _corners[3].position = {rect.right(), rect.bottom()};
    invalidate();
}

void Quad::setColor(quint32 rgb) {
    for (Painter::Corner& corner : _corners)
        corner.rgb = rgb;
    invalidate();
}

void Quad::setCornerAlpha(int corner, double alpha) {
    _corners[size_t(corner)].alpha = alpha;
    invalidate();
}

// Every corner is mapped, since under a rotation any of them can be the outermost.
QRectF Quad::transformedBounds(const Matrix& matrix) const {
    return boundsOf({matrix.map(_corners[0].position), matrix.map(_corners[1].position),
                     matrix.map(_corners[2].position), matrix.map(_corners[3].position)});
}

void Quad::render(Painter& painter) {
    painter.drawQuad(nullptr, _corners);
}

Image::Image(Texture::Ptr texture) : Quad(0, 0), _texture(std::move(texture)) {
    readjustSize();
}

void Image::setTexture(Texture::Ptr texture) {
    if (texture == _texture) return;
    const bool wasEmpty = !_texture;
    _texture = std::move(texture);
    // Only an image that had no texture takes the size of the new one: one of 20 x 20 stays so
    // when its texture gives way to one of 40 x 40.
    if (wasEmpty) readjustSize();
    invalidate();
}

void Image::readjustSize() {
    if (_texture) setRect({0, 0, _texture->width(), _texture->height()});
}

void Image::setTextureCoordinates(int corner, QPointF uv) {
    _corners[size_t(corner)].uv = uv;
    invalidate();
}

void Image::setSmooth(bool isSmooth) {
    _isSmooth = isSmooth;
    invalidate();
}

void Image::render(Painter& painter) {
    if (_texture) painter.drawQuad(_texture.get(), _corners, _isSmooth);
}

}  // namespace rt
