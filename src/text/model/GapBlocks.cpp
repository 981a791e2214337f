#include "text/model/GapBlocks.h"

#include <algorithm>
#include <cmath>

namespace text {

QString ParagraphBlock::characters() const {
    constexpr qsizetype maxString = 20;
    return {std::min(std::max(text().size(), _defaultEmptyString.size()), maxString), SYMBOL};
}

QString ClozeBlock::characters() const {
    const int fillers = ONE_SYMBOL_SIZE > 0 ? int(std::ceil(extraSize.x() / ONE_SYMBOL_SIZE)) : 0;
    return QString(text()).replace(u' ', u't') + QString(std::max(fillers, 0), SYMBOL);
}

}  // namespace text
