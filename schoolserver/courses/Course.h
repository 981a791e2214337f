#pragma once

#include "schoolserver/courses/Records.h"

#include <QString>
#include <QStringList>

#include <vector>

namespace school {

/// One exercise, as the exercise player reads it.
struct Exercise {
    int id = 0;
    int packageId = 0;
    rt::Value data;

    bool isSubjective() const { return data["is_subjective"].toFlag(); }
};

/// A handful of exercises and the files that they show and play.
struct Package {
    int id = 0;
    QString name;
    int type = 1;
    rt::Value group;
    std::vector<Exercise> exercises;

    /// The files of the package, each once, by the names under which the exercises know them.
    QStringList files() const;
};

struct Unit {
    int id = 0;
    QString name;
    QString subName;
    QString naviName;
    rt::Value group;
    std::vector<Package> packages;

    /// Number and topic, as "Unit 2 Animals".
    QString title() const { return name + " " + subName.section(':', 0, 0); }
};

/// A video that shows the pictures of some words one after another, or a file "videos/<key>.mp4".
struct Video {
    QString key;
    QString name;
    QString naviKey;
    std::vector<QString> words;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("key", self.key);
        field("name", self.name);
        field("navi_key", self.naviKey);
        field("words", self.words);
    }
};

struct Course {
    int id = 0;
    QString folder;
    /// The entry of the app's course catalogue.
    rt::Value entry;
    /// Name of the picture and colour of the cover.
    QString picture;
    QString color;
    std::vector<Unit> units;
    std::vector<Video> videos;

    QString name() const { return entry["name"].text(); }
};

/// An interactive book of the library. All files below its folder "package" make up its package.
struct Book {
    int id = 0;
    QString folder;
    QString name;
    QString picture;
    QString color;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("id", self.id);
        field("name", self.name);
        field("picture", self.picture);
        field("color", self.color);
    }
};

/// What the school teaches, read from its data folder: "courses/<any name>/course.json",
/// "books/<any name>/book.json", "words.json" and "pictures/<word>.svg".
struct Curriculum {
    std::vector<Course> courses;
    std::vector<Book> books;

    /// Throws Error when a file cannot be read.
    static Curriculum load(const QString& folder);

    // All of these answer null when there is no such thing.
    const Course* course(int id) const;
    const Unit* unit(int id) const;
    const Package* package(int id) const;
    const Exercise* exercise(int id) const;
    const Book* book(int id) const;
    const Course* courseOfUnit(int unitId) const;
    const Unit* unitOfPackage(int packageId) const;
};

}  // namespace school
