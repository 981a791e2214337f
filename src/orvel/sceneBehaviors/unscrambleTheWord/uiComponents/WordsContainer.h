#pragma once

#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/CharBoxView.h"

namespace orvel::unscrambleTheWord {

/// A row with one box for each letter of some words.
class WordsContainer : public PageView {
public:
    using Ptr = std::shared_ptr<WordsContainer>;

    static constexpr int ALPHABET_GAP = 8;

    WordsContainer(QStringList words, int wordGap) : mWords(std::move(words)), mWordGap(wordGap) {}

    /// In reading order.
    const std::vector<CharBoxView::Ptr>& charBoxes() const { return _boxes; }
    /// Never without boxes.
    bool isFull() const;
    /// Null when it is full.
    CharBoxView* firstEmptyBox() const;
    /// Unlocks the boxes and takes their blocks out.
    virtual void reset();

protected:
    void onInit() override;

    const QStringList mWords;
    const int mWordGap;

private:
    std::vector<CharBoxView::Ptr> _boxes;
};

/// The row whose boxes begin empty.
using AnswerWordsContainer = WordsContainer;

}  // namespace orvel::unscrambleTheWord
