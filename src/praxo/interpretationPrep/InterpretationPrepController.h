#pragma once

#include "praxo/common/ExerciseController.h"
#include "praxo/interpretationPrep/CountDownView.h"
#include "praxo/interpretationPrep/MultiTabView.h"

namespace praxo::interpretationPrep {

/// What to study before an interpretation, for as many minutes as the exercise's explanation says.
/// Then it goes on by itself.
class InterpretationPrepController : public ExerciseController {
public:
    explicit InterpretationPrepController(LearningBaseApp& app)
        : ExerciseController(
              app,
              {.skin = "interpretation_prep", .offersExplanation = false, .recordsAtNext = false}) {
    }

    /// It records itself when its time is up.
    bool isAnswered() const override { return false; }

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    void beginExercise() override { hideButtons(); }
    void buildExercise() override;
    void onArrived() override { _countDown->play(); }
    void onLeaving() override { _countDown->stop(); }
    void releaseExercise() override { _countDown->stop(); }

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;
    void stopSounds() override;
    void onExitPanelOpening() override;
    void onExitCancelled() override;
    void onCommitFaildHandler(const rt::Value& failure) override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

private:
    void onCountCompleteHandler();

    std::shared_ptr<MultiTabView> _tabs;
    std::shared_ptr<CountDownView> _countDown;
};

}  // namespace praxo::interpretationPrep
