#include "orvel/sceneBehaviors/unscrambleTheWord/UnscrambleTheWordBehavior.h"

#include "plumo/UIHelper.h"

namespace orvel::unscrambleTheWord {

namespace {

constexpr LetterBoard::Sizes SIZES{.block = 72, .wordGap = 50, .widthLimit = 900};
// Of the rows' middles.
constexpr int QUESTION_Y = 470;
constexpr int ANSWER_Y = 570;
/// From the answer row's top right corner: on the last block's edge, clear of its letter.
constexpr QPointF CHECKMARK_OFFSET{-25, 10};
/// It stays on the page beside the widest row.
constexpr double CHECKMARK_MAX_X = 924;

}  // namespace

QString UnscrambleTheWordBehavior::buildPieces(const QString& text) {
    _board = makeView<LetterBoard>();
    _board->build(text, pageOptions().isOn("is_hint"), SIZES);
    _board->on(LetterBoard::FILL_DONE, _life, [this] { enableSubmit(_board->isFull()); });
    mModuleView->addChild(_board);
    layoutWordContainers();
    return text.simplified();
}

void UnscrambleTheWordBehavior::layoutWordContainers() {
    _board->scaleRows(_board->scaleFactor());
    WordsContainer &question = _board->questionRow(), &answer = _board->answerRow();
    question.setY(QUESTION_Y - plumo::UIHelper::half(question.height()));
    answer.setY(ANSWER_Y - plumo::UIHelper::half(answer.height()));
}

QPointF UnscrambleTheWordBehavior::checkmarkPlace() const {
    const WordsContainer& row = _board->answerRow();
    const QPointF place = QPointF(row.x() + row.width(), row.y()) + CHECKMARK_OFFSET;
    return {std::min(place.x(), CHECKMARK_MAX_X), place.y()};
}

void UnscrambleTheWordBehavior::closePieces() {
    _board->letGo();
    _board->setTouchable(false);
    _board->questionRow().setVisible(false);
}

}  // namespace orvel::unscrambleTheWord
