#pragma once

/// The base directories by the numbers that storage operations and sub-apps name them with.
struct StorageDirectory {
    static constexpr int APPLICATION = 0;  // the shipped files, read only
    static constexpr int APPLICATION_STORAGE = 1;
    static constexpr int DESKTOP = 2;
    static constexpr int DOCUMENT = 3;
    static constexpr int USER = 4;
    static constexpr int CACHE = 5;
    static constexpr int TEMPORARY = 6;  // new in each run
};
