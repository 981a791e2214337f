/*
 * Builds a matching page from the questions: a picture in each of two rows, an answer column, and
 * a speaker that tells all the sounds in turn. The children are made in question order and placed
 * across the width later, in updateChildrenLayout(). There the two rows are shuffled while the
 * answer columns keep the question order. A reset shuffles the rows again.
 */
#include "orvel/sceneBehaviors/listenAndMatch/ListenAndMatchBehavior.h"

#include "orvel/sceneBehaviors/listenAndMatch/uiComponents/ListenAndMatchAnswerItemView.h"
#include "orvel/sceneBehaviors/listenAndMatch/uiComponents/ListenAndMatchItemView.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Random.h"

namespace orvel::listenAndMatch {

namespace {

constexpr double GAP_SECONDS = 1;
constexpr double BELOW_SPEAKER = 25;
constexpr double CIRCLE_ROOM = 25;
constexpr double BOTTOM_MARGIN = 100;
constexpr double COLUMN_WIDTH = 175;

/// The sounds of the questions, which the speaker tells one after the other.
using SoundObjectVector = SoundObjectGroup;

/// Shares of the width that stay free on either side.
struct Margins {
    double items, answers;
};

// The fewer the columns, the wider the margins: three leave 0.2 of the width free on either side,
// so 0.6 is used. Counts other than 3 and 4 take the last pair.
Margins marginsFor(size_t columns) {
    if (columns == 3) return {0.2, 0.2};
    if (columns == 4) return {0.13, 0.12};
    return {0.07, 0.05};
}

}  // namespace

void ListenAndMatchBehavior::onInitChildren() {
    addSpeaker();
    for (const QuestionVO::Ptr& question : exercise().questions) {
        addPicture(Item::ROLE_POSITIVE, question);
        addPicture(Item::ROLE_NATIVE, question);
        addColumn(question);
    }
}

void ListenAndMatchBehavior::addSpeaker() {
    SoundObjectVector::Sounds sounds;
    for (const QuestionVO::Ptr& question : exercise().questions)
        sounds.push_back(soundOf(question->questionStem->soundPath));
    const SoundView::Ptr view = makeSoundView();
    // Centred across conQuestion, with its lower edge 25 above it.
    view->setPosition(plumo::UIHelper::half(conQuestion->width() - view->width()),
                      conQuestion->y() - BELOW_SPEAKER - view->height());
    mModuleView->addChild(view);
    SoundObjectVector& sequence = _speaker.sounds();
    sequence.setGapTime(GAP_SECONDS);
    _speaker.attach(view, sounds, &oneSound());
    view->setVisible(sequence.hasSound());
}

void ListenAndMatchBehavior::addPicture(Item::Role role, const QuestionVO::Ptr& question) {
    const auto item = addItem<ListenAndMatchItemView>("ListenAndMatchItemView", role, question);
    // The block is 25 lower than the item, which leaves a strip for the circle.
    item->setBlock(item->width(), item->height() - CIRCLE_ROOM);
    item->validate();
}

void ListenAndMatchBehavior::addColumn(const QuestionVO::Ptr& question) {
    using Column = ListenAndMatchAnswerItemView;
    const auto column = makeComponentAs<Column>("ListenAndMatchAnswerItemView");
    column->setData(*question);
    mAnswerItems.push_back(column);
    addAnswer(column, question);
}

// Turns the share into a margin and spreads the columns over the rest: a width of 1000 and a share
// of 0.2 give a margin of 200 and 600 to spread over. The count comes from mAnswerItems, so all
// columns must be added before this is called.
double ListenAndMatchBehavior::columnX(size_t column, double width, double marginShare) const {
    const double margin = conQuestion->width() * marginShare;
    return margin +
           matching::spread(column, mAnswerItems.size(), width, conQuestion->width() - 2 * margin);
}

void ListenAndMatchBehavior::updateChildrenLayout() {
    layoutItems();
    for (size_t k = 0; const auto& column : mAnswerItems)
        column->setX(columnX(k++, COLUMN_WIDTH, marginsFor(mAnswerItems.size()).answers));
    // Halfway down the space above the bottom margin: a height of 600 gives 250.
    centreCheckmarkAt((conQuestion->height() - BOTTOM_MARGIN) / 2);
}

void ListenAndMatchBehavior::layoutItems() {
    const double margin = marginsFor(mAnswerItems.size()).items;
    // Each row is shuffled by itself, so a picture's place does not give away its partner.
    for (size_t k = 0; const Item::Ptr& item : rt::shuffled(mLinker.positives()))
        item->setPosition(columnX(k++, item->width(), margin), 0);
    for (size_t k = 0; const Item::Ptr& item : rt::shuffled(mLinker.negatives()))
        item->setPosition(columnX(k++, item->width(), margin),
                          conQuestion->height() - BOTTOM_MARGIN - item->height());
}

void ListenAndMatchBehavior::resetAllToInitStatus() {
    // The answer columns stay put, as their order never changes.
    ConnectionLineBehavior::resetAllToInitStatus();
    layoutItems();
}

}  // namespace orvel::listenAndMatch
