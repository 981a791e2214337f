/*
 * Reads the processor time used so far, and tells a list of times by its median and its worst.
 */
#pragma once

#include "Figures.h"

#include <algorithm>
#include <ctime>
#include <vector>

/// Of this thread.
inline double processorMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// Needs at least one time. Of an even number the upper middle one is the median: the third of 4.
inline void tellTimes(const QString& name, std::vector<double> times, const figures::Limit& limit) {
    std::ranges::sort(times);
    figures::tell(name + ", median", times[times.size() / 2], "ms", limit);
    figures::tell(name + QString(", worst of %1").arg(times.size()), times.back(), "ms", limit);
}
