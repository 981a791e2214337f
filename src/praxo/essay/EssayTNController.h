#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/essay/PassagePanel.h"
#include "praxo/writing/WithKeyboard.h"

namespace praxo::essay {

/// The questions of an exercise as one passage, with a gap to type into for each that has a key.
class EssayTNController : public WithKeyboard<CheckedExerciseController> {
public:
    explicit EssayTNController(LearningBaseApp& app, const PassageLayout& layout = {});

protected:
    /// The markup that the cell adds to the passage.
    virtual QString passageOf(const learning::ExerciseCell& cell) const {
        return cell.question.text;
    }

    void initSkin() override;
    void releaseSkin() override;
    void buildExercise() override;
    void onLeaving() override;
    void releaseExercise() override;
    void onExitConfirmed() override {
        WithKeyboard::onExitConfirmed();
        withdrawRecord();
    }
    void onTyping(bool isTyping) override;

    bool isRight() override { return _panel->blocks()->checkAll(false).empty(); }
    void showVerdict(Verdict verdict) override;
    void onAnswerAgain() override { _desk->setLocked(false); }

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

    std::optional<PassagePanel> _panel;

private:
    void initErrorBank();
    void showRightImg();
    void showKey(text::TextGroup& gap);

    PassageLayout _layout;
};

}  // namespace praxo::essay
