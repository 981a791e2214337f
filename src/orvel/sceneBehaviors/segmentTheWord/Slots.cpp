/*
 * Works out which slots groups of letters take when their gaps may be filled by other groups. A
 * row has one slot for each letter and none for gaps, so a full fit leaves no slot free. The
 * correct layout is found greedily, the scattered one by random search with backtracking.
 */
#include "orvel/sceneBehaviors/segmentTheWord/Slots.h"

#include "runtime/base/Random.h"

#include <algorithm>
#include <numeric>
#include <span>

namespace orvel::segmentTheWord {

namespace {

class Row {
public:
    explicit Row(const std::vector<Offsets>& groups) {
        for (const Offsets& group : groups)
            _isFree.resize(_isFree.size() + group.size(), true);
    }

    size_t size() const { return _isFree.size(); }
    int firstFree() const { return int(std::ranges::find(_isFree, true) - _isFree.begin()); }

    /// Changes nothing when the group does not fit there.
    bool take(const Offsets& group, int start) {
        const auto isFree = [&](size_t offset) {
            return start + offset < size() && _isFree[start + offset];
        };
        // The whole group is checked before a slot is marked.
        if (!std::ranges::all_of(group, isFree)) return false;
        for (const int offset : group)
            _isFree[start + offset] = false;
        return true;
    }

private:
    std::vector<bool> _isFree;
};

std::vector<int> upTo(size_t count) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
}

bool scatter(const std::vector<Offsets>& groups, std::span<int> order, const Row& row,
             Starts& starts) {
    if (order.empty()) return true;
    for (const int start : rt::shuffled(upTo(row.size()))) {
        // Each try works on a copy, so a dead end leaves the row as it was for the next start. A
        // stale entry in `starts` is overwritten by the next try.
        Row rest = row;
        starts[order.front()] = start;
        if (rest.take(groups[order.front()], start) &&
            scatter(groups, order.subspan(1), rest, starts))
            return true;
    }
    return false;
}

}  // namespace

Offsets offsetsOf(const QString& text) {
    Offsets offsets;
    int first = -1;
    for (int i = 0; i < text.size(); ++i) {
        if (text[i] == GAP_SIGN) continue;
        // Offsets count from the first letter, so with _ as the gap sign "_a_e" gives 0, 2.
        if (first < 0) first = i;
        offsets.push_back(i - first);
    }
    return offsets;
}

std::optional<Starts> correctStarts(const std::vector<Offsets>& groups) {
    Row row(groups);
    Starts starts;
    for (const Offsets& group : groups) {
        // Each group starts at the leftmost free slot: offsets 0, 2 and then 0 give starts 0 and
        // 1. A full row yields its size, which take() refuses.
        starts.push_back(row.firstFree());
        if (!row.take(group, starts.back())) return std::nullopt;
    }
    return starts;
}

Starts scatteredStarts(const std::vector<Offsets>& groups) {
    std::vector<int> longestFirst = upTo(groups.size());
    // Groups with the widest span have the fewest possible starts, so placing them first saves
    // backtracking. Every group needs at least one offset.
    std::ranges::stable_sort(longestFirst, std::greater(), [&](int i) { return groups[i].back(); });
    Starts starts(groups.size());
    // The result can be ignored for groups that correctStarts() accepts, since the search then has
    // at least that layout to find.
    scatter(groups, longestFirst, Row(groups), starts);
    return starts;
}

}  // namespace orvel::segmentTheWord
