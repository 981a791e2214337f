#pragma once

#include "orvel/sceneBehaviors/unscrambleTheWord/UnscrambleBehavior.h"
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/LetterBoard.h"

namespace orvel::unscrambleTheWord {

/// A word or a short phrase from its letters. Right letters stay after a wrong try.
class UnscrambleTheWordBehavior : public UnscrambleBehavior {
public:
    UnscrambleTheWordBehavior() : UnscrambleBehavior("rightAnswerContainer") {}

protected:
    QString buildPieces(const QString& text) override;
    bool maySubmit() const override { return !_board->isHeld(); }
    bool markPieces() override { return _board->doCheck(); }
    void showWrong(bool isShown) override { _board->showAndHideBlocks(isShown); }
    void takeBackWrong() override { _board->resetByCheck(); }
    QPointF checkmarkPlace() const override;
    void closePieces() override;
    void resetPieces() override { _board->doReset(); }

private:
    void layoutWordContainers();

    LetterBoard::Ptr _board;
};

}  // namespace orvel::unscrambleTheWord
