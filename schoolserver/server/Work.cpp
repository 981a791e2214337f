/*
 * Turns the pages a pupil has finished in one book module into a row of moments: a picture with a
 * recording, a book sound or silence. Work::of() must find the book result and share key first,
 * because moments() reads that result without asking whether it is there. A Work holds plain
 * pointers, so the pupil and the book must outlive it.
 */
#include "schoolserver/server/Work.h"

#include <QRegularExpression>
#include <QUrl>

namespace school {

namespace {

const QString soundOfBookSign = "$$$";
constexpr double LONGEST_SOUND_SECONDS = 120;

/// Her own drawing; else the page's still for that sound, the last one for all further sounds.
QString pictureOf(const Work& work, const Page& page, const rt::Value& urls, int sound) {
    const QString drawing = uploadOf(*work.pupil, urls["img_urls"].at(0));
    if (!drawing.isEmpty()) return drawing;
    const rt::Value stills = page.data["stills"];
    if (stills.size() == 0) return work.book->stillPath();
    // Sounds count from 0: with three stills, sounds 0 to 2 take their own and sound 5 takes still
    // 2.
    return work.book->stillPath(stills.at(std::min(sound, stills.size() - 1)).text());
}

void addMoments(const Work& work, const Page& page, const rt::Value& urls,
                std::vector<Work::Moment>& moments) {
    const rt::Value sounds = urls["mp3_urls"];
    int count = 0;
    for (const rt::Value& sound : sounds.items()) {
        if (sound.isNone()) continue;
        const QString address = sound["url"].text();
        const bool isOfBook = address.startsWith(soundOfBookSign);
        // The counter moves on only for sounds that are there, so an empty entry uses up no still.
        // Milliseconds become seconds: 3500 gives 3.5, and 200000 is cut to 120.
        moments.push_back({pictureOf(work, page, urls, count++), uploadOf(*work.pupil, address),
                           isOfBook ? address.mid(soundOfBookSign.size()) : QString(),
                           std::clamp(sound["time"].toInt() / 1000.0, 0.0, LONGEST_SOUND_SECONDS)});
    }
    // A page without sounds still gives one silent moment of 0 seconds, or its picture would be
    // lost.
    if (count == 0) moments.push_back({pictureOf(work, page, urls, 0), {}, {}});
}

}  // namespace

QString uploadOf(const Pupil& pupil, const rt::Value& address) {
    static const QRegularExpression upload("^/ugcasset/(\\w+)/\\w+\\.\\w+$");
    // Taking the path drops host and query, so a full address and a bare path compare alike.
    const QString path = QUrl(address.text()).path();
    return upload.match(path).captured(1) == pupil.passportId ? path : QString();
}

std::optional<Work> Work::of(const Pupil& pupil, const Book& book, const QString& module) {
    const auto result = pupil.bookResults.find(book.id);
    if (result == pupil.bookResults.end() || !result->second.shareKeys.contains(module)) return {};
    return Work{&pupil, &book, module, result->second.shareKeys.at(module)};
}

QString Work::sharePath() const {
    return QString("/share/book/%1?work=%2").arg(book->id).arg(shareKey);
}

std::vector<Work::Moment> Work::moments() const {
    const std::map<int, rt::Value>& finished = pupil->bookResults.at(book->id).pages;
    std::vector<Moment> moments;
    for (const Page& page : book->pagesOf(module))
        if (finished.contains(page.id())) addMoments(*this, page, finished.at(page.id()), moments);
    return moments;
}

}  // namespace school
