#pragma once

#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "plumo/SUATextField.h"

namespace orvel::phonicspop {

/// The word below its header, in the middle of the box, with its marked letters in red.
inline plumo::SUATextField::Ptr markedWord(const QString& header, const BracketedText& word,
                                           QSizeF box, const QString& font, quint32 color) {
    constexpr double SIZE = 30;
    constexpr quint32 RED = 0xFF0000;

    const auto field = std::make_shared<plumo::SUATextField>(
        box.width(), box.height(), header + word.plain(), font, SIZE, color);
    rt::TextFormat marked;
    marked.color = RED;
    std::vector<plumo::TextRange> ranges;
    for (const BracketedText::Group& group : word.groups())
        ranges.push_back(
            {marked, int(header.size()) + group.begin, int(header.size()) + group.end});
    field->setTextColorByArray(ranges);
    return field;
}

}  // namespace orvel::phonicspop
