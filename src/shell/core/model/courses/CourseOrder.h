#pragma once

// How the catalogue sorts courses and their categories. A comparison answers -1 when the left one
// goes first, 1 when the right one does, 0 when it cannot tell.

template <class T>
int compareSmallerFirst(const T& left, const T& right) {
    return left < right ? -1 : int(right < left);
}

inline int compareTrueFirst(bool left, bool right) {
    return int(right) - int(left);
}
