/*
 * Translates the attributes of layout items into textures, images, rectangles, text formats and
 * scroller settings. Texture references go through the factory's atlases, so these must be
 * registered before an item is read. What is absent mostly ends as a null texture or an untouched
 * default rather than an error, and callers can go on with it. A skin joins a texture with an
 * optional grid and makes its display object only on demand, which lets one skin serve several
 * scroll bars.
 */
#include "clientlib/shellui/Attributes.h"

#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/controls/SlicedImage.h"

#include <QStringList>

namespace shellui::attributes {

namespace {

rt::Scroller::BarMode barMode(const QString& name) {
    if (name == "fixed") return rt::Scroller::BarMode::Fixed;
    if (name == "none") return rt::Scroller::BarMode::None;
    // An absent or unknown name also ends here.
    return rt::Scroller::BarMode::Float;
}

}  // namespace

rt::DisplayObject::Ptr Skin::make() const {
    if (!texture) return nullptr;
    if (grid) return std::make_shared<rt::Scale9Image>(texture, *grid);
    return std::make_shared<rt::Image>(texture);
}

Skin skin(const rt::XmlElement& item, const SUComponentFactory& factory, const QString& part) {
    const auto found =
        UIHelper::getTextureArrFromFactoryByCfg(item.attribute("texture_" + part), factory);
    Skin skin;
    // Only the first texture counts. When none is found the skin stays without one, and make()
    // gives null even if there is a grid.
    if (!found.empty()) skin.texture = found.front();
    if (item.hasAttribute("rect_" + part)) skin.grid = rectangle(item, "rect_" + part);
    return skin;
}

rt::Texture::Ptr texture(const QString& reference, const SUComponentFactory& factory) {
    const QStringList names = reference.split(':');
    // Splitting gives at least one entry, so names[0] exists even for an empty reference. Without
    // a colon the texture name is a null string: "icons" asks the atlas "icons" for it.
    return factory.getTextureFromAtlas(names[0], names.value(1));
}

std::vector<rt::Texture::Ptr> textures(const rt::XmlElement& item,
                                       const SUComponentFactory& factory) {
    std::vector<rt::Texture::Ptr> found;
    const QString references = item.attribute("texture_args");
    // Splitting an empty string would still give one empty reference, and with it a lookup that
    // fails.
    if (references.isEmpty()) return found;
    for (const QString& reference : references.split(','))
        found.push_back(texture(reference, factory));
    return found;
}

std::vector<rt::Texture::Ptr> looks(const rt::XmlElement& item, const SUComponentFactory& factory,
                                    size_t needed) {
    auto found = UIHelper::getTextureArrFromFactoryByCfg(item.attribute("texture_args"), factory);
    // The larger of both numbers only lets the list grow: 2 found and 4 needed gives two null
    // entries at the end, while 5 found stay 5.
    found.resize(std::max(found.size(), needed));
    return found;
}

std::vector<rt::Image::Ptr> images(const rt::XmlElement& item, const SUComponentFactory& factory,
                                   size_t needed) {
    auto found = textures(item, factory);
    found.resize(std::max(found.size(), needed));
    std::vector<rt::Image::Ptr> images;
    for (const rt::Texture::Ptr& texture : found)
        images.push_back(std::make_shared<rt::Image>(texture));
    return images;
}

QRectF rectangle(const rt::XmlElement& item, const QString& name) {
    const QStringList numbers = item.attribute(name).split(',');
    // value() allows an index past the end, so a list with fewer than four numbers is no failure
    // here.
    const auto at = [&](int index) { return rt::Value(numbers.value(index)).toNumber(); };
    return {at(0), at(1), at(2), at(3)};
}

rt::TextFormat textFormat(const rt::XmlElement& item) {
    rt::TextFormat format;
    if (item.hasAttribute("font")) format.font = item.attribute("font");
    if (item.hasAttribute("size")) format.size = item.number("size");
    if (item.hasAttribute("color")) format.color = quint32(item.integer("color"));
    // Unlike the others, this is set even when the attribute is absent.
    format.bold = item.flag("bold");
    return format;
}

void setUpScroller(rt::Scroller& scroller, const rt::XmlElement& item,
                   const SUComponentFactory& factory, const QString& defaultBarMode) {
    setUpScroller(scroller, item, skin(item, factory, "bar"), skin(item, factory, "track"),
                  defaultBarMode);
}

void setUpScroller(rt::Scroller& scroller, const rt::XmlElement& item, const Skin& thumb,
                   const Skin& track, const QString& defaultBarMode) {
    // Only the direction across the scrolling is switched off. Anything but "horizontal" counts as
    // vertical.
    const bool isHorizontal = item.attribute("direction") == "horizontal";
    (isHorizontal ? scroller.verticalPolicy : scroller.horizontalPolicy) =
        rt::Scroller::Policy::Off;

    scroller.setBarMode(barMode(item.attribute("scrollBarDisplayMode", defaultBarMode)));
    // The skins are captured by value because the scroller may call the maker after this function
    // has returned. Each bar gets images of its own, and a part without a texture is left as the
    // bar has it.
    scroller.setBarMaker([thumb, track](bool isLying) {
        auto bar = std::make_shared<rt::ScrollBar>(isLying);
        if (const auto image = thumb.make()) bar->setThumb(image);
        if (const auto image = track.make()) bar->setTrack(image);
        return bar;
    });
}

}  // namespace shellui::attributes
