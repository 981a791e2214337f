/*
 * Draws a number with one movie clip for each place, whose frames are the digit pictures. init()
 * makes the places and must come before a value can be seen; setCurtValue() then picks frame and
 * visibility for each place.
 */
#include "clientlib/shellui/texts/SUSNumberLabel.h"

#include "clientlib/shellui/Attributes.h"
#include "runtime/base/Error.h"

namespace shellui {

std::shared_ptr<SUSNumberLabel> SUSNumberLabel::build(const rt::XmlElement::Ptr& item,
                                                      SUComponentFactory& factory) {
    auto label = std::make_shared<SUSNumberLabel>();
    label->init(attributes::textures(*item, factory), item->integer("bits", 1),
                item->number("space", 1), item->flag("fillZero"), item->flag("alignHigh"));
    label->setCurtValue(quint32(item->integer("value")));
    return label;
}

void SUSNumberLabel::init(const std::vector<rt::Texture::Ptr>& digits, int bits, double space,
                          bool fillZero, bool alignHigh) {
    // Both checks come before the first change, so a call that throws leaves the label as it was.
    if (digits.empty()) throw rt::Error("no get number's textures");
    constexpr int mostPlaces = 32;
    if (bits > mostPlaces)
        throw rt::Error(QString("a number label cannot have %1 places").arg(bits));
    removeChildren(true);
    _places.clear();
    _fillsWithZeros = fillZero;
    _alignsHigh = alignHigh;
    for (int i = 0; i < std::max(bits, 1); ++i) {
        auto place = std::make_shared<rt::MovieClip>(digits);
        place->setX(i * (place->width() + space));
        addChild(place);
        _places.push_back(place);
    }
    setCurtValue(0);
}

void SUSNumberLabel::setCurtValue(quint32 value) {
    _value = value;
    const QString digits = QString::number(value);
    const int places = int(_places.size());
    // Index of the digit at the first place. With three places, 1234 gives 1 and shows 234; 7
    // gives -2, so only the last place has a digit.
    const int first = _alignsHigh ? 0 : int(digits.size()) - places;
    for (int i = 0; i < places; ++i) {
        const int digit = first + i;
        const bool hasDigit = digit >= 0 && digit < digits.size();
        rt::MovieClip& place = *_places[size_t(i)];
        // Zeros fill only the places in front of a number; behind one they would change its value.
        place.setVisible(hasDigit || (_fillsWithZeros && !_alignsHigh));
        place.setCurrentFrame(hasDigit ? digits[digit].digitValue() : 0);
    }
}

}  // namespace shellui
