/*
 * Keeps a list of the work under way that all threads share: constructing an Errand enters it,
 * destroying it strikes it out by its id. One mutex guards the entries and the counter, so ids are
 * unique and rise in the order of the entries.
 */
#include "runtime/base/Errand.h"

#include <mutex>

namespace rt {

namespace {

struct ErrandBook {
    std::mutex mutex;
    std::vector<Errand::Entry> entries;
    quint64 lastId = 0;
};

/// Never destroyed: static objects may hold errands to the very end.
ErrandBook& errandBook() {
    static auto* const book = new ErrandBook;
    return *book;
}

}  // namespace

Errand::Errand(const QString& what, Kind kind) {
    ErrandBook& book = errandBook();
    const std::lock_guard lock(book.mutex);
    _id = ++book.lastId;
    book.entries.push_back({_id, what, kind});
}

Errand::~Errand() {
    ErrandBook& book = errandBook();
    const std::lock_guard lock(book.mutex);
    std::erase_if(book.entries, [this](const Entry& entry) { return entry.id == _id; });
}

std::vector<Errand::Entry> Errand::underWay() {
    ErrandBook& book = errandBook();
    const std::lock_guard lock(book.mutex);
    // The copy is made before the lock is released, so the caller may go through it while errands
    // come and go.
    return book.entries;
}

}  // namespace rt
