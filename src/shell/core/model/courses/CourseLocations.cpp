/*
 * Maps provinces to sets of cities, in which KEY_ALL stands for the whole province, and merges or
 * searches such maps.
 */
#include "shell/core/model/courses/CourseLocations.h"

CourseLocations::CourseLocations(const rt::Value& list) {
    for (const rt::Value& item : list.items()) {
        const QString province = item["province"].text();
        if (province.isEmpty()) continue;
        std::set<QString>& cities = _cities[province] = {};
        for (const rt::Value& city : item["cities"].items())
            cities.insert(city.text());
        // A province named without cities is meant as a whole.
        if (cities.empty()) cities.insert(KEY_ALL);
    }
}

void CourseLocations::add(const CourseLocations& other) {
    for (const auto& [province, cities] : other._cities) {
        std::set<QString>& own = _cities[province];
        // A whole province absorbs single cities: merging a city into ALL changes nothing.
        if (own.contains(KEY_ALL)) continue;
        if (cities.contains(KEY_ALL))
            own.insert(KEY_ALL);
        else
            own.insert(cities.begin(), cities.end());
    }
}

// An unknown province gives false even when no city is asked for.
bool CourseLocations::contain(const QString& province, const QString& city) const {
    const auto found = _cities.find(province);
    if (found == _cities.end()) return false;
    return city.isEmpty() || found->second.contains(KEY_ALL) || found->second.contains(city);
}
