#pragma once

#include <QString>

#include <optional>
#include <vector>

namespace orvel::segmentTheWord {

/// How far each letter of a group stands from its first: 0 and 2 for "a_e".
using Offsets = std::vector<int>;
/// For each group, the slot of its first letter.
using Starts = std::vector<int>;

constexpr QChar GAP_SIGN = u'_';

Offsets offsetsOf(const QString& text);
/// Each group begins at the lowest free slot. Nothing when the groups make no word so.
std::optional<Starts> correctStarts(const std::vector<Offsets>& groups);
/// Another way to fill the slots, by chance; it may be the right one. The groups must make a word.
Starts scatteredStarts(const std::vector<Offsets>& groups);

}  // namespace orvel::segmentTheWord
