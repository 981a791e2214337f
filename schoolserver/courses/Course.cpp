#include "schoolserver/courses/Course.h"

#include "runtime/base/Error.h"
#include "runtime/base/Texts.h"

#include <algorithm>

namespace school {

namespace {

Package readPackage(const rt::Value& source) {
    Package package;
    package.id = source["id"].toInt();
    package.name = source["name"].text();
    package.type = source["type"].toInt(1);
    package.group =
        source.has("package_group") ? source["package_group"] : rt::Value::object({{"type", 0}});
    for (const rt::Value& record : source["exercises"].items())
        package.exercises.push_back({record["code"].toInt(), package.id, record});
    return package;
}

Unit readUnit(const rt::Value& source) {
    Unit unit;
    unit.id = source["id"].toInt();
    unit.name = source["name"].text();
    unit.subName = source["sub_name"].text();
    unit.naviName = source["navi_name"].text();
    unit.picture = source["picture"].text();
    unit.group = source["unit_group"];
    unit.isOnMobile = !source["computer_only"].toFlag();
    for (const rt::Value& package : source["packages"].items())
        unit.packages.push_back(readPackage(package));
    return unit;
}

Course readCourse(const rt::Value& source) {
    Course course;
    course.id = source["id"].toInt();
    course.folder = source["folder"].text();
    course.picture = source["picture"].text();
    course.color = source["color"].text();
    read(source["videos"], course.videos);
    if (source.has("video_mode")) course.videoMode = source["video_mode"].toInt();
    for (const rt::Value& unit : source["units"].items())
        course.units.push_back(readUnit(unit));

    static const QStringList own{"id",    "folder", "picture",   "color",
                                 "units", "videos", "video_mode"};
    for (const auto& [key, member] : source.members())
        if (!own.contains(key)) course.entry.set(key, member);
    return course;
}

void collectPreloads(const rt::Value& value, QStringList& files) {
    for (const rt::Value& item : value.items())
        collectPreloads(item, files);
    for (const auto& [key, member] : value.members()) {
        if (key != "preload")
            collectPreloads(member, files);
        else
            files += rt::textsOf(member);
    }
}

template <class T>
const T* withId(const std::vector<T>& items, int id) {
    const auto found =
        std::find_if(items.begin(), items.end(), [id](const T& item) { return item.id == id; });
    return found == items.end() ? nullptr : &*found;
}

}  // namespace

QStringList Package::files() const {
    QStringList files;
    for (const Exercise& exercise : exercises)
        collectPreloads(exercise.data, files);
    files.removeDuplicates();
    return files;
}

Curriculum Curriculum::of(const rt::Value& written) {
    Curriculum curriculum;
    for (const rt::Value& course : written["courses"].items())
        curriculum.courses.push_back(readCourse(course));
    read(written["books"], curriculum.books);
    std::ranges::stable_partition(curriculum.books, &Book::isStory);
    return curriculum;
}

std::vector<Place> Curriculum::findAll(const QString& module, const QString& style) const {
    std::vector<Place> places;
    for (const Course& course : courses) {
        if (course.style() != style) continue;
        for (const Unit& unit : course.units)
            for (const Package& package : unit.packages)
                for (int i = 0; const Exercise& exercise : package.exercises) {
                    if (exercise.module() == module)
                        places.push_back({&course, &unit, &package, &exercise, i});
                    ++i;
                }
    }
    std::ranges::stable_sort(places, {}, [](const Place& place) { return place.course->id; });
    return places;
}

Place Curriculum::find(const QString& module, const QString& style) const {
    const std::vector<Place> places = findAll(module, style);
    if (places.empty()) throw rt::Error("no " + style + " course has an exercise " + module);
    return places.front();
}

std::vector<BookPlace> Curriculum::findPages(const QString& module) const {
    std::vector<BookPlace> places;
    for (const Book& book : books)
        for (int i = 0; const Page& page : book.pages()) {
            if (page.module() == module) places.push_back({&book, page, i});
            ++i;
        }
    std::ranges::stable_partition(places, [](const BookPlace& at) { return !at.book->isStory(); });
    return places;
}

BookPlace Curriculum::findPage(const QString& module) const {
    const std::vector<BookPlace> places = findPages(module);
    if (places.empty()) throw rt::Error("no book has a page " + module);
    return places.front();
}

const Course* Curriculum::course(int id) const {
    return withId(courses, id);
}

const Book* Curriculum::book(int id) const {
    return withId(books, id);
}

const Course* Curriculum::courseOfUnit(int unitId) const {
    for (const Course& course : courses)
        if (withId(course.units, unitId)) return &course;
    return nullptr;
}

const Unit* Curriculum::unit(int id) const {
    const Course* course = courseOfUnit(id);
    return course ? withId(course->units, id) : nullptr;
}

const Unit* Curriculum::unitOfPackage(int packageId) const {
    for (const Course& course : courses)
        for (const Unit& unit : course.units)
            if (withId(unit.packages, packageId)) return &unit;
    return nullptr;
}

const Package* Curriculum::package(int id) const {
    const Unit* unit = unitOfPackage(id);
    return unit ? withId(unit->packages, id) : nullptr;
}

const Exercise* Curriculum::exercise(int id) const {
    const Package* package = this->package(id / IDS_OF_AN_OWNER);
    return package ? withId(package->exercises, id) : nullptr;
}

}  // namespace school
