#pragma once

#include "learning/exercise/AsTyped.h"
#include "learning/exercise/ExerciseCell.h"

namespace praxo {

/// What may be typed for the cell, in the markup of answers.
inline QStringList acceptedAnswers(const learning::ExerciseCell& cell) {
    QStringList texts;
    for (const learning::Component& component : cell.components)
        if (component.is_key && !component.text.isEmpty())
            texts += learning::asTyped(component.text);
    return texts;
}

/// An answer as it reads, without the marks of its given parts.
inline QString plainAnswer(QString answer) {
    return answer.remove('|').remove('[').remove(']');
}

inline QStringList questionTexts(const std::vector<learning::ExerciseCell>& cells) {
    QStringList texts;
    for (const learning::ExerciseCell& cell : cells)
        texts += cell.question.text;
    return texts;
}

}  // namespace praxo
