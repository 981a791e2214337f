/*
 * Turns a record of the library's list into a book and sums up the state of its packs. read() asks
 * the storage about each pack once; after that the states live in the book, where BookLoader
 * updates them. mark() and needsDownload() work from those states and do not ask the storage
 * again.
 */
#include "shell/library/LibraryBook.h"

#include "shell/core/KidoraFacade.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

using rt::Value;

namespace {

LibraryBook::Pack packOf(const Value& record) {
    const auto storage = KidoraFacade::getInstance().proxy<LocalStorageProxy>();
    const int id = record["id"].toInt();
    const QString md5 = record["md5"].text();
    return {id, md5,
            storage->libraryDelegate().checkDownloadState(id, LibraryBook::COURSE_ID, md5)};
}

LibraryBook::Template templateOf(const Value& record) {
    const Value link = record["share_url"];
    // LibraryBookItem enables an activity's button by the presence of this link, not by its text.
    return {record["template_module"].text(), record["template_id"].toInt(-1),
            link.isNone() ? std::nullopt : std::optional(link.toText())};
}

}  // namespace

// An outdated pack counts as not stored, so BookLoader fetches it again.
bool LibraryBook::Pack::isStored() const {
    return state == LocalStorageProxy::DL_STATE_OK || state == LocalStorageProxy::DL_STATE_NEW;
}

LibraryBook::Ptr LibraryBook::read(const Value& record) {
    const auto book = std::make_shared<LibraryBook>();
    book->id = record["id"].toInt();
    book->name = record["name"].text();
    const Value packs = record["library_packages"], templates = record["library_template"];
    std::ranges::transform(packs.items(), std::back_inserter(book->packs), packOf);
    // The :: is needed, as the plain name would find the member function here.
    std::ranges::transform(templates.items(), std::back_inserter(book->templates), ::templateOf);
    return book;
}

// The most pressing state wins: one missing, one outdated and one new pack give Download.
LibraryBook::Mark LibraryBook::mark() const {
    const auto has = [this](int state) { return std::ranges::count(packs, state, &Pack::state); };
    if (has(LocalStorageProxy::DL_STATE_NO)) return Mark::Download;
    if (has(LocalStorageProxy::DL_STATE_OUT_DATE)) return Mark::Update;
    return has(LocalStorageProxy::DL_STATE_NEW) ? Mark::New : Mark::None;
}

std::vector<int> LibraryBook::packIds() const {
    std::vector<int> ids;
    std::ranges::transform(packs, std::back_inserter(ids), &Pack::id);
    return ids;
}

const LibraryBook::Template* LibraryBook::templateOf(const QString& module) const {
    const auto found = std::ranges::find(templates, module, &Template::module);
    // Points into the book's own vector, so it must not outlive the book or a change to its
    // templates.
    return found == templates.end() ? nullptr : &*found;
}
