#pragma once

#include <QtGlobal>

namespace orvel::wordList {

// Of texts.
constexpr quint32 NORMAL_COLOR = 0x333333;
constexpr quint32 RIGHT_COLOR = 0x3399FF;
constexpr quint32 WRONG_COLOR = 0xE9604C;

/// How far the pupil is with one question. Scores are the best, colours the latest.
struct CardVO {
    bool isCompleted = false;
    double wordScore = 0, sentenceScore = 0;
    quint32 wordColor = NORMAL_COLOR, sentenceColor = NORMAL_COLOR;
};

}  // namespace orvel::wordList
