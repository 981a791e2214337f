/*
 * Checks the course data apart from any screen: the catalogue in the storage, how a server entry
 * changes a course, and the course, category and video objects themselves. The storage tests begin
 * with the catalogue that the fixture loaded, and one of them puts cover files in place to see
 * which updates delete them. The remaining tests build their objects by hand and use no server.
 */
#include "PackagesTest.h"
#include "shell/core/model/courses/CourseCategoryVo.h"
#include "shell/core/model/courses/CourseVideosVo.h"
#include "shell/core/model/database/DBProxy.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

rt::Value entry(const QByteArray& json) {
    return rt::Value::fromJson(json);
}

class CoursesTest : public PackagesTest {
protected:
    static inline const QString courseCover = "41/1024x768/cover.png";
    static inline const QString categoryCover = "category/1/1024x768/cover.png";

    void storeCovers() {
        store(courseCover, "picture");
        store(categoryCover, "picture");
    }
    bool hasCover(const QString& path) const { return !stored(path).isNull(); }
};

CourseVo::Ptr courseAt(int id, const QByteArray& locations) {
    const auto course = std::make_shared<CourseVo>();
    course->courseId = id;
    course->setLocations(entry(locations));
    return course;
}

}  // namespace

TEST_F(CoursesTest, TheCatalogueIsKept) {
    std::vector<int> ids;
    for (const CourseVo::Ptr& course : storage().getCourseList())
        ids.push_back(course->courseId);
    EXPECT_THAT(ids, UnorderedElementsAre(11, 21, 31, 41, 51, 52, 53, 54));
    EXPECT_EQ(storage().freeCourseId(), 11);
    EXPECT_EQ(storage().getCourseVoById(31)->school_codes, QStringList("sunshine"));
    EXPECT_EQ(storage().getCourseVoById(31)->categoryType, "A");
    EXPECT_EQ(storage().getCourseVoById(21)->categoryType, "B");
    EXPECT_EQ(facade.proxy<DBProxy>()->getCourseList().size(), 8);
    storage().removeCourse(41);
    EXPECT_FALSE(storage().getCourseVoById(41));
}

TEST_F(CoursesTest, AChangedEntryChangesTheCourse) {
    storeCovers();
    const CourseVo::Ptr course = storage().getCourseVoById(41);
    const int timestamp = course->timestamp;
    rt::Value change = entry(R"({"name": "New", "coming_soon": false, "category_id": 1,
                                 "category_name": "Tales", "course_style_id": "tots"})");
    change.set("timestamp", timestamp);
    // With an unchanged timestamp the course takes over category and style, but not the name, and
    // its covers stay. The course is updated in place, so pointers held elsewhere see the change.
    EXPECT_EQ(storage().saveAndUpdateCourse(41, change), course);
    EXPECT_EQ(course->categoryName, "Tales");
    EXPECT_EQ(course->getStyleId(), "tots");
    EXPECT_NE(course->name, "New");
    EXPECT_TRUE(hasCover(courseCover));

    // A newer timestamp brings the name, marks the course as new and deletes its own cover as well
    // as that of its category.
    change.set("timestamp", timestamp + 1);
    storage().saveAndUpdateCourse(41, change);
    EXPECT_EQ(course->name, "New");
    EXPECT_TRUE(course->isNew);
    EXPECT_FALSE(hasCover(courseCover));
    EXPECT_FALSE(hasCover(categoryCover));

    storage().oldCourseState();
    EXPECT_FALSE(course->isNew);
    storeCovers();
    // The third argument marks the course as new although the timestamp is the same; the covers,
    // put back just before, stay.
    storage().saveAndUpdateCourse(41, change, true);
    EXPECT_TRUE(course->isNew);
    EXPECT_TRUE(hasCover(courseCover));
}

TEST(CourseVoTest, ACourseIsMeantForItsPlaces) {
    const auto course = courseAt(1, R"([{"province": "A", "cities": ["x", "y"]},
                                        {"province": "B", "cities": []}, {"cities": ["z"]}])");
    EXPECT_TRUE(course->containLoaction("A"));
    EXPECT_TRUE(course->containLoaction("A", "x"));
    // City z belongs to the entry without a province and does not count for A. An empty city list,
    // as for B, stands for every city.
    EXPECT_FALSE(course->containLoaction("A", "z"));
    EXPECT_TRUE(course->containLoaction("B", "z"));
    EXPECT_FALSE(course->containLoaction("C"));
    EXPECT_FALSE(CourseVo().containLoaction("A"));

    CourseCategoryVo category;
    category.addCourseVo(course);
    category.addCourseVo(course);
    category.addCourseVo(courseAt(1, R"([{"province": "A"}, {"province": "B", "cities": ["z"]}])"));
    // The same object counts once, but another object with the same id is kept beside it. Its A
    // names no cities, which opens all of A, including z.
    EXPECT_THAT(category.getCourseIds(), ElementsAre(1, 1));
    EXPECT_TRUE(category.containLoaction("A", "z"));
    EXPECT_TRUE(category.containLoaction("B", "q"));
    CourseCategoryVo other;
    // The category that fits the place sorts first; without a place the two are equal.
    EXPECT_EQ(category.compareLocation(other, "A"), -1);
    EXPECT_EQ(other.compareLocation(category, "A"), 1);
    EXPECT_EQ(category.compareLocation(other), 0);
    EXPECT_EQ(category.compareClassCourseId(other, 1), -1);
    category.dispose();
    EXPECT_FALSE(category.containLoaction("A"));
}

TEST(CourseVoTest, DownloadsAreCounted) {
    CourseVo course;
    EXPECT_FALSE(course.checkAssetsDownloaded());
    EXPECT_EQ(course.getDownloadProgress(), 0);
    course.assetsTotal = 4;
    course.assetsDownloaded = 1;
    EXPECT_EQ(course.getDownloadProgress(), 0.25);
    // Three thousand million does not fit a signed 32-bit number, so the size needs a wider type.
    // Negative additions are ignored, and removing more than there is ends at 0.
    course.addAssetsSize(3'000'000'000);
    course.addAssetsSize(-5);
    EXPECT_EQ(course.assetsDownloadedSize, 3'000'000'000);
    course.removeAssetsSize(4'000'000'000);
    EXPECT_EQ(course.assetsDownloadedSize, 0);
}

TEST(CourseVideosVoTest, AUnitFindsItsVideo) {
    const CourseVideosVo videos(
        "11", "Hello",
        entry(R"({"mv": ["a", "b"], "name": ["A"], "navi_key": ["Red", "R", "B"]})"));
    EXPECT_EQ(videos.getMvIndexByNaviName("R"), 1);
    // The text contains both Red and R, and the earlier key wins. The third key, B, has no video
    // at its index, and Blue finds nothing.
    EXPECT_EQ(videos.getMvIndexByNaviName("My Red car"), 0);
    EXPECT_EQ(videos.getMvIndexByNaviName("Blue"), -1);
    EXPECT_EQ(videos.getMvIndexByNaviName(""), -1);
    EXPECT_EQ(videos.name.size(), 2);
}
