/*
 * Keeps the joins as one list for the first side and searches it for partners of the second.
 */
#include "praxo/board/Pairing.h"

namespace praxo::board {

std::optional<int> Pairing::partnerOf(End end) const {
    if (end.side == First) return _partners[end.index];
    const auto found = std::ranges::find(_partners, std::optional(end.index));
    if (found == _partners.end()) return {};
    return int(found - _partners.begin());
}

void Pairing::pick(End end) {
    _picks[end.side] = end.index;
    if (!_picks[First] || !_picks[Second]) return;
    // Frees the second item's former partner; the first item's own former join is simply
    // overwritten.
    if (const auto former = partnerOf({Second, *_picks[Second]})) _partners[*former].reset();
    _partners[*_picks[First]] = _picks[Second];
    _picks = {};
}

}  // namespace praxo::board
