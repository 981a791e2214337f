#pragma once

#include "schoolserver/courses/Book.h"
#include "schoolserver/courses/Records.h"

#include <QString>
#include <QStringList>

#include <vector>

namespace school {

/// The id of an exercise is that of its package times this, and its place there.
constexpr int IDS_OF_AN_OWNER = 100;

/// One exercise, as the exercise player reads it.
struct Exercise {
    int id = 0;
    int packageId = 0;
    rt::Value data;

    QString module() const { return data["params"]["module"].text(); }
    bool isSubjective() const { return data["is_subjective"].toFlag(); }
};

/// A handful of exercises and the files that they show and play.
struct Package {
    int id = 0;
    QString name;
    int type = 1;
    rt::Value group;
    std::vector<Exercise> exercises;

    /// Whether a teacher marks the answers in packages of this type.
    static bool isSubjectiveType(int type) { return type == 5 || type == 10; }

    /// The files of the package, each once, by the names under which the exercises know them.
    QStringList files() const;
};

struct Unit {
    int id = 0;
    QString name;
    QString subName;
    QString naviName;
    /// The word on its cover, or nothing.
    QString picture;
    rt::Value group;
    /// Off for a unit that needs a computer.
    bool isOnMobile = true;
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
    /// Chooses the name tags of the videos in the app.
    int videoMode = 1;

    QString name() const { return entry["name"].text(); }
    QString style() const { return entry["course_style_id"].text(); }
};

/// Where an exercise is taught.
struct Place {
    const Course* course = nullptr;
    const Unit* unit = nullptr;
    const Package* package = nullptr;
    const Exercise* exercise = nullptr;
    /// Of the exercise in its package.
    int index = 0;
};

/// What the school teaches, as the build has written it out of the data folder.
struct Curriculum {
    std::vector<Course> courses;
    /// As the library shows them: the story books first.
    std::vector<Book> books;

    static Curriculum of(const rt::Value& written);

    /// The exercises of a module code in the courses of a style, lowest course id first.
    std::vector<Place> findAll(const QString& module, const QString& style) const;
    /// The first of them. Throws Error when there is none.
    Place find(const QString& module, const QString& style) const;

    /// The pages of a module id; those of the small books come before those of the story books.
    std::vector<BookPlace> findPages(const QString& module) const;
    /// The first of them. Throws Error when there is none.
    BookPlace findPage(const QString& module) const;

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
