/*
 * Places one card for each question in one or two rows and hands a reset on to them. The cards
 * judge themselves.
 */
#include "orvel/sceneBehaviors/listeningTrueOrFalse/ListeningTrueOrFalseBehavior.h"

namespace orvel::listeningTrueOrFalse {
namespace {

using Page = ListeningTrueOrFalseBehavior;

constexpr double SINGLE_LINE_Y = 307.5;
constexpr double FIRST_LINE_Y = 182;
constexpr double SECOND_LINE_Y = 442;

struct Columns {
    double firstX, step;
};
constexpr Columns THREE_COLUMNS{97, 320};
constexpr Columns FOUR_COLUMNS{57, 240};

}  // namespace

// Four cards fill one row; other counts are split in two, the upper row taking the odd one, so 7
// gives 4 and 3. Of six cards, index 4 falls in column 1 of the second row: x is 97 + 320 = 417, y
// is 442. The count must be above 0, as perRow divides the index.
QPointF Page::placeOfCard(int index, int count) {
    const bool isOneRow = count == 4;
    const int perRow = isOneRow ? count : (count + 1) / 2;
    const Columns columns = perRow == 3 ? THREE_COLUMNS : FOUR_COLUMNS;
    const double x = columns.firstX + index % perRow * columns.step;
    if (isOneRow) return {x, SINGLE_LINE_Y};
    return {x, index < perRow ? FIRST_LINE_Y : SECOND_LINE_Y};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addResetButton();
    for (const QuestionVO::Ptr& question : exercise().questions) {
        const auto card = makeView<LTFOptionView>(question);
        const QPointF place = placeOfCard(int(mOptions.size()), int(exercise().questions.size()));
        card->setPosition(place);
        mModuleView->addChild(card);
        mOptions.push_back(card);
    }
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    for (const auto& card : mOptions)
        card->reset();
}

}  // namespace orvel::listeningTrueOrFalse
