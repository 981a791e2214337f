/*
 * Lays out one card for each question in a single row once the page is ready; the number of cards
 * alone settles their size and spacing.
 */
#include "orvel/sceneBehaviors/sayAndTouch/SayAndTouchBehavior.h"

#include "orvel/sceneBehaviors/sayAndTouch/uiComponents/SkeletonCardView.h"

namespace orvel::sayAndTouch {
namespace {

constexpr double SKELETON_Y = 384;

struct Row {
    double side, firstX, distance;
};

// Ten cards give a share of 0.5, so side 90 and step 97.5: the last one ends at 32 + 9 * 97.5 + 90
// = 999.5.
Row rowOf(size_t cards) {
    if (cards <= 2) return {250, 162, 450};
    if (cards == 3) return {216, 122, 282};
    if (cards == 4) return {216, 40, 243};
    const double share = 5.0 / double(cards);
    return {std::floor(180 * share), 32, 195 * share};
}

}  // namespace

void SayAndTouchBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    const Row row = rowOf(exercise().questions.size());
    double x = row.firstX;
    for (const QuestionVO::Ptr& question : exercise().questions) {
        const auto card = makeView<SkeletonCardView>(question->questionStem, row.side);
        card->setPosition(x, SKELETON_Y);
        mModuleView->addChild(card);
        x += row.distance;
    }
}

}  // namespace orvel::sayAndTouch
