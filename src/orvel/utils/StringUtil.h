#pragma once

#include "objutil/StringUtil.h"

namespace orvel {

struct StringUtil {
    /// "#FE5656", or a decimal number; 0 for anything else.
    static quint32 hexStrColorToColor(QString value);
    /// The number that the digits from there on make; NaN where there is none.
    static double parseCharsUintPartValue(const QString& chars, int fromIndex = 0);
    static QString reverse(QString text);

    static constexpr auto startWithChars = objutil::StringUtil::startWithChars;
    static constexpr auto endWithChars = objutil::StringUtil::endWithChars;
};

}  // namespace orvel
