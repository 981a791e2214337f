/*
 * Does the page arithmetic for a list and keeps its two buttons in step with it. The first index
 * stays at (current page - 1) * page size through every move. prePage() and nextPage() trust flags
 * that checkChangePage() sets, so without that call between two moves the second could leave the
 * list.
 */
#include "shell/utils/SimplePageUtil.h"

#include "clientlib/shellui/Controls.h"

void PageTurner::setSwitchBtn(const rt::DisplayObject::Ptr& btnPre,
                              const rt::DisplayObject::Ptr& btnNext, bool useFilterBtn) {
    if (btnPre) _btnPre = btnPre;
    if (btnNext) _btnNext = btnNext;
    _useFilterBtn = useFilterBtn;
}

void PageTurner::restart(size_t count, int pageSize) {
    if (pageSize > 0) _pageSize = unsigned(pageSize);
    _count = unsigned(count);
    // Rounds up: 7 items at 3 a page make 3 pages. An empty list still has one page.
    _allPage = std::max(1u, (_count + _pageSize - 1) / _pageSize);
    _currentPage = 1;
    _firstIndex = 0;
    checkChangePage();
}

void PageTurner::prePage() {
    if (!_hasPrevious) return;
    --_currentPage;
    _firstIndex -= _pageSize;
}

void PageTurner::nextPage() {
    if (!_hasNext) return;
    ++_currentPage;
    _firstIndex += _pageSize;
}

void PageTurner::checkChangePage() {
    _hasPrevious = _currentPage > 1;
    _hasNext = _currentPage < _allPage;
    enable(_btnPre, _hasPrevious);
    enable(_btnNext, _hasNext);
}

void PageTurner::enable(const rt::DisplayObject::Ptr& button, bool isEnabled) const {
    if (!button) return;
    if (_useFilterBtn)
        shellui::setUsable(button, isEnabled);
    else
        button->setVisible(isEnabled);
}

void PageTurner::jumpByPage(int page) {
    // The test for 1 comes first, so a negative page is not turned into a huge unsigned one.
    const bool exists = page >= 1 && unsigned(page) <= _allPage;
    if (!exists) return;
    _currentPage = unsigned(page);
    _firstIndex = (_currentPage - 1) * _pageSize;
    checkChangePage();
}

unsigned PageTurner::getPageByIndex(unsigned itemIndex) const {
    // At 3 a page, index 7 lies on page 3. The index is not checked against the list.
    return itemIndex / _pageSize + 1;
}

void PageTurner::forgetButtons() {
    // setSwitchBtn() ignores null, so the buttons are let go here.
    _btnPre = nullptr;
    _btnNext = nullptr;
}
