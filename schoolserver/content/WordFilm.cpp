/*
 * Plans the film of a course video as a row of still pictures with sounds, and draws its cover and
 * icon from the same template. The constructor prepares the names that all scenes share; draw adds
 * those of one scene, and work strings the scenes together. The object keeps references to the
 * studio, the media and the video, so these must outlive it.
 */
#include "schoolserver/content/WordFilm.h"

#include "tools/artc/Picture.h"

namespace school {

namespace {

// The scenes are 4:3.
constexpr int filmWidth = 800;
constexpr int coverWidth = 528;
constexpr int iconWidth = 160;

constexpr int LETTERS_A_TITLE = 13;

constexpr double tuneSeconds = 1.5;
constexpr double guessSeconds = 1;
constexpr double wordSeconds = 1.75;
constexpr double sentenceSeconds = 2.25;

const QStringList friends{"rivi", "umo", "poku", "sedo", "wanu"};

artc::Work said(const QString& text, const QString& voice = {}) {
    return artc::Utterance{text, voice}.mp3();
}

/// 100 across about 0, 0. Its gradients get names that no other drawing in the scene has.
QString shapesOf(const QByteArray& drawing, const QString& prefix) {
    const QSize size = artc::sizeOf(drawing);
    QString shapes = artc::shapesOf(drawing);
    // Both the ids and the references to them get the prefix, or the fills would lose their
    // gradients: "a" becomes "picture0-a" in either place.
    for (const QString mark : {" id=\"", "url(#"})
        shapes.replace(mark, mark + prefix);
    // The shift to the centre applies before the scaling: 300 by 200 moves by -150 and -100, then
    // shrinks to 100 by about 67. The shapes are appended after the arg calls, so a "%1" inside
    // them stays untouched.
    return QString("<g transform=\"scale(%1) translate(%2 %3)\">")
               .arg(100.0 / std::max(size.width(), size.height()))
               .arg(-size.width() / 2.0)
               .arg(-size.height() / 2.0) +
           shapes + "</g>";
}

}  // namespace

WordFilm::WordFilm(Studio& studio, const Course& course, const Video& video)
    : _studio(studio), _media(studio.mediaOf(course.folder)), _video(video) {
    // Without words the picture of the course stands in, so count is at least 1. The film itself
    // then has no word scenes, as work goes by the video's own list.
    const std::vector<QString> words =
        video.words.empty() ? std::vector{course.picture} : video.words;
    _names = {{"title", video.name.toHtmlEscaped()},
              {"shrink", QString::number(shrinkFor(video.name, LETTERS_A_TITLE))},
              {"friend", friends[(course.id + (&video - course.videos.data())) % friends.size()]},
              {"count", QString::number(words.size())}};
    for (size_t index = 0; index < words.size(); ++index) {
        const QString name = "picture" + QString::number(index);
        _names[name] = shapesOf(_media.drawingOf(words[index]), name + '-');
    }
}

QByteArray WordFilm::cover() const {
    return draw("title", coverWidth);
}

QByteArray WordFilm::icon() const {
    return draw("icon", iconWidth);
}

artc::Work WordFilm::work() const {
    Film film{
        {{still("title"), {}, tuneSeconds}, {still("hello"), said(_video.name), sentenceSeconds}},
        _media.work("stage/sounds/tune.mp3", 1)};
    // Each word adds three shots of 1 + 1.75 + 1.75 = 4.5 seconds.
    for (size_t index = 0; index < _video.words.size(); ++index)
        addWord(film, index);
    film.shots.push_back({still("end"), said("Well done!", "girl"), sentenceSeconds});
    return film.work();
}

void WordFilm::addWord(Film& film, size_t index) const {
    const QString& word = _video.words[index];
    const artc::Names names{{"at", QString::number(index)},
                            {"word", word.toHtmlEscaped()},
                            {"meaning", _studio.meaningOf(word)}};
    film.shots.push_back(
        {still("guess", names), _media.work("stage/sounds/sparkle.mp3", 1), guessSeconds});
    film.shots.push_back({still("word", names), said(word), wordSeconds});
    film.shots.push_back({still("echo", names), said(word, "girl"), wordSeconds});
}

QByteArray WordFilm::draw(const QString& scene, int width, artc::Names names) const {
    // The names of a scene, such as "at" and "word", must differ from the shared ones, as both end
    // up in one set.
    names.insert(_names);
    names.insert({{"scene", scene}, {"size", QString::number(width)}});
    return _media.drawing("stage/film.svg", names);
}

artc::Work WordFilm::still(const QString& scene, const artc::Names& names) const {
    return artc::pictureWork(draw(scene, filmWidth, names), 1);
}

}  // namespace school
