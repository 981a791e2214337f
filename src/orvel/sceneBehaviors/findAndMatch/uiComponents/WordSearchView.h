#pragma once

#include "orvel/sceneBehaviors/findAndMatch/WordGrid.h"
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/FoundWordContainer.h"
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/GridView.h"

namespace orvel::findAndMatch {

/// The grid of letters, and a slot for each word.
class WordSearchView : public PageView {
public:
    using Ptr = std::shared_ptr<WordSearchView>;

    /// It takes the slots in, where they stand; there is one for each word at least.
    WordSearchView(QStringList words, std::vector<FoundWordContainer::Ptr> wordSlots)
        : _words(std::move(words)), mFoundWordContainer(std::move(wordSlots)) {}

    /// Two seconds after the last find.
    std::function<void()> onComplete;

    const WordGrid& grid() const { return _grid; }
    /// Makes a new grid and empties the slots.
    void fillGridContainer();

protected:
    void onInit() override;

private:
    void addCell(QPoint position);
    void onGridSelected(const GridView& cell);
    void showSelection();
    void showFound(const FindWord& found);

    const QStringList _words;
    const std::vector<FoundWordContainer::Ptr> mFoundWordContainer;
    /// By WordGrid::indexOf().
    std::vector<GridView::Ptr> mGridView;
    WordGrid _grid;
};

}  // namespace orvel::findAndMatch
