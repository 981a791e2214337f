#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <map>
#include <set>

/// The provinces and cities that a course is meant for.
class CourseLocations {
public:
    /// In place of its cities it stands for the whole province.
    static inline const QString KEY_ALL = "ALL";

    CourseLocations() = default;
    /// Takes a list of provinces with their cities, as the catalogue has it.
    explicit CourseLocations(const rt::Value& list);

    void add(const CourseLocations& other);
    /// Without a city any place of the province will do.
    bool contain(const QString& province, const QString& city = {}) const;
    bool isEmpty() const { return _cities.empty(); }

private:
    std::map<QString, std::set<QString>> _cities;
};
