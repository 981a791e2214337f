#pragma once

#include "runtime/controls/TextInput.h"

namespace rt {

/// Where the tab key leads from a field: to the next one (1) or the one before it (-1), and from
/// the last to the first. Null when there is no other.
std::shared_ptr<TextEditor> neighbourOf(const TextEditor& field, int direction);

/// Nothing can be typed where a finger could not get to, such as behind a pop-up.
bool isReachable(const TextEditor& field);

}  // namespace rt
