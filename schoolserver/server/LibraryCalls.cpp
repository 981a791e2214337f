#include "schoolserver/server/LibraryCalls.h"

#include <QRegularExpression>
#include <QUrl>

namespace school {

namespace {

/// A work's video takes a while to make.
const qint64 videoMakingMs = 5000;

QString shareUrl(const Call& call, int bookId) {
    return call.baseUrl + "/share/book/" + QString::number(bookId);
}

/// Book ids at the end of a code such as "…/book/301" or "…/book/301,302".
rt::Value bookIds(const QString& code) {
    static const QRegularExpression books("book/(\\d+(?:,\\d+)*)$");
    rt::Value ids = rt::Value::list();
    const QRegularExpressionMatch match = books.match(code);
    if (match.hasMatch())
        for (const QString& id : match.captured(1).split(','))
            ids.append(id.toInt());
    return ids;
}

}  // namespace

Answer libraryBookList(const Call& call, Pupil& pupil) {
    static const char* const workModules[] = {"LB_QAP_ST_v2", "LB_QAP_RBS_v2"};
    rt::Value list = rt::Value::list();
    for (const Book& book : call.school.curriculum.books) {
        const auto result = pupil.bookResults.find(book.id);
        const bool hasWork = result != pupil.bookResults.end();
        rt::Value works = rt::Value::list();
        for (const char* module : workModules)
            works.append(rt::Value::object(
                {{"template_module", module},
                 {"share_url", hasWork ? rt::Value(shareUrl(call, book.id)) : nullptr}}));
        const rt::Value package =
            rt::Value::object({{"id", book.id}, {"md5", call.files.md5(bookPath(book.id, 1))}});
        list.append(rt::Value::object({{"id", book.id},
                                       {"name", book.name},
                                       {"library_packages", rt::Value::list({package})},
                                       {"library_template", works}}));
    }
    return list;
}

Answer libraryBookJson(const Call& call, Pupil&) {
    const Book* book = call.school.curriculum.book(call.number("book_id"));
    if (!book || book->courseware.isNone()) return Answer::refusal("这本书还没有准备好");
    return book->courseware;
}

Answer commitLibraryResult(const Call& call, Pupil& pupil) {
    const Book* book = call.school.curriculum.book(call.number("book_id"));
    if (!book) return Answer::refusal("no such book");
    pupil.bookResults[book->id] =
        rt::Value::object({{"results", call.fields["results"]},
                           {"committed_at", call.school.now().toMSecsSinceEpoch()}});
    return success;
}

Answer previewLibraryResult(const Call& call, Pupil& pupil) {
    const auto result = pupil.bookResults.find(call.number("book_id"));
    return rt::Value::object(
        {{"results",
          result == pupil.bookResults.end() ? rt::Value::list() : result->second["results"]}});
}

Answer shareLibraryResult(const Call& call, Pupil&) {
    return rt::Value::object({{"qrcode", shareUrl(call, call.number("book_id"))}});
}

Answer parseQrcode(const Call& call, Pupil&) {
    const rt::Value ids =
        bookIds(QUrl::fromPercentEncoding(call.text("qrcode").toUtf8()).trimmed());
    if (ids.size() == 0) return rt::Value::object({{"type", "unknown"}});
    return rt::Value::object({{"type", "library_book"}, {"book_ids", ids}});
}

Answer previewVideo(const Call& call) {
    enum { NoWork = 0, BeingMade = 1, Ready = 2 };
    const Pupil* pupil = call.school.ownerOfKey(call.text("access_token"));
    if (!pupil) return Answer::refusal("invalid access token");
    const int bookId = call.number("book_id");
    const auto result = pupil->bookResults.find(bookId);
    if (result == pupil->bookResults.end()) return rt::Value::object({{"state", NoWork}});

    const qint64 committedAt = result->second["committed_at"].toInt64();
    if (call.school.now().toMSecsSinceEpoch() < committedAt + videoMakingMs)
        return rt::Value::object({{"state", BeingMade}});
    const QString url = call.baseUrl + "/ugcasset/books/" + QString::number(bookId) + ".mp4?" +
                        QString::number(committedAt);
    return rt::Value::object({{"state", Ready}, {"resource_url", url}});
}

Answer uploadWork(const Call& call) {
    static const QStringList pictureTypes{"jpg", "png"};
    const QString type = call.text("file_ext");
    const Pupil* pupil = call.school.ownerOfKey(call.text("validate_key"));
    if (!pupil || pupil->passportId != call.text("passport_id"))
        return Answer::refusal("invalid upload token");
    const QByteArray picture = QByteArray::fromBase64(call.text("image_content").toUtf8());
    if (picture.isEmpty() || !pictureTypes.contains(type)) return Answer::refusal("no picture");

    const QString path = call.files.keepWork(pupil->passportId, picture, type);
    if (path.isEmpty()) return Answer::refusal("the picture was not kept");
    return call.baseUrl + path;
}

}  // namespace school
