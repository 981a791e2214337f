/*
 * Cuts rectangles out of shared pictures and works out how each is measured and drawn. A texture
 * owns only a reference to its picture: parts and clones share it, and dispose() drops just the
 * one reference. Size, content and corners are derived by measure(), which has to run again
 * whenever the region or the picture's size changes. Pixels come from the picture's own image or,
 * where that has been given up, back from the graphics processor. An atlas keeps such parts by
 * name.
 */
#include "runtime/display/Texture.h"

#include "runtime/base/Device.h"
#include "runtime/base/Error.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"

#include <QTransform>

namespace rt {

namespace {

// One count serves all textures, so it tells that some pixels changed, not whose.
quint64 changeCount = 0;

/// Pixels that only the graphics processor has.
QImage readBack(const std::shared_ptr<Picture>& picture, const QRect& region) {
    const std::shared_ptr<Gpu> gpu = Screen::exists() ? Screen::current().gpu() : nullptr;
    if (!gpu || !picture->on(*gpu)) return {};
    Picture copy;
    copy.size = region.size();
    copy.makeTarget(*gpu);
    Painter painter(gpu);
    // The shift brings the region's top left corner to 0, 0 of a target just as large as the
    // region. For a region at 100, 50 the pixel 100, 50 lands at 0, 0, and what lies outside the
    // region falls off the target.
    painter.begin(copy.on(*gpu), copy.size, Matrix::translation(-region.x(), -region.y()));
    painter.drawTexture(*Texture::fromPicture(picture), QRectF({0, 0}, picture->size));
    return painter.read();
}

}  // namespace

Texture::Texture(std::shared_ptr<Picture> picture, const QRectF& region, const QRectF& frame,
                 bool isRotated)
    : _picture(std::move(picture)), _region(region), _frame(frame), _isRotated(isRotated) {
    measure();
}

// A region of 200 x 100 pixels at scale 2 measures 100 x 50. With the frame -10, -5, 220 x 110 the
// size becomes 110 x 55, and the content lies at 5, 2.5 inside it, still 100 x 50.
void Texture::measure() {
    const double scale = _picture->scale;
    // The region is measured as it lies in the picture, so a turned part of 30 x 80 is shown as 80
    // x 30.
    const QSizeF pixels = _isRotated ? _region.size().transposed() : _region.size();
    _size = (hasBorder() ? _frame.size() : pixels) / scale;
    _content = {(hasBorder() ? -_frame.topLeft() : QPointF()) / scale, pixels / scale};

    const QSizeF whole = _picture->size;
    const double left = _region.left() / whole.width();
    const double right = _region.right() / whole.width();
    const double top = _region.top() / whole.height();
    const double bottom = _region.bottom() / whole.height();
    // Turned clockwise, the part has its own top left corner at the top right of the region, and
    // the other corners follow round. The order of the four stays that of the upright part.
    if (_isRotated)
        _corners = {QPointF(right, top), {right, bottom}, {left, top}, {left, bottom}};
    else
        _corners = {QPointF(left, top), {right, top}, {left, bottom}, {right, bottom}};
}

Texture::~Texture() = default;

Texture::Ptr Texture::fromImage(const QImage& image, Options options) {
    if (image.isNull()) throw Error("a texture needs a picture");
    auto picture = std::make_shared<Picture>();
    picture->image = image;
    picture->size = image.size();
    picture->scale = options.scale;
    picture->mipmaps = options.mipmaps;
    picture->repeats = options.repeat;
    return fromPicture(std::move(picture));
}

Texture::Ptr Texture::fromPicture(std::shared_ptr<Picture> picture) {
    // Has to be read before the pointer is moved away in the next line.
    const QRectF whole({0, 0}, QSizeF(picture->size));
    return Ptr(new Texture(std::move(picture), whole, {}, false));
}

Texture::Ptr Texture::fromColor(double width, double height, quint32 rgb, double alpha) {
    // At least one pixel each way: a width of 0.3 rounds to 0, and fromImage() throws for the null
    // image that would give.
    QImage image(std::max(1, qRound(width)), std::max(1, qRound(height)),
                 QImage::Format_RGBA8888_Premultiplied);
    image.fill(colorOf(rgb, alpha));
    return fromImage(image);
}

Texture::Ptr Texture::part(const Ptr& whole, const QRectF& region, const QRectF& frame,
                           bool isRotated) {
    if (!whole || whole->isDisposed()) throw ArgumentError("a part needs a texture to be part of");
    // Stored regions count from the corner of the picture, not of the whole. A part at 10, 10 of a
    // texture that begins at 100, 0 is kept as 110, 10.
    return Ptr(new Texture(whole->_picture, region.translated(whole->_region.topLeft()), frame,
                           isRotated));
}

Texture::Ptr Texture::clone() const {
    if (isDisposed()) throw ArgumentError("a disposed texture cannot be copied");
    return Ptr(new Texture(_picture, _region, _frame, _isRotated));
}

void Texture::dispose() {
    _picture.reset();
}

double Texture::scale() const {
    return _picture ? _picture->scale : 1;
}

QImage Texture::image() const {
    if (!_picture) return {};
    // Whatever sticks out of the picture is cut off, and fractions are rounded to whole pixels.
    const QRect inside = _region.intersected(QRectF({0, 0}, _picture->size)).toRect();
    if (inside.isEmpty()) return {};
    const QImage& own = _picture->image;
    const QImage part = own.isNull() ? readBack(_picture, inside) : own.copy(inside);
    // Undoes the clockwise turn, so callers get the part upright.
    return _isRotated ? part.transformed(QTransform().rotate(-90)) : part;
}

void Texture::moveToGpu() {
    const auto gpu = Screen::exists() ? Screen::current().gpu() : nullptr;
    if (!gpu || !_picture) return;
    _picture->uploadTo(*gpu);
    // Comes after the upload, which may throw; the pixels are then still here. Once they are gone,
    // image() reads them back.
    if (!device().restoresGpuContexts) _picture->image = {};
}

void Texture::setImage(const QImage& image) {
    if (!_picture || image.isNull()) return;
    // Asked before the picture takes its new size. A texture of the whole picture follows that
    // size, while a part keeps its rectangle.
    const bool isWhole = _region == QRectF({0, 0}, _picture->size);
    _picture->setImage(image);
    if (isWhole) _region = QRectF({0, 0}, image.size());
    measure();
    countChange();
}

quint64 Texture::changes() {
    return changeCount;
}

void Texture::countChange() {
    ++changeCount;
    if (Screen::exists()) Screen::current().invalidate();
}

TextureAtlas::TextureAtlas(Texture::Ptr texture, const XmlElement::Ptr& description)
    : _texture(std::move(texture)) {
    if (!_texture) throw ArgumentError("an atlas needs a texture");
    if (!description) return;
    // Size times scale gives pixels again. The half pixel allows for rounding: in an atlas 512
    // wide a part may end at 512.5, but one that ends at 513 throws.
    const QRectF picture({0, 0}, _texture->content().size() * _texture->scale() + QSizeF(0.5, 0.5));
    for (const XmlElement::Ptr& part : description->childrenNamed("SubTexture")) {
        const QRectF region(part->number("x"), part->number("y"), part->number("width"),
                            part->number("height"));
        const QRectF frame(part->number("frameX"), part->number("frameY"),
                           part->number("frameWidth"), part->number("frameHeight"));
        if (!picture.contains(region.topLeft()) || !picture.contains(region.bottomRight()))
            throw Error("the part \"" + part->attribute("name") + "\" lies outside of its atlas");
        addRegion(part->attribute("name"), region, frame, part->flag("rotated"));
    }
}

void TextureAtlas::dispose() {
    // Each part holds the picture on its own, so it would stay in memory if only the atlas texture
    // let go. Parts handed out earlier are these same objects and are disposed too; clones are
    // not.
    for (const auto& [name, part] : _parts)
        part->dispose();
    _parts.clear();
    if (_texture) _texture->dispose();
}

void TextureAtlas::addRegion(const QString& name, const QRectF& region, const QRectF& frame,
                             bool isRotated) {
    _parts[name] = Texture::part(_texture, region, frame, isRotated);
}

Texture::Ptr TextureAtlas::getTexture(const QString& name) const {
    const auto found = _parts.find(name);
    return found == _parts.end() ? nullptr : found->second;
}

std::vector<Texture::Ptr> TextureAtlas::getTextures(const QString& prefix) const {
    std::vector<Texture::Ptr> found;
    // The map is sorted, so names with a common prefix stand together and the walk ends at the
    // first other name. The order is that of text: "walk10" comes before "walk2".
    for (auto it = _parts.lower_bound(prefix); it != _parts.end() && it->first.startsWith(prefix);
         ++it)
        found.push_back(it->second);
    return found;
}

QStringList TextureAtlas::names(const QString& prefix) const {
    QStringList names;
    for (auto it = _parts.lower_bound(prefix); it != _parts.end() && it->first.startsWith(prefix);
         ++it)
        names += it->first;
    return names;
}

}  // namespace rt
