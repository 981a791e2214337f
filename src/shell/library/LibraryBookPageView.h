#pragma once

#include "shell/library/LibraryBookItem.h"

class ButtonBehaviorDelegate;
class CoverCache;

/// Two shelves of three books.
class LibraryBookPageView : public TilePage {
public:
    static constexpr int SIZE = 6;

    // Taps on a book and on its two buttons (data: the LibraryBookItem).
    static inline const QString EVT_CLICK_ITEM = "EVT_CLICK_ITEM";
    static inline const QString EVT_CLICK_RECORD = "EVT_CLICK_RECORD";
    static inline const QString EVT_CLICK_REBUS = "EVT_CLICK_REBUS";
    /// A tile was filled without its cover (data: the book's id).
    static inline const QString EVT_NO_LIBRARY_COVER = "EVT_NO_LIBRARY_COVER";

    void onCreateComplete() override;
    void addBtnBehavior(ButtonBehaviorDelegate& behavior);

    /// Without books the page hides.
    void updateData(const std::vector<LibraryBook::Ptr>& books, const CoverCache& covers);
    void updateItemCover(const rt::Texture::Ptr& cover, int bookId);
    /// Null when no tile holds that book.
    LibraryBookItem* itemOf(int bookId) const;

private:
    void updateItem(LibraryBookItem& item, const LibraryBook::Ptr& book, const CoverCache& covers);

    std::vector<LibraryBookItem::Ptr> _items;
};
