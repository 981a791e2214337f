/*
 * Fills a page of six tiles with library books and turns taps on a tile into events that carry
 * that tile. onCreateComplete must have placed the tiles before the other methods find any to work
 * on. updateData hands out books and cached covers; a cover that is not cached is announced by its
 * book's id, and its texture can come in later through updateItemCover.
 */
#include "shell/library/LibraryBookPageView.h"

#include "shell/lists/CoverCache.h"
#include "shell/utils/ButtonBehaviorDelegate.h"

namespace {

constexpr int columns = 3;

}  // namespace

void LibraryBookPageView::onCreateComplete() {
    _items = placeTiles<LibraryBookItem>("item", SIZE, columns);
    for (const LibraryBookItem::Ptr& item : _items) {
        const auto tells = [this, item](const QString& type) {
            return [this, item, type] {
                // The book is checked at the tap, not when the listener is added, because tiles
                // are refilled and may be empty by then.
                if (item->data()) dispatchEventWith(type, false, item);
            };
        };
        addTap(item->bookBg(), tells(EVT_CLICK_ITEM));
        addTap(item->mcRecord(), tells(EVT_CLICK_RECORD));
        addTap(item->mcRebus(), tells(EVT_CLICK_REBUS));
    }
}

void LibraryBookPageView::addBtnBehavior(ButtonBehaviorDelegate& behavior) {
    for (const LibraryBookItem::Ptr& item : _items) {
        behavior.addBtnBehavior(item->mcRecord());
        behavior.addBtnBehavior(item->mcRebus());
    }
}

void LibraryBookPageView::updateData(const std::vector<LibraryBook::Ptr>& books,
                                     const CoverCache& covers) {
    setVisible(!books.empty());
    if (books.empty()) return;
    // Runs over the tiles, not the books: with four books, tiles 0 to 3 are filled, and tiles 4
    // and 5 get null, which hides them.
    for (size_t i = 0; i < _items.size(); ++i)
        updateItem(*_items[i], i < books.size() ? books[i] : nullptr, covers);
}

void LibraryBookPageView::updateItem(LibraryBookItem& item, const LibraryBook::Ptr& book,
                                     const CoverCache& covers) {
    item.setData(book);
    if (!book) return;
    const rt::Texture::Ptr cover = covers.find(QString::number(book->id));
    item.updateCover(cover);
    if (!cover) dispatchEventWith(EVT_NO_LIBRARY_COVER, false, book->id);
}

void LibraryBookPageView::updateItemCover(const rt::Texture::Ptr& cover, int bookId) {
    if (LibraryBookItem* item = itemOf(bookId)) item->updateCover(cover);
}

LibraryBookItem* LibraryBookPageView::itemOf(int bookId) const {
    const auto found = std::ranges::find(_items, bookId, &LibraryBookItem::bookId);
    return found == _items.end() ? nullptr : found->get();
}
