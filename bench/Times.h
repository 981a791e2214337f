#pragma once

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <vector>

/// Of this thread.
inline double processorMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

inline void printTimes(const char* name, std::vector<double> times) {
    const double first = times.front();
    std::ranges::sort(times);
    std::printf("%-28s first %6.1f ms, median %6.1f ms, worst %6.1f ms of %zu\n", name, first,
                times[times.size() / 2], times.back(), times.size());
}
