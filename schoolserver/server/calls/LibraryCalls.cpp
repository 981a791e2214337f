/*
 * Lists the library's books, keeps the pages that a pupil finished and shares the works she made
 * in them. commitLibraryResult merges pages into pupil.bookResults, and Work::of finds a work for
 * a book and a module from her record; without one, links are null and sharing is refused. Films
 * are ordered at the commit, and previewVideo reports how far they are. previewVideo and
 * uploadWork come without a pupil and find her by the key in the request.
 */
#include "schoolserver/server/calls/LibraryCalls.h"

#include "schoolserver/server/Work.h"
#include "schoolserver/server/WorkFilms.h"

#include <QRegularExpression>
#include <QUrl>

namespace school {

namespace {

const Book* bookOf(const Call& call) {
    return call.school.curriculum.book(call.number("book_id"));
}

// Empty both for an unknown book and for a book without a work in this module, so callers cannot
// tell the two apart.
std::optional<Work> workOf(const Call& call, const Pupil& pupil) {
    const Book* book = bookOf(call);
    return book ? Work::of(pupil, *book, call.text("template_module")) : std::nullopt;
}

/// Null without a work.
rt::Value shareUrl(const Call& call, const Pupil& pupil, const Book& book, const QString& module) {
    const std::optional<Work> work = Work::of(pupil, book, module);
    return work ? rt::Value(call.contentUrl + work->sharePath()) : nullptr;
}

rt::Value packsOf(const Call& call, const Book& book) {
    rt::Value packs = rt::Value::list();
    for (const Pack& pack : book.packs)
        packs.append(
            rt::Value::object({{"id", pack.id}, {"md5", call.files.md5(bookPath(pack.id, 1))}}));
    return packs;
}

rt::Value templatesOf(const Call& call, const Pupil& pupil, const Book& book) {
    rt::Value templates = rt::Value::list();
    // A module without pages in this book is left out, which also makes front() valid. The first
    // page stands for the whole module.
    for (const QString& module : WORK_MODULES)
        if (const std::vector<Page> pages = book.pagesOf(module); !pages.empty())
            templates.append(
                rt::Value::object({{"template_id", pages.front().id()},
                                   {"template_module", module},
                                   {"share_url", shareUrl(call, pupil, book, module)}}));
    return templates;
}

/// A page that is committed again without a work keeps the one that it had.
void merge(BookResult& result, const Page& page, const rt::Value& record) {
    const rt::Value work = record["ugc_urls"];
    // The presence of a page id is what marks the page as finished, even with a null work.
    // Committing work A, then nothing, then work B leaves A after the second commit and B after
    // the third.
    result.pages.try_emplace(page.id(), nullptr);
    if (work.isObject()) result.pages[page.id()] = work;
    // The module keeps the key of its first commit. Later commits make a new token too, but
    // try_emplace drops it.
    if (WORK_MODULES.contains(page.module()))
        result.shareKeys.try_emplace(page.module(), newToken());
}

/// Book ids at the end of a code such as "…/book/301" or "…/book/301,302", or in a shared link.
rt::Value bookIds(const QString& code) {
    static const QRegularExpression books("book/(\\d+(?:,\\d+)*)(\\?.*)?$");
    rt::Value ids = rt::Value::list();
    // "book/301,302?x=1" gives 301 and 302, while "book/301/page" gives nothing, as only a query
    // may follow the ids. A number too large for an int becomes 0.
    const QRegularExpressionMatch match = books.match(code);
    if (match.hasMatch())
        for (const QString& id : match.captured(1).split(','))
            ids.append(id.toInt());
    return ids;
}

}  // namespace

Answer libraryBookList(const Call& call, Pupil& pupil) {
    rt::Value list = rt::Value::list();
    for (const Book& book : call.school.curriculum.books)
        list.append(rt::Value::object({{"id", book.id},
                                       {"name", book.name},
                                       {"library_packages", packsOf(call, book)},
                                       {"library_template", templatesOf(call, pupil, book)}}));
    return list;
}

Answer libraryBookJson(const Call& call, Pupil& pupil) {
    if (!bookOf(call)) return Answer::refusal("这本书还没有准备好");
    Book book = *bookOf(call);
    // Copying the book is not enough: its pages write through to the courseware, which the copy
    // still shares with the curriculum. Without the clone one pupil's answers would show up for
    // the others.
    book.courseware = book.courseware.clone();
    const auto known = pupil.bookResults.find(book.id);
    // Looked up with find, so that merely opening a book does not create a result for it.
    const BookResult result = known == pupil.bookResults.end() ? BookResult() : known->second;
    for (Page& page : book.pages()) {
        const auto work = result.pages.find(page.id());
        const bool isFinished = work != result.pages.end();
        page.data.set("user_answer",
                      rt::Value::object({{"finished", isFinished},
                                         {"share_url", shareUrl(call, pupil, book, page.module())},
                                         {"ugc_urls", isFinished ? work->second : nullptr}}));
    }
    return book.courseware;
}

Answer commitLibraryResult(const Call& call, Pupil& pupil) {
    const Book* book = bookOf(call);
    if (!book) return Answer::refusal("no such book");
    const std::vector<Page> pages = book->pages();
    const rt::Value records = call.fields["results"];
    // A page may have been replaced while she was in the book; the others count.
    for (const rt::Value& record : records.items())
        if (const auto page = std::ranges::find(pages, record["eid"].toInt(), &Page::id);
            page != pages.end())
            merge(pupil.bookResults[book->id], *page, record);
    // Must follow the merging, since the works are built from the merged pages. All modules are
    // gone through, so a work that did not change is ordered again, as previewVideo does too.
    for (const QString& module : WORK_MODULES)
        if (const auto work = Work::of(pupil, *book, module)) call.films.order(*work);
    return success;
}

Answer previewLibraryResult(const Call& call, Pupil& pupil) {
    rt::Value results = rt::Value::list();
    // A book without results gives an empty list, not a refusal.
    if (const auto found = pupil.bookResults.find(call.number("book_id"));
        found != pupil.bookResults.end())
        for (const auto& [id, work] : found->second.pages)
            results.append(rt::Value::object({{"eid", id}, {"ugc_urls", work}}));
    return rt::Value::object({{"results", results}});
}

Answer shareLibraryResult(const Call& call, Pupil& pupil) {
    const std::optional<Work> work = workOf(call, pupil);
    if (!work) return Answer::refusal("there is no work to share");
    return rt::Value::object({{"qrcode", call.contentUrl + work->sharePath()}});
}

Answer parseQrcode(const Call& call, Pupil&) {
    // Decoding comes first because the slash and comma may be escaped: "book%2F301%2C302" becomes
    // "book/301,302". Trimming afterwards also removes escaped spaces at the end, which would keep
    // the ids from matching.
    const rt::Value ids =
        bookIds(QUrl::fromPercentEncoding(call.text("qrcode").toUtf8()).trimmed());
    if (ids.size() == 0) return rt::Value::object({{"type", "unknown"}});
    return rt::Value::object({{"type", "library_book"}, {"book_ids", ids}});
}

Answer previewVideo(const Call& call) {
    enum { NoWork = 0, BeingMade = 1, Ready = 2 };
    const Pupil* pupil = call.school.ownerOfKey(call.text("access_token"));
    if (!pupil) return Answer::refusal("invalid access token");
    const std::optional<Work> work = workOf(call, *pupil);
    // order is also the way to ask for the state, so a film that was not ordered before is ordered
    // by this question.
    const WorkFilms::Order film = work ? call.films.order(*work) : WorkFilms::Order();
    if (film.state == WorkFilms::State::Ready)
        return rt::Value::object(
            {{"state", Ready}, {"resource_url", call.contentUrl + film.address}});
    // Any state besides Ready and BeingMade is sent as NoWork, the same as when there is no work
    // at all.
    return rt::Value::object(
        {{"state", film.state == WorkFilms::State::BeingMade ? BeingMade : NoWork}});
}

Answer uploadWork(const Call& call) {
    static const QStringList pictureTypes{"jpg", "png"};
    const QString type = call.text("file_ext");
    const Pupil* pupil = call.school.ownerOfKey(call.text("validate_key"));
    // The key and the passport id must belong to the same pupil; a valid key with another's id is
    // refused.
    if (!pupil || pupil->passportId != call.text("passport_id"))
        return Answer::refusal("invalid upload token");
    const QByteArray picture = QByteArray::fromBase64(call.text("image_content").toUtf8());
    // The type is compared with its case, so "JPG" is refused.
    if (picture.isEmpty() || !pictureTypes.contains(type)) return Answer::refusal("no picture");

    const QString path = call.files.keepWork(pupil->passportId, picture, type);
    // An empty path is how keepWork reports that it failed.
    if (path.isEmpty()) return Answer::refusal("the picture was not kept");
    return call.baseUrl + path;
}

}  // namespace school
