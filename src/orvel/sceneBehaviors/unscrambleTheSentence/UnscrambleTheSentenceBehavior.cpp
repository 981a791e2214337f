/*
 * Lets the pupil drag or tap word cards from their slots onto a line, and marks their order.
 * buildPieces() cuts the text into cards, and _finger reports what is done with them. pickUp()
 * lifts a card to the module view, and each grip then ends in putDown(), which sends it to the
 * line or home. The line reports its number of cards, which decides whether the pupil may submit.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/UnscrambleTheSentenceBehavior.h"

#include "orvel/sceneBehaviors/common/utils/HitTestUtil.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/Sentence.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/SentenceCardContainerView.h"
#include "plumo/UIHelper.h"

namespace orvel::unscrambleTheSentence {

namespace {

using plumo::UIHelper;

/// The slots are centred in it.
constexpr QRectF QUESTION_BOX{50, 375, QuestionContainer::MAX_WIDTH, 140};
/// From the line's bottom right corner.
constexpr QPointF CHECKMARK_OFFSET{-110, -65};
// Negative, which AnswerContainer::addCard() takes as the end.
constexpr int LINE_END = -1;

// The x of the finger but the top of the card, as the line finds a row by card tops and a place in
// it by x.
QPointF pointerOf(const rt::FingerFollower::Grip& grip) {
    return {grip.global.x(), grip.object->localToGlobal({}).y()};
}

}  // namespace

ComponentBuilderMap UnscrambleTheSentenceBehavior::getComponentBuilderMap() {
    using plumo::Factory;
    return {{"SentenceCardContainerView", Factory::builderOf<SentenceCardContainerView>()},
            {"SentenceCardView", CustomPlumoViewFactory<SentenceCardView>(mEntity, false)},
            {"MultipleFrameContainer", Factory::builderOf<MultipleFrameContainer>()},
            {"AnswerContainer", Factory::builderOf<AnswerContainer>()},
            {"QuestionContainer", Factory::builderOf<QuestionContainer>()}};
}

QString UnscrambleTheSentenceBehavior::buildPieces(const QString& text) {
    mCorrectAnswer = segmentsOf(text);
    _area = mModuleView->getItem<QuestionContainer>("questionCtn");
    _line = mModuleView->getItem<AnswerContainer>("answerCtn");
    // Submitting needs every card on the line, so markPieces() finds a right piece for each index.
    _line->onCardNumberChangeCallback =
        _life.bind([this](int count) { enableSubmit(count == mCorrectAnswer.size()); });
    followFinger();
    for (const QString& segment : mCorrectAnswer)
        addCard(segment);
    shuffleCards();
    return sentenceOf(mCorrectAnswer);
}

void UnscrambleTheSentenceBehavior::addCard(const QString& text) {
    ViewAssetsBundlePlugin& theme = *mViewAssetsBundlePlugin;
    // The card sits inside a slot of its own, which stays in _area and keeps its place free while
    // the card is away.
    const auto card = theme.createComponentByName<SentenceCardView>("SentenceCardView");
    const auto slot = theme.createComponentByName<rt::Sprite>("SentenceCardContainerView");
    card->setText(text);
    slot->addChild(card);
    _area->addChild(slot);
    _finger.watch(card);
}

void UnscrambleTheSentenceBehavior::shuffleCards() {
    _area->rearrange();
    // The size of the area is known only after rearrange(). A height of 60 in the box of 140 puts
    // it 40 below the top of the box.
    _area->setPosition(QUESTION_BOX.x() + UIHelper::half(QUESTION_BOX.width() - _area->width()),
                       QUESTION_BOX.y() + UIHelper::half(QUESTION_BOX.height() - _area->height()));
}

void UnscrambleTheSentenceBehavior::followFinger() {
    _finger.onGrab = [this](const Grip& grip) { pickUp(grip.as<SentenceCardView>()); };
    _finger.onMove = [this](const Grip& grip) { onMove(grip); };
    _finger.onTap = [this](const Grip& grip) { onTap(grip.as<SentenceCardView>()); };
    _finger.onDrop = [this](const Grip& grip) { onDrop(grip); };
    _finger.onCancel = [this](const Grip& grip) { putDown(grip.as<SentenceCardView>()); };
}

void UnscrambleTheSentenceBehavior::pickUp(const Card& card) {
    // Must be read before addChild() below changes the parent; onTap() needs it later.
    _comesFromLine = card->parent() == _line.get();
    // Also taken before the change of parent, so that the card stays where it is seen.
    const QPointF place = mModuleView->globalToLocal(card->localToGlobal({}));
    mModuleView->addChild(card);
    card->setPosition(place);
    card->showChosen();
}

bool UnscrambleTheSentenceBehavior::isOverLine(const Card& card) const {
    return HitTestUtil::hitTest(*card, _line->bg());
}

void UnscrambleTheSentenceBehavior::onMove(const Grip& grip) {
    // Moved even while hidden, so that it is in the right place when it appears.
    _line->setArrowPosition(pointerOf(grip));
    _line->setArrowVisible(isOverLine(grip.as<SentenceCardView>()));
}

void UnscrambleTheSentenceBehavior::onTap(const Card& card) {
    // A tap sends a card to the other side: from the line home, from its slot to the end of the
    // line.
    playEffect(_comesFromLine ? Effect::DESELECT : Effect::SELECT);
    _comesFromLine ? putDown(card) : putDown(card, LINE_END);
}

void UnscrambleTheSentenceBehavior::onDrop(const Grip& grip) {
    const Card card = grip.as<SentenceCardView>();
    isOverLine(card) ? putDown(card, _line->getCardIndex(pointerOf(grip))) : putDown(card);
}

void UnscrambleTheSentenceBehavior::putDown(const Card& card, std::optional<int> index) {
    card->showNormal();
    // Tests whether there is an index, not its value, so 0 is a place like others.
    index ? _line->addCard(card, *index) : card->goHome();
    // Needed for a card that goes home too, as it may have left a gap in the line.
    _line->rearrange();
    _line->setArrowVisible(false);
}

void UnscrambleTheSentenceBehavior::letGo() {
    // Put down first, while the finger still knows which card it holds.
    if (const Card card = std::static_pointer_cast<SentenceCardView>(_finger.held())) putDown(card);
    _finger.letGo();
}

bool UnscrambleTheSentenceBehavior::markPieces() {
    // Otherwise the cards of an earlier try would blink again.
    _wrongCards.clear();
    for (int i = 0; const Card& card : _line->cards()) {
        // Texts are compared, not cards, so two cards with the same word may change places.
        const bool isRight = card->text() == mCorrectAnswer[i++];
        isRight ? card->showRight() : card->showWrong();
        if (!isRight) _wrongCards.push_back(card);
    }
    if (!_wrongCards.empty()) return false;
    // Only a fully right line gets here. Its first card takes the capital of the finished
    // sentence, and is remembered so that resetPieces() can undo it.
    _capitalised = _line->cards().front();
    _capitalised->setText(capitalised(mCorrectAnswer.front()));
    // The new text may change the width of the first card, and so move those after it.
    _line->rearrange();
    return true;
}

void UnscrambleTheSentenceBehavior::showWrong(bool isShown) {
    for (const Card& card : _wrongCards)
        card->setVisible(isShown);
}

QPointF UnscrambleTheSentenceBehavior::checkmarkPlace() const {
    // Measured from the background, so the mark follows the line as it grows by rows.
    return _line->bg().getBounds(mModuleView.get()).bottomRight() + CHECKMARK_OFFSET;
}

void UnscrambleTheSentenceBehavior::closePieces() {
    letGo();
    _line->setTouchable(false);
    _area->setVisible(false);
}

void UnscrambleTheSentenceBehavior::resetPieces() {
    letGo();
    // The exchange forgets the card, so a second reset leaves the texts alone. The first piece is
    // its old text, as it had passed the check in that place.
    if (const Card card = std::exchange(_capitalised, nullptr))
        card->setText(mCorrectAnswer.front());
    _line->reset();
    _line->setTouchable(true);
    // After the line has sent its cards home, so that the slots are laid out with their cards in
    // them.
    shuffleCards();
    _area->setVisible(true);
}

}  // namespace orvel::unscrambleTheSentence
