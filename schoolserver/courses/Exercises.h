#pragma once

#include "schoolserver/courses/Course.h"

#include <QHash>

namespace school {

/// Writes out the exercises of a package. An entry of a course file is one of these:
///
///     {"module": "SA_IP_VITM", "words": ["cat", "dog"]}         one exercise for each word
///     {"module": "LA_IQ_SCR", "question": "…", "answers": […]}  the first answer is the right one
///     {"params": {…}, "data": […], "preload": […]}              as the exercise player reads it
///
/// `meanings` holds the Chinese meaning of each word. Throws Error for any other entry.
std::vector<Exercise> writeExercises(int packageId, const rt::Value& entries,
                                     const QHash<QString, QString>& meanings);

}  // namespace school
