#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/MovieClip.h"

#include <vector>

namespace shellui {

/// "NumberLabel": a number drawn with pictures of the digits.
class SUSNumberLabel : public rt::Sprite {
public:
    static std::shared_ptr<SUSNumberLabel> build(const rt::XmlElement::Ptr& item,
                                                 SUComponentFactory& factory);

    /// One picture for each digit from 0 to 9; `bits` places with a space between them. fillZero:
    /// places without a digit show 0 instead of nothing. alignHigh: the number begins at the first
    /// place and loses its last digits when it is too long, instead of the first ones.
    void init(const std::vector<rt::Texture::Ptr>& digits, int bits = 1, double space = 0,
              bool fillZero = false, bool alignHigh = false);

    void setCurtValue(quint32 value);
    quint32 getCurtValue() const { return _value; }

private:
    std::vector<rt::MovieClip::Ptr> _places;
    quint32 _value = 0;
    bool _fillsWithZeros = false;
    bool _alignsHigh = false;
};

}  // namespace shellui
