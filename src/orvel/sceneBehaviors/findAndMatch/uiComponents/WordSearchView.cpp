/*
 * Runs the word search on screen: it builds the 64 cells, passes taps to the WordGrid and paints
 * the outcome. A tap goes through onGridSelected(), which plays the click, marks a find and then
 * repaints the selection. The cells lie in mGridView in the order of WordGrid::indexOf(), and
 * showFound() relies on that.
 */
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/WordSearchView.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::findAndMatch {

namespace {

constexpr QPointF GRID_PLACE{225, 172};
constexpr double PRAISE_DELAY_SECONDS = 0.25;
constexpr double HAND_OVER_SECONDS = 2;

}  // namespace

void WordSearchView::onInit() {
    PageView::onInit();
    for (const FoundWordContainer::Ptr& slot : mFoundWordContainer)
        addChild(adopted(slot));
    for (int index = 0; index < WordGrid::SIZE * WordGrid::SIZE; ++index)
        addCell(WordGrid::cellAt(index));
    fillGridContainer();
}

void WordSearchView::addCell(QPoint position) {
    const auto cell = makeComponent<GridView>("GridView");
    // Cell (2, 3) lands at x = 225 + 2 * 60 = 345 and y = 172 + 3 * 60 = 352.
    const QPointF place = GRID_PLACE + QPointF(position) * GridView::SIZE;
    cell->mPosition = position;
    cell->setPosition(place);
    onRelease(*cell, _life, [this, cell = cell.get()] { onGridSelected(*cell); });
    addChild(cell);
    mGridView.push_back(cell);
}

void WordSearchView::fillGridContainer() {
    _grid.fill(_words);
    for (const GridView::Ptr& cell : mGridView) {
        cell->setChar(_grid.letterAt(cell->mPosition));
        cell->setState(GridView::NORMAL);
    }
    for (const FoundWordContainer::Ptr& slot : mFoundWordContainer)
        slot->resetStatus();
}

void WordSearchView::onGridSelected(const GridView& cell) {
    // A second finger may have rested on it since before a find.
    const bool isOver = _grid.foundNum() > 0 && _grid.isComplete();
    if (isOver || cell.state() == GridView::FOUND) return;
    const WordGrid::Tap tap = _grid.tap(cell.mPosition);
    playEffect("click" + QString::number(tap.click));
    if (tap.found) showFound(*tap.found);
    showSelection();
    // If no word could be hidden, isComplete() holds from the start, and the first tap already
    // leads to the hand-over.
    if (_grid.isComplete()) steps().lockScene().wait(HAND_OVER_SECONDS).then(onComplete).run();
}

void WordSearchView::showSelection() {
    for (const GridView::Ptr& cell : mGridView) {
        // A found cell keeps its look, though the selection no longer holds it.
        if (cell->state() == GridView::FOUND) continue;
        const bool isSelected = std::ranges::count(_grid.selection(), cell->mPosition) > 0;
        cell->setState(isSelected ? GridView::SELECTED : GridView::NORMAL);
    }
}

void WordSearchView::showFound(const FindWord& found) {
    // foundNum() already counts this find, so the first one goes into slot 0. The slots fill in
    // the order of finding, not in that of the word list, and at() throws if none is left.
    mFoundWordContainer.at(size_t(_grid.foundNum() - 1))->setWord(found.word);
    for (const QPoint cell : found.cells)
        mGridView[size_t(WordGrid::indexOf(cell))]->setState(GridView::FOUND);
    steps().wait(PRAISE_DELAY_SECONDS).play(Effect::CORRECT).run();
}

}  // namespace orvel::findAndMatch
