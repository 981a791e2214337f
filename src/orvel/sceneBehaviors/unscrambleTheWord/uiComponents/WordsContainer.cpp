/*
 * Lays out a row of boxes, one for each letter, with a wider gap between words, and finds or
 * empties them in reading order.
 */
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/WordsContainer.h"

namespace orvel::unscrambleTheWord {

void WordsContainer::onInit() {
    PageView::onInit();
    int x = 0;
    for (const QString& word : mWords) {
        for (int i = 0; i < word.size(); ++i) {
            const auto box = mViewAssetsBundlePlugin->createComponentByName<CharBoxView>(
                "CharBoxUI", plumo::Factory::builderOf<CharBoxView>());
            box->setX(x);
            addChild(box);
            _boxes.push_back(box);
            x += int(box->width()) + ALPHABET_GAP;
        }
        // Replaces the last letter gap by the word gap. With boxes 72 wide and a word gap of 50,
        // "ab" and "c" get x 0, 80 and 202.
        x += mWordGap - ALPHABET_GAP;
    }
}

bool WordsContainer::isFull() const {
    return !_boxes.empty() && !firstEmptyBox();
}

CharBoxView* WordsContainer::firstEmptyBox() const {
    const auto found = std::ranges::find_if_not(_boxes, &CharBoxView::isFull);
    return found == _boxes.end() ? nullptr : found->get();
}

void WordsContainer::reset() {
    for (const CharBoxView::Ptr& box : _boxes) {
        if (const CharBlockView::Ptr block = box->block()) block->removeFromParent();
        // Unlocked before the next call, which a locked box would ignore.
        box->setLock(false);
        box->setUnhitted();
    }
}

}  // namespace orvel::unscrambleTheWord
