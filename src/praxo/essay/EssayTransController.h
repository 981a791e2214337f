#pragma once

#include "praxo/common/ExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/ScrollTextRenderer.h"

namespace praxo::essay {

/// A passage to read, and a board that turns to its translation. Nothing is judged.
class EssayTransController : public ExerciseController {
public:
    explicit EssayTransController(LearningBaseApp& app);

    /// It asks nothing; only Next tells that she has read it.
    bool isAnswered() const override { return false; }

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    void buildExercise() override;
    void stopSounds() override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer&) override {}

private:
    enum class Side { Question, Explanation };

    learning::Explain explanation() const {
        return exercise().explain.value_or(learning::Explain());
    }
    void showTranslation();
    void switchContent(Side side);

    Side _side = Side::Question;
    std::optional<PromptPlayer> _prompt;
    rt::Gesture::Ptr _translationTap;
    double _translationHeight = 0;
};

}  // namespace praxo::essay
