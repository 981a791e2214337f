#pragma once

#include "pupil/exercises/Exercises.h"
#include "text/model/InputBlocks.h"

namespace ways {

/// Milliseconds until the keyboard, and what it lifts, stand still.
constexpr qint64 KEYBOARD_SLIDE = 600;

/// The fields of the line or passage that is typed into.
std::vector<text::LimitInputTextBlock::Ptr> inputsOnScreen(Pupil& pupil);
/// Reaches the field by a tap, or by the return key while the keyboard is open, and replaces its
/// text.
void typeInto(Pupil& pupil, const text::LimitInputTextBlock::Ptr& input, const QString& text);

bool isKeyboardOpen();
/// With its own key, if it is open.
void closeKeyboard(Pupil& pupil);

}  // namespace ways
