#pragma once

#include "runtime/display/DisplayObject.h"

#include <algorithm>
#include <utility>
#include <vector>

/// Where a list with "previous" and "next" buttons stands. Pages count from 1.
class PageTurner {
public:
    unsigned count() const { return _count; }
    unsigned allPage() const { return _allPage; }
    unsigned currentPage() const { return _currentPage; }
    unsigned currentFirstIndex() const { return _firstIndex; }

    /// A null button keeps the one given before. At an end of the list the button is greyed, or
    /// hidden without `useFilterBtn`; it shows with the next checkChangePage().
    void setSwitchBtn(const rt::DisplayObject::Ptr& btnPre, const rt::DisplayObject::Ptr& btnNext,
                      bool useFilterBtn = true);
    /// Call checkChangePage() after each of these.
    void prePage();
    void nextPage();
    void checkChangePage();
    /// Pages that do not exist are ignored.
    void jumpByPage(int page);
    unsigned getPageByIndex(unsigned itemIndex) const;

protected:
    explicit PageTurner(unsigned pageSize) : _pageSize(std::max(1u, pageSize)) {}
    void restart(size_t count, int pageSize);
    void forgetButtons();

    unsigned _pageSize;

private:
    void enable(const rt::DisplayObject::Ptr& button, bool isEnabled) const;

    unsigned _count = 0;
    unsigned _allPage = 0;
    unsigned _currentPage = 0;
    unsigned _firstIndex = 0;
    bool _hasPrevious = false;
    bool _hasNext = false;
    rt::DisplayObject::Ptr _btnPre;
    rt::DisplayObject::Ptr _btnNext;
    bool _useFilterBtn = true;
};

/// The items of such a list, page by page.
template <class Item>
class SimplePageUtil : public PageTurner {
public:
    using Items = std::vector<Item>;

    /// Without items there is no page until refreshData().
    explicit SimplePageUtil(unsigned pageSize) : PageTurner(pageSize) {}
    SimplePageUtil(unsigned pageSize, Items allData) : PageTurner(pageSize) {
        refreshData(std::move(allData));
    }

    /// Begins at page 1; a page size of 0 or less stays as it was.
    void refreshData(Items allData, int pageSize = -1) {
        _items = std::move(allData);
        restart(_items.size(), pageSize);
    }
    /// Keeps the items before the index, and begins at page 1.
    void addData(unsigned index, const Items& data) {
        Items all(_items.begin(), _items.begin() + std::min(size_t(index), _items.size()));
        all.insert(all.end(), data.begin(), data.end());
        refreshData(std::move(all));
    }

    const Items& dataCache() const { return _items; }
    Items curtPageData() const { return itemsFrom(currentFirstIndex()); }
    /// Counts from 0; empty outside the pages.
    Items getDataByPageIndex(int pageIndex) const {
        const bool exists = pageIndex >= 0 && unsigned(pageIndex) < allPage();
        return exists ? itemsFrom(size_t(pageIndex) * _pageSize) : Items();
    }

    void destroy() {
        _items.clear();
        forgetButtons();
    }

private:
    Items itemsFrom(size_t first) const {
        const size_t begin = std::min(first, _items.size());
        const size_t end = std::min(begin + _pageSize, _items.size());
        return Items(_items.begin() + begin, _items.begin() + end);
    }

    Items _items;
};
