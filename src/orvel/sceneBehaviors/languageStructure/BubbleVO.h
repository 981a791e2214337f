#pragma once

#include "orvel/data/exercise/QuestionVO.h"

namespace orvel::languageStructure {

/// One sentence of a dialogue. As it is made, it only holds a place.
struct BubbleVO {
    static BubbleVO of(const QuestionComponentVO& component);

    /// Html, without line breaks at its end.
    QString text;
    int fontSize = 0;
    QString fontName;
    QStringList soundPaths;
    bool isOnLeftSide = false;
    /// The sentence need not be revealed first.
    bool autoShow = false;
    bool isNull = true;
};

/// Gives all of them the largest size at which together they fit a box of that height.
void fitFont(std::vector<BubbleVO>& sentences, const QString& font, double height);

}  // namespace orvel::languageStructure
