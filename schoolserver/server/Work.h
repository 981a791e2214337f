#pragma once

#include "schoolserver/courses/Book.h"
#include "schoolserver/server/People.h"

namespace school {

/// The path of an address that names one of her uploads, or nothing.
QString uploadOf(const Pupil& pupil, const rt::Value& address);

/// What a pupil has made in one module of a book: her reading, or her rebus story.
struct Work {
    /// A sound, and what is seen meanwhile.
    struct Moment {
        /// A path of the school's files.
        QString picture;
        /// The path of her recording, or else the name of a sound in the book's pack, or neither.
        QString recording;
        QString soundOfBook;
        double seconds = 0;
    };

    const Pupil* pupil = nullptr;
    const Book* book = nullptr;
    QString module;
    QString shareKey;

    /// Nothing while she has finished no page of that module.
    static std::optional<Work> of(const Pupil& pupil, const Book& book, const QString& module);

    QString sharePath() const;
    /// In the order of the pages. Addresses that are not of her own uploads are left out.
    std::vector<Moment> moments() const;
};

}  // namespace school
