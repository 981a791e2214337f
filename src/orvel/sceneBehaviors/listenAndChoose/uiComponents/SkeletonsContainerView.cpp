/*
 * Places the pictures in a row and grows the right one once the others have faded. The same
 * touches mean two things: before the growth they are answers, afterwards they replay the picture.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/SkeletonsContainerView.h"

#include "plumo/UIHelper.h"

namespace orvel::listenAndChoose {
namespace {

constexpr double SIZE = SkeletonItemView::SKELETON_BASE_WIDTH;
constexpr double SKELETON_RIGHT_WIDTH = 180;

struct Spacing {
    double firstX, gap;
};
constexpr Spacing FOR_TWO{140, 100};
constexpr Spacing FOR_THREE{0, 85};
constexpr Spacing FOR_FOUR{0, 10};

}  // namespace

ItemView::Ptr SkeletonsContainerView::makeItem(const QuestionComponentVO::Ptr& option,
                                               size_t index) {
    const size_t count = mComponentVOs.size();
    // Two pictures stand at 140 and 385, three at 0, 230 and 460, four at 0, 155, 310 and 465. A
    // single one is placed like the first of two.
    const Spacing spacing = count <= 2 ? FOR_TWO : count == 3 ? FOR_THREE : FOR_FOUR;
    const auto item = makeView<SkeletonItemView>(option);
    item->setX(spacing.firstX + double(index) * (SIZE + spacing.gap));
    return item;
}

void SkeletonsContainerView::checkAnswer(const ItemView::Ptr& item) {
    // From then on the base class would ignore the touch, as its step has ended.
    if (!_hasGrown) return ItemsContainerView::checkAnswer(item);
    item->showChosen();
    item->play();
}

void SkeletonsContainerView::nextStep(const ItemView::Ptr& key) {
    constexpr double scale = SKELETON_RIGHT_WIDTH / SIZE;
    // Negative, as 145 is less than 180: the picture rises by half of the 35 it gains and stays
    // centred on the row.
    const double y = plumo::UIHelper::half(key->height() - SKELETON_RIGHT_WIDTH);
    dispatchEventWith(NEXT_STEP);
    steps()
        .tween(key, MOVE_SECONDS, {{"x", 0}, {"y", y}, {"scaleX", scale}, {"scaleY", scale}},
               EASING)
        .then([this] {
            _hasGrown = true;
            // Undoes the block that the ending put on the whole row. The faded pictures were
            // blocked one by one and stay so.
            setTouchable(true);
        })
        .run();
}

}  // namespace orvel::listenAndChoose
