/*
 * Lays one partly set format over another and bounds the lengths of the result, and turns an
 * alignment's name into the share of free room before the text.
 */
#include "runtime/text/TextFormat.h"

#include <algorithm>
#include <cmath>

namespace rt {

TextFormat TextFormat::with(const TextFormat& other) const {
    TextFormat result = *this;
    const auto take = [&](auto member) {
        if (other.*member) result.*member = other.*member;
    };
    take(&TextFormat::font);
    take(&TextFormat::size);
    take(&TextFormat::color);
    take(&TextFormat::bold);
    take(&TextFormat::italic);
    take(&TextFormat::underline);
    take(&TextFormat::kerning);
    take(&TextFormat::letterSpacing);
    take(&TextFormat::url);
    take(&TextFormat::align);
    take(&TextFormat::leading);
    take(&TextFormat::indent);
    take(&TextFormat::leftMargin);
    take(&TextFormat::rightMargin);

    // Sizes come from layouts and markup; the text engine calculates in small whole numbers.
    constexpr double longest = 1024;
    // The bounds apply to the merged result, so lengths of this format that the other leaves alone
    // are held too: a size of 5000 becomes 1024, an indent of -3000 becomes -1024. NaN needs its
    // own case, since std::clamp would pass it on.
    for (auto* length : {&result.size, &result.letterSpacing, &result.leading, &result.indent,
                         &result.leftMargin, &result.rightMargin})
        if (*length) *length = std::isnan(**length) ? 0 : std::clamp(**length, -longest, longest);
    return result;
}

double shareBefore(const QString& align) {
    if (align == "center") return 0.5;
    return align == "right" || align == "bottom" ? 1 : 0;
}

}  // namespace rt
