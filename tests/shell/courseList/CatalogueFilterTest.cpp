/*
 * Checks which courses a catalogue filter lists on each tab, and in what order, from nothing but a
 * vector of courses and the data of a pupil. Courses are added first, a filter is built over them,
 * and the ids are read back category by category.
 */
#include "shell/courseList/CatalogueFilter.h"
#include "testing/Testing.h"

using testing::ElementsAre;
using Tab = CatalogueFilter::Tab;

namespace {

class Filter : public testing::Test {
protected:
    /// The tens of the id are its category, and both lie in the order of their ids.
    CourseVo& add(int id, const QString& type) {
        const auto course = std::make_shared<CourseVo>();
        course->courseId = course->position = id;
        // Integer division, so courses 41 and 42 share category 4 and 31 lies in category 3.
        course->categoryId = course->categoryPosition = id / 10;
        course->categoryType = type;
        // Inserted at the front, so the vector runs against the ids and an ascending list can only
        // come from sorting.
        courses.insert(courses.begin(), course);
        return *course;
    }
    CatalogueFilter filterFor(const CatalogueFilter::Pupil& pupil) {
        return {courses, [](int) { return std::make_shared<CourseCategoryVo>(); }, pupil};
    }
    static std::vector<int> listed(const CatalogueFilter& filter, Tab tab) {
        std::vector<int> ids;
        for (const auto& category : filter.categoriesOf(tab))
            for (const auto& course : filter.coursesOf(*category))
                ids.push_back(course->courseId);
        return ids;
    }

    CatalogueFilter::Courses courses;
};

TEST_F(Filter, HerClassAndHerRegionComeFirstOnTheBaseTabOnly) {
    const auto jiangsu = rt::Value::fromJson(R"([{"province": "江苏"}])");
    // The first round makes 11 to 42 for the base tab, the second 111 to 142 for the expand tab.
    for (const auto& [first, type] : {std::pair{0, "C"}, {100, "B"}}) {
        add(first + 11, type);
        add(first + 21, type).isNew = true;
        add(first + 31, type).setLocations(jiangsu);
        add(first + 41, type);
        add(first + 42, type);
    }
    const auto filter = filterFor({.classCourseId = 42, .province = "江苏", .city = "南京"});
    // Her class's course 42 pulls category 4 to the front and passes 41 within it. Then come 31
    // for the province, the new 21, and 11.
    EXPECT_THAT(listed(filter, Tab::Base), ElementsAre(42, 41, 31, 21, 11));
    EXPECT_THAT(listed(filter, Tab::Expand), ElementsAre(121, 111, 131, 141, 142));
    EXPECT_THAT(listed(filterFor({}), Tab::Base), ElementsAre(21, 11, 31, 41, 42));
}

TEST_F(Filter, ASchoolsCoursesShowOnHerShelfOrOnceSheHasJoinedAndAreNewThen) {
    add(11, "A");
    add(12, "A").school_codes = {"moon"};
    CourseVo& unlocked = add(21, "A");
    unlocked.school_codes = {"sun"};
    auto filter = filterFor({.shelf = {12}});
    EXPECT_THAT(listed(filter, Tab::Velmar), ElementsAre(11, 12));
    EXPECT_TRUE(filter.hidesAnyOf(Tab::Velmar));
    // A school code that unlocks nothing reports no change and leaves no new marks.
    EXPECT_FALSE(filter.filterAgain({.shelf = {12}, .schoolCodes = {"star"}}));
    EXPECT_FALSE(filter.hasNewMarks());

    EXPECT_TRUE(filter.filterAgain({.shelf = {12}, .schoolCodes = {"star", "sun"}}));
    // "sun" opens course 21, which counts as new from then on and so moves ahead of 11.
    EXPECT_THAT(listed(filter, Tab::Velmar), ElementsAre(21, 11, 12));
    EXPECT_TRUE(unlocked.needNewTip() && filter.needNewTip(Tab::Velmar));
    EXPECT_FALSE(filter.needNewTip(Tab::Base));
}

}  // namespace
