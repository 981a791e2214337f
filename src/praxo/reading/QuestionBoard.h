#pragma once

#include "praxo/reading/PassageBoard.h"

namespace praxo::reading {

/// The passage of a reading exercise.
class QuestionBoard : public PassageBoard {
public:
    /// Whether a space must follow the text before that of the next cell.
    static bool checkNeedSpace(const QString& text);
    /// The texts of the cells. No space follows the marker.
    static QString join(const Cells& cells, const QString& marker = {});

    void create(const Cells& cells);
};

}  // namespace praxo::reading
