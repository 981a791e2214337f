#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

namespace praxo::board {

/// Two sides with as many items each: who is joined to whom, and who is picked.
class Pairing {
public:
    /// The items of the first side carry the lines.
    enum Side { First, Second };
    struct End {
        Side side;
        int index;

        Side otherSide() const { return side == First ? Second : First; }
        bool operator==(const End&) const = default;
    };

    explicit Pairing(int count) : _partners(count) {}

    int count() const { return int(_partners.size()); }
    /// Its index on the other side.
    std::optional<int> partnerOf(End end) const;
    bool isComplete() const { return std::ranges::count(_partners, std::optional<int>()) == 0; }
    bool isPicked(End end) const { return _picks[end.side] == end.index; }

    /// In place of its side's pick. Two picks are joined, and their former partners are free.
    void pick(End end);
    void unpick(Side side) { _picks[side].reset(); }

private:
    std::vector<std::optional<int>> _partners;  // of the first side
    std::array<std::optional<int>, 2> _picks;
};

}  // namespace praxo::board
