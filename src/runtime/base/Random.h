#pragma once

#include <QtGlobal>

#include <functional>
#include <utility>

namespace rt {

/// From 0 to below 1. Whatever a pupil sees of chance is drawn here, so that a test can fix it.
double random();

/// From one bound to the other, both included, each number equally likely.
int randomInt(int minimum, int maximum);

/// Puts the items into one of their orders, each equally likely; that may be the order they had.
template <class List>
void shuffle(List& items) {
    const int size = int(items.size());
    for (int i = 0; i + 1 < size; ++i) {
        using std::swap;
        swap(items[i], items[randomInt(i, size - 1)]);
    }
}

template <class List>
List shuffled(List items) {
    shuffle(items);
    return items;
}

/// Takes the place of chance for as long as it lives.
class FixedRandom {
public:
    using Source = std::function<double()>;

    /// The same numbers in every run.
    explicit FixedRandom(quint32 seed = 1);
    /// A source that always answers 0 makes every shuffle keep its order.
    explicit FixedRandom(Source source);
    FixedRandom(const FixedRandom&) = delete;
    FixedRandom& operator=(const FixedRandom&) = delete;
    ~FixedRandom();

private:
    Source _previous;
};

}  // namespace rt
