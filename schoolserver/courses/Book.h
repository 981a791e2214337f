#pragma once

#include "schoolserver/courses/Records.h"

#include <QStringList>

namespace school {

/// The modules in which a pupil makes a work of her own: her reading and her rebus story.
inline const QStringList WORK_MODULES{"LB_QAP_ST_v2", "LB_QAP_RBS_v2"};

/// One page, as the scene engine reads it.
struct Page {
    rt::Value data;

    int id() const { return data["code"].toInt(); }
    QString module() const { return data["params"]["module"].text(); }
};

/// A file that the library downloads for a book.
struct Pack {
    int id = 0;
    std::vector<QString> files;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("id", self.id);
        field("preload", self.files);
    }
};

/// An interactive book of the library.
struct Book {
    int id = 0;
    QString folder;
    QString name;
    /// The word on its cover, and a colour of the palette.
    QString picture;
    QString color;
    /// What the scene engine plays.
    rt::Value courseware;
    /// The first bears the book's id and holds all that the pages need.
    std::vector<Pack> packs;

    std::vector<Page> pages() const;
    std::vector<Page> pagesOf(const QString& module) const;
    /// A story book begins with a home page.
    bool isStory() const;

    /// Where the school keeps a picture for the films of the pupils' works.
    QString stillPath(const QString& name = "title.png") const;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("id", self.id);
        field("folder", self.folder);
        field("name", self.name);
        field("picture", self.picture);
        field("color", self.color);
        field("courseware", self.courseware);
        field("packs", self.packs);
    }
};

/// Where a page stands.
struct BookPlace {
    const Book* book = nullptr;
    Page page;
    /// Among the pages of the book. The engine puts its report pages in between.
    int index = 0;
};

}  // namespace school
