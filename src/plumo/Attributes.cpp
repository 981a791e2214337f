/*
 * Turns the text of attributes that several builders share into rectangles, sizes and margins.
 */
#include "plumo/Attributes.h"

#include "plumo/UIHelper.h"
#include "runtime/base/Logger.h"

namespace plumo::attributes {

QRectF grid(const rt::XmlElement& item, const QString& name, const rt::Texture::Ptr& texture) {
    if (!texture) return {};
    // The rectangle only carries four insets here, so its width and height stand for right and
    // bottom. A texture of 100 by 60 with "10,5,20,15" gives a middle at 10,5 of 70 by 40.
    const QRectF four = rectangle(item, name);
    const QMarginsF insets(four.x(), four.y(), four.width(), four.height());
    return QRectF(0, 0, texture->width(), texture->height()) - insets;
}

QSize requiredSize(const rt::XmlElement& item, const QString& type) {
    const auto side = [&](const QString& name, double screenLength) {
        // Each side is decided alone: a percentage is taken of the screen's length in that
        // direction.
        if (item.hasAttribute(name))
            return rt::Value(UIHelper::resolveAbsOrPercentValue(item.attribute(name), screenLength))
                .toInt();
        rt::Logger(type).warn(type +
                              " width and height must be set, here use the default value 100.");
        return 100;
    };
    return {side("width", UIHelper::screenWidth), side("height", UIHelper::screenHeight)};
}

QMarginsF padding(const rt::XmlElement& item) {
    return {item.number("paddingLeft"), item.number("paddingTop"), item.number("paddingRight"),
            item.number("paddingBottom")};
}

}  // namespace plumo::attributes
