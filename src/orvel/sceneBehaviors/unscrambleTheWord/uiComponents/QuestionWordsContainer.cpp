/*
 * Makes one block for each letter and deals the blocks into the row's boxes in a random order, at
 * the start and on each reset. _blocks keeps the text's order; only a copy is shuffled.
 */
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/QuestionWordsContainer.h"

#include "orvel/utils/ArrayUtil.h"

#include <span>

namespace orvel::unscrambleTheWord {

void QuestionWordsContainer::onInit() {
    WordsContainer::onInit();
    for (const QChar letter : mWords.join("")) {
        _blocks.push_back(makeComponentAs<CharBlockView>("CharBlockUI"));
        _blocks.back()->build(letter, _blockSize);
    }
    reset();
}

std::vector<CharBlockView::Ptr> QuestionWordsContainer::getBlocks() const {
    std::vector<CharBlockView::Ptr> blocks = _blocks;
    size_t first = 0;
    for (const QString& word : mWords) {
        // Each word is shuffled within its own part: "ice" and "cream" use blocks 0 to 2 and 3 to
        // 7, so no letter changes words.
        std::span letters = std::span(blocks).subspan(first, word.size());
        ArrayUtil::shuffle(letters);
        first += word.size();
    }
    return blocks;
}

void QuestionWordsContainer::reset() {
    WordsContainer::reset();
    for (const CharBlockView::Ptr& block : getBlocks()) {
        block->setNormal();
        firstEmptyBox()->put(block);
    }
}

}  // namespace orvel::unscrambleTheWord
