/*
 * Draws rectangles in one colour, plain or through a shared texture.
 * setTextureAtlasWithRegionName() leaves that texture in a static weak pointer, and a quad locks
 * it once, in its constructor, so quads made earlier keep what they had. render() passes on the
 * texture, or null.
 */
#include "plumo/SUSQuad.h"

#include "plumo/Attributes.h"
#include "runtime/base/Error.h"
#include "runtime/base/LeadingNumber.h"

namespace plumo {

namespace {

const QString sharedRegion = "common_texture_region_color_quad";
std::weak_ptr<rt::Texture> sharedTexture;

// Each channel becomes c * c / 255 in whole numbers: 0 and 255 stay, 128 becomes 64.
quint32 squared(quint32 rgb) {
    const auto square = [](int channel) { return channel * channel / 255; };
    return qRgb(square(qRed(rgb)), square(qGreen(rgb)), square(qBlue(rgb))) & RGB_MASK;
}

}  // namespace

SUSQuad::SUSQuad(double width, double height, quint32 color)
    : Quad(width, height), _texture(sharedTexture.lock()) {
    // lock() still succeeds for a disposed texture that something holds, so disposal is tested
    // separately.
    if (_texture && _texture->isDisposed()) _texture.reset();
    setColor(_texture ? color & RGB_MASK : squared(color));
    if (qAlpha(color) == 0) return;
    for (int corner = 0; corner < 4; ++corner)
        setCornerAlpha(corner, qAlpha(color) / 255.0);
}

SUSQuad::Ptr SUSQuad::build(const Item& item, Factory&) {
    const QSize size = attributes::requiredSize(*item, "SUSQuad");
    // A text without a leading number gives black. The mask below drops an alpha byte, so these
    // quads stay opaque.
    const rt::Value color = rt::leadingInteger(item->attribute("color")).value_or(0);
    return std::make_shared<SUSQuad>(size.width(), size.height(),
                                     quint32(color.toInt64()) & RGB_MASK);
}

void SUSQuad::setTextureAtlasWithRegionName(rt::TextureAtlas& atlas, const QString& region) {
    const rt::Texture::Ptr part = atlas.getTexture(region);
    if (!part) throw rt::ArgumentError("the atlas has no region " + region);
    const rt::Texture& whole = *atlas.texture();
    // Corners are fractions of the whole texture, regions are pixels: 0.5 on a width of 100 at
    // scale 2 is pixel 100.
    const auto toPixels =
        rt::Matrix::scaling(whole.width() * whole.scale(), whole.height() * whole.scale());
    const QRect pixels = toPixels.map(rt::boundsOf(part->corners())).toRect();
    // Without its rim, into which the neighbours would bleed.
    atlas.addRegion(sharedRegion, pixels.adjusted(1, 1, -1, -1));
    sharedTexture = atlas.getTexture(sharedRegion);
}

void SUSQuad::render(rt::Painter& painter) {
    painter.drawQuad(_texture.get(), _corners);
}

}  // namespace plumo
