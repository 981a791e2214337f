/*
 * Stacks the words in a column and, when the right one is left, moves it to the middle.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordsContainerView.h"

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordItemView.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndChoose {
namespace {

constexpr double WORD_HEIGHT = 70;

}  // namespace

ItemView::Ptr WordsContainerView::makeItem(const QuestionComponentVO::Ptr& option, size_t index) {
    const auto item = makeView<WordItemView>(option);
    // Rows begin at 0, 70, 140 and so on; a word is 60 high, which leaves 10 between them.
    item->setY(double(index) * WORD_HEIGHT);
    return item;
}

// The fields belong to the current items, so ask again after a reset.
std::vector<rt::TextField::Ptr> WordsContainerView::words() const {
    std::vector<rt::TextField::Ptr> words;
    for (const ItemView::Ptr& item : mItems)
        words.push_back(item->textField());
    return words;
}

void WordsContainerView::nextStep(const ItemView::Ptr& key) {
    // In a column 200 high, a key 60 high goes to 70, the middle row of three.
    const double y = plumo::UIHelper::half(height() - key->height());
    dispatchEventWith(COMPLETE_QUESTION);
    steps().tween(key, MOVE_SECONDS, {{"y", y}}, EASING).run();
}

}  // namespace orvel::listenAndChoose
