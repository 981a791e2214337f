/*
 * Makes the components whose theme attributes have to be translated before or just after
 * construction. Each builder reads its item, creates the view and returns it without place, size
 * or common look, which the factory's applyLayout() adds. The three scrolling kinds end in
 * scrolling(), which reads the settings they share. No state is kept between calls.
 */
#include "plumo/Builders.h"

#include "clientlib/shellui/texts/TextFieldItem.h"
#include "plumo/Attributes.h"
#include "plumo/ScrollerBaseComponentBuildUtil.h"
#include "plumo/UIHelper.h"

namespace plumo::builders {

namespace {

rt::Texture::Ptr textureOf(const rt::XmlElement& item, const Factory& factory) {
    return attributes::texture(item.attribute("texture_args"), factory);
}

// Takes the view as a plain Scroller, so text, container and list read the same attributes by the
// same code. The view is changed in place and returned as a display object.
rt::DisplayObject::Ptr scrolling(const std::shared_ptr<rt::Scroller>& view,
                                 const rt::XmlElement& item, const Factory& factory) {
    ScrollerBaseComponentBuildUtil::build(*view, item, factory);
    return view;
}

}  // namespace

rt::DisplayObject::Ptr tiledImage(const Item& item, Factory& factory) {
    return std::make_shared<SUFTiledImage>(textureOf(*item, factory));
}

rt::DisplayObject::Ptr scale9Image(const Item& item, Factory& factory) {
    // Resolved once and used twice: the grid is computed from the size of the very texture that is
    // shown. Without a texture the grid is empty.
    const rt::Texture::Ptr texture = textureOf(*item, factory);
    return std::make_shared<SUFScale9Image>(texture,
                                            attributes::grid(*item, "scale9_rect", texture));
}

rt::DisplayObject::Ptr check(const Item& item, Factory& factory) {
    // The item describes two looks while withLooks() takes three, so the second fills both
    // remaining places.
    const auto looks = attributes::looks(*item, factory, 2);
    return SUFCheck::withLooks(*item, looks[0], looks[1], looks[1]);
}

rt::DisplayObject::Ptr textField(const Item& item, Factory&) {
    const auto field = shellui::textFieldOf<SUSTextField>(
        *item, attributes::requiredSize(*item, "SBitmapText"), UIHelper::defaultUICompFontName);
    // Text is scaled unless the item turns it off, and the same goes for kerning below.
    field->setAutoScale(item->flag("autoScale", true));
    field->setAutoSize(item->attribute("autoSize", "none"));
    rt::TextFormat format;
    format.underline = item->flag("underline");
    format.kerning = item->flag("kerning", true);
    field->setFormat(format);
    return field;
}

rt::DisplayObject::Ptr label(const Item& item, Factory& factory) {
    // Stands for "no limit" where the item names no maximum, being far larger than a screen.
    constexpr double endless = 1e9;
    const auto view = SUFLabel::build(item, factory);
    view->setMaxWidth(item->number("maxWidth", endless));
    view->setMaxHeight(item->number("maxHeight", endless));
    return view;
}

rt::DisplayObject::Ptr textRenderer(const Item& item, Factory&) {
    const auto view =
        SUFTextFieldTextRenderer::withFormatOf(*item, UIHelper::defaultUICompFontName);
    view->setText(item->attribute("text"));
    return view;
}

rt::DisplayObject::Ptr scrollText(const Item& item, Factory& factory) {
    return scrolling(SUFScrollText::withTextOf(*item), *item, factory);
}

rt::DisplayObject::Ptr scrollContainer(const Item& item, Factory& factory) {
    return scrolling(std::make_shared<SUFScrollContainer>(), *item, factory);
}

rt::DisplayObject::Ptr list(const Item& item, Factory& factory) {
    // Only the exact horizontal value counts; an absent or unknown direction gives a vertical
    // list.
    const bool isHorizontal = item->attribute("direction") == AlignType::HORIZONTAL;
    return scrolling(std::make_shared<SUFList>(isHorizontal ? SUFList::Direction::Horizontal
                                                            : SUFList::Direction::Vertical),
                     *item, factory);
}

}  // namespace plumo::builders
