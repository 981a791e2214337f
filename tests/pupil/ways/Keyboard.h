#pragma once

#include "pupil/ways/Ways.h"

namespace ways {

/// The key of the on-screen keyboard with that id: "a", "{del}", "return", "{down}".
Thing keyboardKey(const QString& id);

/// Taps the keys of the on-screen keyboard, and changes its layout where a character needs it. A
/// line feed is the return key, and "\b" deletes.
void typeOnKeyboard(Pupil& pupil, const QString& text);

}  // namespace ways
