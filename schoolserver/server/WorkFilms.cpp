/*
 * Makes films of works by running ffmpeg in the background, and remembers the last Shooting for
 * each film path. order() starts a new one through begin() when the version of the work has
 * changed, and answers at once with the state. When ffmpeg ends, finish() stores the film in Files
 * and sets the state that later orders report. The process signals refer to this object and to the
 * Shooting, so both must live while ffmpeg runs.
 */
#include "schoolserver/server/WorkFilms.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Errand.h"
#include "runtime/base/Logger.h"
#include "runtime/base/ZipArchive.h"
#include "schoolserver/courses/SlideShow.h"

#include <QCryptographicHash>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>

namespace school {

namespace {

const rt::Logger log("films");

constexpr double TITLE_SECONDS = 1.5;
constexpr double SECONDS_AROUND_A_SOUND = 0.6;
constexpr double SHORTEST_SECONDS = 1.5;
// Counts the title too, which leaves room for 99 moments.
constexpr size_t MOST_SLIDES = 100;

QString versionOf(const Work& work) {
    QCryptographicHash hash(QCryptographicHash::Md5);
    for (const Work::Moment& moment : work.moments())
        hash.addData((moment.picture + moment.recording + moment.soundOfBook).toUtf8());
    return hash.result().toHex();
}

/// What is missing gives way to the title or to silence. The book's sounds go into the folder.
SlideShow showOf(const Work& work, const Files& files, const QTemporaryDir& folder) {
    const QString title = files.find(work.book->stillPath());
    const QString packFile = files.find(bookPath(work.book->id, 1));
    const auto pack = packFile.isEmpty() ? nullptr : rt::ZipArchive::fromFile(packFile);
    SlideShow show{{{title, {}, TITLE_SECONDS}}, {}};
    for (const Work::Moment& moment : work.moments()) {
        if (show.slides.size() == MOST_SLIDES) break;
        const QString picture = files.find(moment.picture);
        QString sound = moment.recording.endsWith(".wav") ? files.find(moment.recording) : "";
        const QString member = QString::number(work.book->id) + '/' + moment.soundOfBook;
        // A book sound found in the pack takes the place of a recording. It is named after its
        // slide; the title is slide 0, so the first moment's file is 1.mp3.
        if (pack && member.endsWith(".mp3") && pack->has(member)) {
            sound = folder.filePath(QString::number(show.slides.size()) + ".mp3");
            rt::writeFile(sound, pack->require(member));
        }
        // A sound of 3 s is shown for 3.6 s; a silent moment would get 0.6 s and is raised to 1.5
        // s.
        show.slides.push_back(
            {picture.isEmpty() ? title : picture, sound,
             std::max(SHORTEST_SECONDS, moment.seconds + SECONDS_AROUND_A_SOUND)});
    }
    return show;
}

}  // namespace

struct WorkFilms::Shooting {
    QString version;
    State state = State::Failed;
    std::optional<rt::Errand> errand;
    QTemporaryDir folder;
    QProcess ffmpeg;

    QString output() const { return folder.filePath("film.mp4"); }

    ~Shooting() {
        // The signals go first, or killing ffmpeg would call finish() on a Shooting that is being
        // destroyed.
        ffmpeg.disconnect();
        ffmpeg.kill();
        ffmpeg.waitForFinished();
    }
};

WorkFilms::WorkFilms(Files& files) : _files(files) {}

// Defined here because unique_ptr needs the complete Shooting to delete it.
WorkFilms::~WorkFilms() = default;

WorkFilms::Order WorkFilms::order(const Work& work) {
    const QString path = "/ugcasset/films/" + work.shareKey + ".mp4";
    const QString version = versionOf(work);
    std::unique_ptr<Shooting>& shooting = _byPath[path];
    if (!shooting || shooting->version != version) {
        shooting = std::make_unique<Shooting>();
        shooting->version = version;
        begin(*shooting, work, path);
    }
    // Copied before the reset, which destroys the Shooting it is read from.
    const State state = shooting->state;
    if (state == State::Failed) shooting.reset();
    return {state, path + '?' + version};
}

void WorkFilms::begin(Shooting& shooting, const Work& work, const QString& path) {
    const SlideShow show = showOf(work, _files, shooting.folder);
    // Set before the start, because a start that fails can call finish() at once, and its Failed
    // must stand.
    shooting.state = State::BeingMade;
    shooting.errand.emplace("the film of a work");
    QProcess* ffmpeg = &shooting.ffmpeg;
    QObject::connect(ffmpeg, &QProcess::finished, ffmpeg,
                     [this, &shooting, path](int code, QProcess::ExitStatus status) {
                         finish(shooting, path, code == 0 && status == QProcess::NormalExit);
                     });
    // A program that cannot be started emits no finished signal, so its failure is heard here.
    QObject::connect(ffmpeg, &QProcess::errorOccurred, ffmpeg,
                     [this, &shooting, path] { finish(shooting, path, false); });
    ffmpeg->start("ffmpeg", show.ffmpegArguments(shooting.output()));
}

void WorkFilms::finish(Shooting& shooting, const QString& path, bool hasSucceeded) {
    QFile film(shooting.output());
    const bool isKept =
        hasSucceeded && film.open(QIODevice::ReadOnly) && _files.put(path, film.readAll());
    if (!isKept) log.error("no film: {0}", {QString(shooting.ffmpeg.readAllStandardError())});
    shooting.state = isKept ? State::Ready : State::Failed;
    // By now the film is in Files or has failed, so the folder can go. The Shooting itself stays,
    // as this runs inside a signal of its own process.
    shooting.folder.remove();
    shooting.errand.reset();
}

}  // namespace school
