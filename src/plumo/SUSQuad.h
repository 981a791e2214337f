#pragma once

#include "plumo/SUContainer.h"
#include "runtime/display/Image.h"

namespace plumo {

/// A rectangle in one colour. It shows the colour multiplied by itself, so all but the pure ones
/// come out darker than they are written.
class SUSQuad : public rt::Quad {
public:
    using Ptr = std::shared_ptr<SUSQuad>;

    /// 0xAARRGGBB; a colour without the first byte is opaque.
    SUSQuad(double width, double height, quint32 color);
    static Ptr build(const Item& item, Factory& factory);

    /// Quads made from now on show the inside of that region, tinted, for as long as the atlas
    /// lasts; they are then drawn together with its images. Throws ArgumentError for an unknown
    /// one.
    static void setTextureAtlasWithRegionName(rt::TextureAtlas& atlas, const QString& region);

    void render(rt::Painter& painter) override;

private:
    rt::Texture::Ptr _texture;
};

}  // namespace plumo
