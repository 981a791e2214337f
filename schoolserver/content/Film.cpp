#include "schoolserver/content/Film.h"

#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"
#include "tools/artc/Speech.h"

#include <QTemporaryDir>

namespace school {

namespace {

constexpr int SECONDS_PER_PAGE = 2;
constexpr int SAMPLES_PER_PAGE = SECONDS_PER_PAGE * voice::RATE;
constexpr int SAMPLES_BEFORE_WORDS = voice::RATE / 4;

QByteArray soundOf(const FilmPage& page) {
    voice::Samples samples(SAMPLES_BEFORE_WORDS);
    if (!page.words.isEmpty())
        std::ranges::copy(artc::Utterance{page.words, {}}.spoken().samples,
                          std::back_inserter(samples));
    samples.resize(SAMPLES_PER_PAGE);
    return {reinterpret_cast<const char*>(samples.data()), SAMPLES_PER_PAGE * sizeof(qint16)};
}

/// Inputs and output are named as seen from a folder "@/".
QString ffmpegOptions() {
    return QString(
               "-v error -framerate 1/%1 -i @/%d.png -f s16le -ar %2 -ac 1 -i @/sound -r 12 -c:v "
               "libx264 -pix_fmt yuv420p -c:a aac -b:a 40k -movflags +faststart -fflags +bitexact "
               "@/film.mp4")
        .arg(SECONDS_PER_PAGE)
        .arg(voice::RATE);
}

QByteArray shoot(const std::vector<FilmPage>& pages) {
    const QTemporaryDir folder;
    QByteArray sound;
    int number = 0;
    for (const FilmPage& page : pages) {
        artc::save(folder.filePath(QString::number(++number) + ".png"),
                   artc::pictureWork(page.drawing, 1).make());
        sound += soundOf(page);
    }
    artc::save(folder.filePath("sound"), sound);
    artc::runProgram("ffmpeg", ffmpegOptions().split(' ').replaceInStrings("@", folder.path()));
    return artc::read(folder.filePath("film.mp4"));
}

}  // namespace

artc::Work filmWork(const std::vector<FilmPage>& pages) {
    QByteArrayList inputs{ffmpegOptions().toUtf8(), QByteArray::number(SAMPLES_BEFORE_WORDS)};
    for (const FilmPage& page : pages)
        inputs << artc::pictureWork(page.drawing, 1).key << page.words.toUtf8();
    return cached(artc::Craft::Sounds, inputs, [pages] { return shoot(pages); });
}

}  // namespace school
