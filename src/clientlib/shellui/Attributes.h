#pragma once

#include "runtime/base/Xml.h"
#include "runtime/controls/Scroller.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextFormat.h"

#include <QRectF>
#include <QString>

#include <optional>
#include <vector>

namespace shellui {

class SUComponentFactory;

/// Attributes that several component types read in the same way.
namespace attributes {

/// A picture for a part of a control, which stretches as a whole or only in the grid.
struct Skin {
    rt::Texture::Ptr texture;
    std::optional<QRectF> grid;

    /// Null without a texture.
    rt::DisplayObject::Ptr make() const;
};
/// From texture_PART and rect_PART.
Skin skin(const rt::XmlElement& item, const SUComponentFactory& factory, const QString& part);

/// The texture that "atlas:name" refers to; null when there is none.
rt::Texture::Ptr texture(const QString& reference, const SUComponentFactory& factory);
/// Those of texture_args. Each has its place in the list, also where none is found.
std::vector<rt::Texture::Ptr> textures(const rt::XmlElement& item,
                                       const SUComponentFactory& factory);
/// The same without entries that are malformed, and with empty ones up to the number that is
/// needed: the looks of a component's states.
std::vector<rt::Texture::Ptr> looks(const rt::XmlElement& item, const SUComponentFactory& factory,
                                    size_t needed);
/// An image for each of textures(), and empty ones up to the number that is needed.
std::vector<rt::Image::Ptr> images(const rt::XmlElement& item, const SUComponentFactory& factory,
                                   size_t needed);
/// "x,y,width,height"; empty when absent.
QRectF rectangle(const rt::XmlElement& item, const QString& name);
/// What the item says of font, size, color and bold.
rt::TextFormat textFormat(const rt::XmlElement& item);
/// The direction, and the look of the scroll bar.
void setUpScroller(rt::Scroller& scroller, const rt::XmlElement& item,
                   const SUComponentFactory& factory, const QString& defaultBarMode);
void setUpScroller(rt::Scroller& scroller, const rt::XmlElement& item, const Skin& thumb,
                   const Skin& track, const QString& defaultBarMode);

}  // namespace attributes

}  // namespace shellui
