/*
 * Works out the characters with which gaps hold their room in the laid-out text.
 */
#include "text/model/GapBlocks.h"

#include <QTextBoundaryFinder>

#include <algorithm>
#include <cmath>

namespace text {

QString ParagraphBlock::characters() const {
    constexpr qsizetype maxString = 20;
    // The text "www" gives three symbols, and one of 25 characters gives 20.
    return {std::min(std::max(text().size(), _defaultEmptyString.size()), maxString), SYMBOL};
}

QString ClozeBlock::characters() const {
    const int fillers = ONE_SYMBOL_SIZE > 0 ? int(std::ceil(extraSize.x() / ONE_SYMBOL_SIZE)) : 0;
    QString room = QString(text()).replace(u' ', u't') + QString(std::max(fillers, 0), SYMBOL);
    // A line could end behind a hyphen or a Chinese character.
    constexpr char16_t wordJoiner = u'\u2060';
    QTextBoundaryFinder breaks(QTextBoundaryFinder::Line, room);
    breaks.toEnd();
    // From back to front, so that the positions still to come stay valid.
    while (breaks.toPreviousBoundary() > 0)
        room.insert(breaks.position(), wordJoiner);
    return room;
}

}  // namespace text
