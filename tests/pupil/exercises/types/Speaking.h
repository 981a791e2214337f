#pragma once

#include "pupil/exercises/Exercises.h"

namespace ways {

/// Presses the record button and says the text; with none she keeps silent. The take goes on.
void speakInto(Pupil& pupil, const QString& text);
/// Waits for her turn in a dialogue, and answers her line; empty once the results are shown.
QString waitForHerLine(Pupil& pupil);
/// Waits until the current flashcard may be dragged.
void hearCard(Pupil& pupil);

}  // namespace ways
