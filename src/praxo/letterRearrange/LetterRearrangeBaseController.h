/*
 * Declares the controller that the letter exercises build on. It reads its question and word from
 * the first cell and overrides the steps of SlotController, from dealing the tiles to filling the
 * record.
 */
#pragma once

#include "praxo/board/SlotController.h"

namespace praxo::letterRearrange {

/// The characters of a word are put in order. The word is spoken once it is decided.
class LetterRearrangeBaseController : public board::SlotController {
public:
    explicit LetterRearrangeBaseController(LearningBaseApp& app);

protected:
    const learning::Question& question() const { return exercise().cell(0).question; }
    const learning::Component& word() const { return exercise().cell(0).component(0); }

    void registerUiBuilder() override;
    // refreshUI makes one tile per character, so an empty word would leave nothing to arrange.
    bool isPlayable() const override { return !word().text.isEmpty(); }
    void refreshUI() override;
    void placeRightMark(rt::DisplayObject& mark) override;
    void showSolution(Verdict verdict) override;
    void playVerdictSound(Verdict verdict) override;
    void awaitNext(Verdict verdict, const rt::Steps::Done& done) override;
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    // Looks at the count alone, so it also holds when the last try was right.
    bool isLastTry() const { return tries() >= maxTries(); }
};

}  // namespace praxo::letterRearrange
