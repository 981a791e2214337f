#pragma once

#include "schoolserver/content/Studio.h"

namespace school {

/// Writes out the courses and books of the data folder, as Curriculum::of() reads them. Throws
/// rt::Error with the file and the entry of a mistake.
rt::Value writeCurriculum(Studio& studio);

}  // namespace school
