/*
 * Builds the page behind a share link: the book comes from the number in the path, the work from
 * the key in the "work" field. With a work the page shows the pupil's name, the film as far as it
 * is made, and then the pictures with their recordings. Without one it shows the book's cover.
 */
#include "schoolserver/server/SharePage.h"

#include "schoolserver/server/Page.h"
#include "schoolserver/server/WorkFilms.h"

namespace school {

namespace {

const QString sharePath = "/share/book/";

// Tries each work module of each pupil for this book and returns the first work whose key fits.
std::optional<Work> workOf(School& school, const Book& book, const QString& key) {
    for (const Pupil* pupil : school.pupils([](const Pupil&) { return true; }))
        for (const QString& module : WORK_MODULES)
            if (const auto work = Work::of(*pupil, book, module); work && work->shareKey == key)
                return work;
    return {};
}

QString coverOf(const Book& book) {
    return QString(R"(<img src="/app/dorvi/library/%1/2048x1536/cover.png" alt="">)").arg(book.id);
}

QString filmOf(const Work& work, WorkFilms& films) {
    // Ordered anew on each load; while the film is being made, the page reloads itself every three
    // seconds and so asks again.
    const WorkFilms::Order film = films.order(work);
    switch (film.state) {
        case WorkFilms::State::Ready:
            return QString(R"(<video controls playsinline poster="%1" src="%2"></video>)")
                .arg(work.book->stillPath(), film.address);
        case WorkFilms::State::BeingMade:
            return R"(<meta http-equiv="refresh" content="3"><p>视频正在制作中…</p>)";
        case WorkFilms::State::Failed:
            // No film, but the page still shows the moments.
            break;
    }
    return {};
}

/// Each picture once, with her recordings below it.
QString momentsOf(const Work& work) {
    QString html, shown;
    for (const Work::Moment& moment : work.moments()) {
        // The exchange stores this picture and yields the one before, so moments in a row share
        // one image: A, A, B gives two.
        if (std::exchange(shown, moment.picture) != moment.picture)
            html += QString("<img src=\"%1\" alt=\"\">\n").arg(moment.picture.toHtmlEscaped());
        if (!moment.recording.isEmpty())
            html += QString("<audio controls src=\"%1\"></audio>\n").arg(moment.recording);
    }
    return html;
}

}  // namespace

bool isSharePage(const Request& request) {
    return request.method == "GET" && request.path.startsWith(sharePath);
}

Reply sharePage(const Request& request, School& school, WorkFilms& films) {
    // toInt gives 0 for anything that is no number.
    const Book* book = school.curriculum.book(request.path.mid(sharePath.size()).toInt());
    if (!book) return {.status = 404, .type = "text/plain"};
    const std::optional<Work> work = workOf(school, *book, request.fields["work"].text());
    const QString body = work ? "<p>" + work->pupil->name.toHtmlEscaped() + "的作品</p>\n" +
                                    filmOf(*work, films) + momentsOf(*work)
                              : coverOf(*book);
    return pageOf(book->name, body);
}

}  // namespace school
