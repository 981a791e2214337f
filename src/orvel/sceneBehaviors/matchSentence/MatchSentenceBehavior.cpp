/*
 * Lays out cut sentences as two columns of halves to be joined, with a row for each whole sentence
 * as the answer. onInitChildren has to make the items and rows before updateChildrenLayout places
 * them, since rowY takes its count from mAnswerItems. Halves, answer rows and the checkmark use
 * the same margins, so they agree vertically.
 */
#include "orvel/sceneBehaviors/matchSentence/MatchSentenceBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/matchSentence/uiComponents/MatchSentenceAnswerItemView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/MatchSentenceItemView.h"
#include "orvel/utils/TextFieldUtil.h"
#include "runtime/base/Random.h"

namespace orvel::matchSentence {

namespace {

constexpr size_t MOST_ZOOMED_ROWS = 3;
constexpr double CIRCLE_ROOM = 30;
constexpr double SIDE_MARGIN = 80;
constexpr QSizeF ANSWER_ROW(700, 90);

QMarginsF marginsFor(size_t rows) {
    // The deeper bottom margin lifts three or four rows: in a height of 600 they get the room from
    // 20 to 445.
    return rows == 3 || rows == 4 ? QMarginsF(0, 20, 0, 155) : QMarginsF(0, 0, 0, 90);
}

}  // namespace

bool MatchSentenceBehavior::hasRoomToSpare() const {
    return exercise().questions.size() <= MOST_ZOOMED_ROWS;
}

void MatchSentenceBehavior::onInitChildren() {
    std::vector<rt::TextField::Ptr> halves, sentences;
    for (const QuestionVO::Ptr& question : exercise().questions) {
        halves.push_back(addHalf(Item::ROLE_POSITIVE, question));
        halves.push_back(addHalf(Item::ROLE_NATIVE, question));
        sentences.push_back(addRow(question));
    }
    // Sizes can be shared only once the fields have their texts. Halves and sentences form
    // separate groups, so a long sentence does not shrink the halves.
    TextFieldUtil::shareSmallestSize(halves);
    TextFieldUtil::shareSmallestSize(sentences);
}

rt::TextField::Ptr MatchSentenceBehavior::addHalf(Item::Role role,
                                                  const QuestionVO::Ptr& question) {
    const auto item =
        addItem<matching::MatchSentenceItemView>("MatchSentenceItemView", role, question);
    // Block and zoom are set before validate, and the field is handed out only after it, ready for
    // the shared sizing.
    item->setBlock(item->width() - CIRCLE_ROOM, item->height());
    item->setSizeNeedZoomIn(hasRoomToSpare());
    item->validate();
    return item->textField();
}

rt::TextField::Ptr MatchSentenceBehavior::addRow(const QuestionVO::Ptr& question) {
    using Row = MatchSentenceAnswerItemView;
    const auto row = mViewAssetsBundlePlugin->createComponentByName<Row>(
        "MatchSentenceAnswerItemView", plumo::Factory::builderOf<Row>());
    mAnswerItems.push_back(row);
    addAnswer(row, question);
    return row->show(*question, mAppConfigPlugin->sceneDefaultFontName, hasRoomToSpare());
}

double MatchSentenceBehavior::rowY(size_t row, double height) const {
    const QMarginsF margins = marginsFor(mAnswerItems.size());
    const double room = conQuestion->height() - margins.top() - margins.bottom();
    return margins.top() + matching::spread(row, mAnswerItems.size(), height, room);
}

void MatchSentenceBehavior::updateChildrenLayout() {
    layoutItems();
    // Whole sentences keep the order of the questions; only the halves are shuffled.
    for (size_t k = 0; const auto& row : mAnswerItems)
        row->setPosition((conAnswer->width() - ANSWER_ROW.width()) / 2,
                         int(rowY(k++, ANSWER_ROW.height())));
    const QMarginsF margins = marginsFor(mAnswerItems.size());
    centreCheckmarkAt((margins.top() + conQuestion->height() - margins.bottom()) / 2);
}

void MatchSentenceBehavior::layoutItems() {
    // Each side is shuffled on its own, so the halves of a sentence may or may not face each
    // other.
    for (size_t k = 0; const Item::Ptr& item : rt::shuffled(mLinker.positives()))
        item->setPosition(SIDE_MARGIN, rowY(k++, item->height()));
    for (size_t k = 0; const Item::Ptr& item : rt::shuffled(mLinker.negatives()))
        item->setPosition(conQuestion->width() - SIDE_MARGIN - item->width(),
                          rowY(k++, item->height()));
}

void MatchSentenceBehavior::resetAllToInitStatus() {
    ConnectionLineBehavior::resetAllToInitStatus();
    // Deals a new order on each reset, while the answer rows stay where they are.
    layoutItems();
}

}  // namespace orvel::matchSentence
