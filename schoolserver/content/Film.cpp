/*
 * Makes an mp4 of still pictures and sounds with ffmpeg, as a cached work. The same show is laid
 * out twice by showOf(): Film::work() puts the keys of the works in place of file names, to
 * describe the film for the cache, and shoot() puts real files there when the film is made.
 */
#include "schoolserver/content/Film.h"

#include "schoolserver/courses/SlideShow.h"
#include "tools/artc/Files.h"

#include <QTemporaryDir>

namespace school {

namespace {

/// The show, with each of its works under the name that `fileOf` gives it.
template <class FileOf>
SlideShow showOf(const Film& film, FileOf fileOf) {
    const auto soundOf = [&](const std::optional<artc::Work>& sound) {
        return sound ? fileOf(*sound, ".mp3") : QString();
    };
    SlideShow show{{}, soundOf(film.music)};
    for (const Film::Shot& shot : film.shots)
        show.slides.push_back({fileOf(shot.picture, ".png"), soundOf(shot.sound), shot.seconds});
    return show;
}

QByteArray shoot(const Film& film) {
    const QTemporaryDir folder;
    int files = 0;
    const SlideShow show = showOf(film, [&](const artc::Work& work, const char* suffix) {
        // The running number keeps names apart, even for a work that is used in two shots.
        const QString file = folder.filePath(QString::number(++files) + suffix);
        artc::save(file, work.make());
        return file;
    });
    artc::runProgram("ffmpeg", show.ffmpegArguments(folder.filePath("film.mp4")));
    // Has to be read before the return, when QTemporaryDir removes the folder.
    return artc::read(folder.filePath("film.mp4"));
}

}  // namespace

artc::Work Film::work() const {
    const SlideShow show = showOf(
        *this, [](const artc::Work& work, const char*) { return QString(work.key.toHex()); });
    return cached(artc::Craft::Sounds, {show.ffmpegArguments({}).join(' ').toUtf8()},
                  [film = *this] { return shoot(film); });
}

}  // namespace school
