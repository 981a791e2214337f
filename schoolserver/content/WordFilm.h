#pragma once

#include "schoolserver/content/Film.h"
#include "schoolserver/content/Studio.h"
#include "schoolserver/courses/Course.h"

namespace school {

/// The film of a course video. One of the friends shows each picture and leaves a moment to guess;
/// then the word is written and spoken, and the friend says it again.
class WordFilm {
public:
    /// The video must be one of the course's.
    WordFilm(Studio& studio, const Course& course, const Video& video);

    /// The mp4.
    artc::Work work() const;
    // Drawings.
    QByteArray cover() const;
    QByteArray icon() const;

private:
    /// A scene of "stage/film.svg".
    QByteArray draw(const QString& scene, int width, artc::Names names = {}) const;
    artc::Work still(const QString& scene, const artc::Names& names = {}) const;
    void addWord(Film& film, size_t index) const;

    const Studio& _studio;
    Media& _media;
    const Video& _video;
    artc::Names _names;
};

}  // namespace school
