#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordsContainerView.h"

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordItemView.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndChoose {
namespace {

constexpr double WORD_HEIGHT = 70;

}  // namespace

ItemView::Ptr WordsContainerView::makeItem(const QuestionComponentVO::Ptr& option, size_t index) {
    const auto item = makeView<WordItemView>(option);
    item->setY(double(index) * WORD_HEIGHT);
    return item;
}

double WordsContainerView::minSize() const {
    double size = WordItemView::FONT_SIZE;
    for (const ItemView::Ptr& item : mItems)
        size = std::min(size, item->textField()->fontSize());
    return size;
}

void WordsContainerView::updateSize(double fontSize) {
    for (const ItemView::Ptr& item : mItems)
        item->textField()->setFontSize(fontSize);
}

void WordsContainerView::nextStep(const ItemView::Ptr& key) {
    const double y = plumo::UIHelper::half(height() - key->height());
    dispatchEventWith(COMPLETE_QUESTION);
    steps().tween(key, MOVE_SECONDS, {{"y", y}}, EASING).run();
}

}  // namespace orvel::listenAndChoose
