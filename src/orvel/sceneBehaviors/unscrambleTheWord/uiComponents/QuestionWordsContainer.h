#pragma once

#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/WordsContainer.h"

namespace orvel::unscrambleTheWord {

/// The row that has the blocks, scrambled.
class QuestionWordsContainer : public WordsContainer {
public:
    using Ptr = std::shared_ptr<QuestionWordsContainer>;

    /// Unless the words stay apart, their letters mix and the row shows no breaks.
    QuestionWordsContainer(QStringList words, int wordGap, int blockSize, bool isWordApart)
        : WordsContainer(isWordApart ? words : QStringList{words.join("")}, wordGap),
          _blockSize(blockSize) {}

    /// Wherever they are now, in the order of the text.
    const std::vector<CharBlockView::Ptr>& blocks() const { return _blocks; }
    /// Takes every block back, in a new order.
    void reset() override;

protected:
    void onInit() override;

private:
    std::vector<CharBlockView::Ptr> getBlocks() const;

    const int _blockSize;
    std::vector<CharBlockView::Ptr> _blocks;
};

}  // namespace orvel::unscrambleTheWord
