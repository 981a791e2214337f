/*
 * Collects a theme item's attributes into one Style and makes the indicator from it, since the
 * style is passed whole to the constructor.
 */
#include "plumo/SUFPageIndicator.h"

#include "plumo/Attributes.h"
#include "plumo/UIHelper.h"

namespace plumo {

std::shared_ptr<SUFPageIndicator> SUFPageIndicator::build(const Item& item, Factory& factory) {
    const auto dot = [&](const QString& name) {
        // An absent attribute gives a null texture without a lookup.
        return item->hasAttribute(name) ? attributes::texture(item->attribute(name), factory)
                                        : nullptr;
    };
    Style style;
    style.dot = dot("texture_args");
    style.selectedDot = dot("selected_texture_args");
    // Every other value, or none, means horizontal.
    style.isVertical = item->attribute("direction") == AlignType::VERTICAL;
    // The style's own value serves as the default, as with the alignments below.
    style.gap = item->number("gap", style.gap);
    style.padding = attributes::padding(*item);
    style.horizontalAlign = item->attribute("horizontalAlign", style.horizontalAlign);
    style.verticalAlign = item->attribute("verticalAlign", style.verticalAlign);
    return std::make_shared<SUFPageIndicator>(style);
}

}  // namespace plumo
