#pragma once

#include "praxo/reading/PassageBoard.h"

namespace praxo::readingTF {

/// The passage about which the statements are made.
class QuestionBoard : public reading::PassageBoard {
public:
    static constexpr double LESS_WIDTH = 15;

    void createQuestionBoard(const reading::Cells& cells, bool isTeens);
};

constexpr double fontSizeFor(bool isTeens) {
    return isTeens ? 25 : 30;
}

}  // namespace praxo::readingTF
