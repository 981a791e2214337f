/*
 * Answers are written inside a passage here. The base class decides when to build, check, send and
 * lock, and these overrides pass its questions on to one panel.
 */
#pragma once

#include "praxo/essay/PassagePanel.h"
#include "praxo/essay/SubjectiveController.h"

namespace praxo::essay {

/// A passage with short and long areas for open answers.
class SubjectiveEssayTNController : public SubjectiveController {
public:
    using SubjectiveController::SubjectiveController;

protected:
    void initSkin() override;
    void releaseSkin() override;
    void buildExercise() override;
    void releaseExercise() override;
    void onTyping(bool isTyping) override;
    void onExitConfirmed() override {
        SubjectiveController::onExitConfirmed();
        withdrawRecord();
    }

    void buildAnswerArea() override;
    void showLastAnswer(const rt::Value& stored) override;
    bool isComplete() const override { return _panel->blocks()->isFinished(); }
    QStringList texts() const override { return _panel->inputs(); }
    // The same list that texts() gives, in the panel's order; showLastAnswer also fills the areas
    // by position.
    rt::Value choice() const override { return texts(); }
    void lockAnswer() override { _panel->blocks()->lockAll(); }

private:
    // Empty outside the life of the skin.
    std::optional<PassagePanel> _panel;
};

}  // namespace praxo::essay
