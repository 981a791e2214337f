#pragma once

#include "praxo/flashCard/FlashCardController.h"
#include "praxo/speech/ReadingTurn.h"

namespace praxo::dsrFlashCard {

/// Flashcards that she reads aloud. A card goes on, to the left only, after its first feedback.
class DsrFlashCardController : public flashCard::FlashCardController {
public:
    using FlashCardController::FlashCardController;

    void onDeactivate() override;

protected:
    void registerUiBuilder() override;
    void initModuleUI() override;
    void releaseModuleUI() override;
    void doExercise(const ExerciseQueueCell::Ptr& cell) override;
    BaseAnswer::Ptr createNewRecord() override;
    void processResult() override;
    void btnNextClickHandler() override;
    void onExitPanelOpening() override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

    bool owesRecord() const override;
    void onCardArrived() override;
    void btnPlayClickHandler() override;
    void soundComplete(bool isRepeated) override;
    void cardClickHandler(QPointF) override {}
    void onPanUpdate(double offset) override;

private:
    /// It slides away by itself.
    void passOverCard();
    void onState();
    void drawColor();

    std::optional<speech::SpeechRecorder> _recorder;
    std::optional<speech::ReadingTurn> _turn;
};

}  // namespace praxo::dsrFlashCard
