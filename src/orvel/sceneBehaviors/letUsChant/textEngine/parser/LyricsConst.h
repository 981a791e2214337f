#pragma once

#include <QRegularExpression>

namespace orvel::letUsChant {

/// The signs of a line such as "[1.0,1.4,2.2,3.0]Hello |my friend|".
struct LyricsConst {
    static inline const QRegularExpression p1{R"(\[(.+?)\])"};
    static constexpr QChar START_SIGN = u'[';
    static constexpr QChar END_SIGN = u']';
    static constexpr QChar CONTACT_SIGN = u'|';
    static constexpr QChar SPLIT_SIGN_1 = u' ';
    static constexpr QChar SPLIT_SIGN_2 = u',';
    static inline const QRegularExpression MULTIPLE_SPACE{R"(\s+)"};
};

}  // namespace orvel::letUsChant
