#include "schoolserver/courses/Course.h"

#include "schoolserver/courses/Exercises.h"

#include <QDir>

#include <algorithm>

namespace school {

namespace {

using Meanings = QHash<QString, QString>;

Package readPackage(const rt::Value& source, const Meanings& meanings) {
    Package package;
    package.id = source["id"].toInt();
    package.name = source["name"].text();
    package.type = source["type"].toInt(1);
    package.group =
        source.has("package_group") ? source["package_group"] : rt::Value::object({{"type", 0}});
    package.exercises = writeExercises(package.id, source["exercises"], meanings);
    return package;
}

Unit readUnit(const rt::Value& source, const Meanings& meanings) {
    Unit unit;
    unit.id = source["id"].toInt();
    unit.name = source["name"].text();
    unit.subName = source["sub_name"].text();
    unit.naviName = source["navi_name"].text();
    unit.group = source["unit_group"];
    for (const rt::Value& package : source["packages"].items())
        unit.packages.push_back(readPackage(package, meanings));
    return unit;
}

Course readCourse(const QString& folder, const Meanings& meanings) {
    const rt::Value source = readJson(folder + "/course.json");
    Course course;
    course.id = source["id"].toInt();
    course.folder = folder;
    course.picture = source["picture"].text();
    course.color = source["color"].text();
    read(source["videos"], course.videos);
    for (const rt::Value& unit : source["units"].items())
        course.units.push_back(readUnit(unit, meanings));

    course.entry = source.clone();
    for (const char* own : {"id", "picture", "color", "units", "videos"})
        course.entry.remove(own);
    return course;
}

Book readBook(const QString& folder) {
    Book book = fromValue<Book>(readJson(folder + "/book.json"));
    book.folder = folder;
    return book;
}

QStringList foldersOf(const QString& path) {
    QStringList folders;
    for (const QString& name : QDir(path).entryList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name))
        folders += path + "/" + name;
    return folders;
}

template <class T>
const T* find(const std::vector<T>& items, int id) {
    const auto found =
        std::find_if(items.begin(), items.end(), [id](const T& item) { return item.id == id; });
    return found == items.end() ? nullptr : &*found;
}

}  // namespace

QStringList Package::files() const {
    QStringList files;
    for (const Exercise& exercise : exercises)
        for (const rt::Value& file : exercise.data["preload"].items())
            files += file.text();
    files.removeDuplicates();
    return files;
}

Curriculum Curriculum::load(const QString& folder) {
    Meanings meanings;
    const rt::Value words = readJson(folder + "/words.json");
    for (const auto& [word, meaning] : words.members())
        meanings[word] = meaning.text();

    Curriculum curriculum;
    for (const QString& course : foldersOf(folder + "/courses"))
        curriculum.courses.push_back(readCourse(course, meanings));
    for (const QString& book : foldersOf(folder + "/books"))
        curriculum.books.push_back(readBook(book));
    return curriculum;
}

const Course* Curriculum::course(int id) const {
    return find(courses, id);
}

const Book* Curriculum::book(int id) const {
    return find(books, id);
}

const Course* Curriculum::courseOfUnit(int unitId) const {
    for (const Course& course : courses)
        if (find(course.units, unitId)) return &course;
    return nullptr;
}

const Unit* Curriculum::unit(int id) const {
    const Course* course = courseOfUnit(id);
    return course ? find(course->units, id) : nullptr;
}

const Unit* Curriculum::unitOfPackage(int packageId) const {
    for (const Course& course : courses)
        for (const Unit& unit : course.units)
            if (find(unit.packages, packageId)) return &unit;
    return nullptr;
}

const Package* Curriculum::package(int id) const {
    const Unit* unit = unitOfPackage(id);
    return unit ? find(unit->packages, id) : nullptr;
}

const Exercise* Curriculum::exercise(int id) const {
    const Package* package = this->package(id / 100);
    return package ? find(package->exercises, id) : nullptr;
}

}  // namespace school
