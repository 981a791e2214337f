/*
 * Supplies the sentence version of the unscramble page: the base class is given the pieces, their
 * marking and their return through overrides. Cards move between _area, where they have their
 * slots, and _line, where they form the answer. _finger drives the moves and also blocks
 * submitting while it holds a card.
 */
#pragma once

#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/AnswerContainer.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/QuestionContainer.h"
#include "orvel/sceneBehaviors/unscrambleTheWord/UnscrambleBehavior.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::unscrambleTheSentence {

/// A sentence from its words. After a wrong try all cards go back.
class UnscrambleTheSentenceBehavior : public unscrambleTheWord::UnscrambleBehavior {
public:
    UnscrambleTheSentenceBehavior() : UnscrambleBehavior("rightAnswer") {}

protected:
    ComponentBuilderMap getComponentBuilderMap() override;

    QString buildPieces(const QString& text) override;
    bool maySubmit() const override { return !_finger.held(); }
    bool markPieces() override;
    void showWrong(bool isShown) override;
    // Takes back the whole line, not just the wrong cards, so the pupil starts afresh.
    void takeBackWrong() override { _line->reset(); }
    QPointF checkmarkPlace() const override;
    void closePieces() override;
    void resetPieces() override;

private:
    using Card = SentenceCardView::Ptr;
    using Grip = rt::FingerFollower::Grip;

    void addCard(const QString& text);
    void shuffleCards();
    void followFinger();
    void pickUp(const Card& card);
    bool isOverLine(const Card& card) const;
    void onMove(const Grip& grip);
    void onTap(const Card& card);
    void onDrop(const Grip& grip);
    /// At that place of the line, or without one in its slot.
    void putDown(const Card& card, std::optional<int> index = {});
    void letGo();

    // The pieces in their right order, without the added capital.
    QStringList mCorrectAnswer;
    std::shared_ptr<QuestionContainer> _area;
    std::shared_ptr<AnswerContainer> _line;
    // From the last markPieces(), for showWrong() to hide and show.
    std::vector<Card> _wrongCards;
    // Null unless the line was found right since the last reset.
    Card _capitalised;
    // Where the held card was when grabbed; set by pickUp() for onTap().
    bool _comesFromLine = false;
    rt::FingerFollower _finger;
};

}  // namespace orvel::unscrambleTheSentence
